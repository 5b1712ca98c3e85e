#pragma once
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

// An animation of a screen, a panel or a widget. It is defined in a template:
//   {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
//     {"Target": "@Sheet", "Duration": 0.3, "actions": [{"type": "UIAnimFadeAction"},
//       {"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [0, -60, 0], "Ease": {"Ease": "OutCubic"}}}]}]}}
class FlowMotion final : public AnimSequencer {
 public:
  void OnEnabled() override;

 private:
  bool checkedCanvasLink = false;

 public:
  using Authored = Fields<AnimSequencer>;
};

}  // namespace lumaro
