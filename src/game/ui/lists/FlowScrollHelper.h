#pragma once
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// Belongs on the content of a list. Rebuilds the rows when the content's width changes, for example when the device is
// turned.
class FlowScrollHelper final : public Component {
 public:
  void Setup(const Ref<FlowBaseScroll>& scroll);
  void SetScrollDirection(ScrollDirection direction);
  void OnRectChanged() override;

 private:
  float SizeAcross() const;
  Ref<FlowBaseScroll> flowScroll;
  ScrollDirection scrollDirection = ScrollDirection::Vertical;
  float lastSize = 0;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
