#pragma once
#include "game/ui/motion/AnimSequencerStep.h"

namespace lumaro {

// Steps that code can give to an animation: motion->Steps = store->Steps;
class FlowMotionStore final : public Component {
 public:
  std::vector<Ref<AnimSequencerStep>> Steps;
  void OnAuthored() override {
    for (auto& step : Steps)
      if (step) step->OnLoaded();
  }
  using Authored = Fields<Component, &FlowMotionStore::Steps>;
};

}  // namespace lumaro
