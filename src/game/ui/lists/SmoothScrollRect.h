#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

class FlowListConfig;

// A scroll view with smoother momentum: when the finger lifts, it extrapolates the velocity from the last frames.
class SmoothScrollRect : public ScrollView {
 public:
  void OnCreated() override;
  void OnEndDrag(PointerEvent& event) override;
  void OnLateUpdate() override;

 protected:
  virtual void ApplyDragEndSmoothing();

 private:
  bool IsSmooth() const;
  Ref<FlowListConfig> config;
  std::vector<Vec2> velocityHistory;  // a ring buffer
  int velocityHistoryIndex = 0;       // the entry that was written last

 public:
  using Authored = Fields<ScrollView>;
};

}  // namespace lumaro
