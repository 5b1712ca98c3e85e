#pragma once
#include <set>

#include "engine/ui/ScrollView.h"

namespace lumaro {

// A scroll view inside another scroll view. It passes a drag to its parent if it cannot scroll in that direction
// itself.
class ScrollRectExtended final : public ScrollView {
 public:
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  template <class THandler> void Route(void (THandler::*handle)(PointerEvent&), PointerEvent& event);
  Ref<ScrollView> parentScrollRect;  // all drag handlers on the parent's object get the drag
  std::set<int> fingersForParent;

 public:
  using Authored = Fields<ScrollView, &ScrollRectExtended::parentScrollRect>;
};

}  // namespace lumaro
