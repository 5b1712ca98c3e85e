#pragma once
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// On a list's content: when it becomes wider or narrower, as when the phone is turned, the rows are made anew.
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
