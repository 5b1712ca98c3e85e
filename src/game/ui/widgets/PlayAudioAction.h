#pragma once
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// Plays a sound when its step of an animation starts, once each time the animation is played.
class PlayAudioAction final : public UIAnimCustomActionComponent {
 public:
  bool Mute = false;
  void PrepareState() override { soundEffectPlayed = false; }
  void PerformAction(float easedValue) override;

 private:
  std::string audioEventId;  // the name of an event
  bool soundEffectPlayed = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &PlayAudioAction::audioEventId, &PlayAudioAction::Mute>;
};

}  // namespace lumaro
