#pragma once
#include "engine/ui/Toggle.h"
#include "game/ui/motion/widgets/FlowMultiToggleEntry.h"

namespace lumaro {

// A toggle with animations between on and off, between enabled and disabled, and for a touch.
class FlowToggle : public Toggle {
 public:
  AuthoredEvent OnClick;

  void OnAuthored() override;
  void OnEnabled() override;
  void OnLateUpdate() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  struct AnimationStates {
    Ref<AnimSequencer> Selected, Disabled, Pressed;
    using Authored = Fields<void, &AnimationStates::Selected, &AnimationStates::Disabled, &AnimationStates::Pressed>;
  };
  void Setup(FlowMultiToggleEntry& state, const Ref<AnimSequencer>& sequencer, const std::vector<Ref<SceneObject>>& on,
             const std::vector<Ref<SceneObject>>& off);

  AnimationStates states;
  float forwardsTimeScale = 1, backwardsTimeScale = 1;
  std::vector<Ref<SceneObject>> activeWhileOn, activeWhileOff, activeWhileEnabled, activeWhileDisabled;
  bool isPressed = false;
  Ref<VisibleObjects> objects = New<VisibleObjects>();
  Ref<FlowMultiToggleEntry> selected = New<FlowMultiToggleEntry>(), disabled = New<FlowMultiToggleEntry>();

 public:
  using Authored =
      Fields<Toggle, &FlowToggle::OnClick, &FlowToggle::states, &FlowToggle::forwardsTimeScale,
             &FlowToggle::backwardsTimeScale, &FlowToggle::activeWhileOn, &FlowToggle::activeWhileOff,
             &FlowToggle::activeWhileEnabled, &FlowToggle::activeWhileDisabled>;
};

}  // namespace lumaro
