#pragma once
#include "game/ui/motion/AnimSequencerStep.h"

namespace lumaro {

// Steps that several animations can use.
class FlowMotionStore final : public Component {
 public:
  std::vector<Ref<AnimSequencerStep>> Steps;
  using Authored = Fields<Component, &FlowMotionStore::Steps>;
};

}  // namespace lumaro
