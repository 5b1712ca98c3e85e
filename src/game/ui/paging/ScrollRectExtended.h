#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

// A scroll view inside another, or inside pages: a drag the way that it cannot go is theirs.
class ScrollRectExtended final : public ScrollView {
 public:
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  template <class THandler> void Route(void (THandler::*handle)(PointerEvent&), PointerEvent& event);
  Ref<ScrollView> parentScrollRect;  // whatever snaps beside it is told as well
  bool routeToParent = false;

 public:
  using Authored = Fields<ScrollView, &ScrollRectExtended::parentScrollRect>;
};

}  // namespace lumaro
