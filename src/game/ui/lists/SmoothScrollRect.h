#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

class FlowListConfig;

// A scroll view that follows through: when the finger lifts, the speed goes on as it has changed in the last frames.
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
  std::vector<Vec2> velocityHistory;  // a ring
  int velocityHistoryIndex = 0;       // written last

 public:
  using Authored = Fields<ScrollView>;
};

}  // namespace lumaro
