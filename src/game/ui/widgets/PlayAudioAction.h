#pragma once
#include "game/config/values/RowId.h"
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// Plays a sound when its step of an animation starts, once each time the animation is played.
class PlayAudioAction final : public UIAnimCustomActionComponent {
 public:
  bool Mute = false;
  void PrepareState() override { soundEffectPlayed = false; }
  void PerformAction(float easedValue) override;

 private:
  RowId audioEventId;
  bool soundEffectPlayed = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &PlayAudioAction::audioEventId, &PlayAudioAction::Mute>;
};

}  // namespace lumaro
