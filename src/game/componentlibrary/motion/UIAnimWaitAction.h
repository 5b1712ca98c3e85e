#pragma once
#include "game/ui/motion/actions/EventActions.h"

namespace lumaro {

// Does nothing. It gives a step without other actions its duration.
class UIAnimWaitAction final : public UIAnimUnpreparedAction {
 public:
  void Perform(float time, Sequence& sequence) override {
    Tween tween = Progress([](float) {});
    sequence.Insert(time, SetStepSettings(tween, EaseKind::InOutQuad));
  }
};

}  // namespace lumaro
