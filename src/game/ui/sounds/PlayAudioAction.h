#pragma once
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// A sound of an animation: once in each play, when its step begins.
class PlayAudioAction final : public UIAnimCustomActionComponent {
 public:
  bool Mute = false;
  void PrepareState() override { soundEffectPlayed = false; }
  void PerformAction(float easedValue) override;

 private:
  std::uint32_t audioEventId = 0;  // of the sound configuration
  bool soundEffectPlayed = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &PlayAudioAction::audioEventId, &PlayAudioAction::Mute>;
};

}  // namespace lumaro
