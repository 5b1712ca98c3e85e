#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// Receives the events of notes and decides which of them make the device vibrate.
// timeFromPerfect is in seconds.
class iHapticFeedbackWorker {
 public:
  virtual void Setup(bool hapticsEnabled) = 0;
  virtual void Reset() = 0;
  virtual void SetHapticsEnabled(bool enabled) = 0;
  virtual void TapInteractionTapped(TapInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void FlickInteractionFlicked(FlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void HoldInteractionStart(HoldInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void HoldInteractionEnd(HoldInteraction& note) = 0;
  virtual void SwitchHoldInteractionStart(SwitchHoldInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void SwitchHoldInteractionUpdate(SwitchHoldInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void SwitchHoldInteractionEnd(SwitchHoldInteraction& note) = 0;
  virtual void SwitchHoldFlickInteractionStart(
      SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void SwitchHoldFlickInteractionUpdate(
      SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void SwitchHoldFlickInteractionEnd(SwitchHoldFlickInteraction& note) = 0;
  virtual void HoldFlickInteractionStart(HoldFlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void HoldFlickInteractionFlicked(HoldFlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void InteractionMissed(Interaction& note) = 0;
  virtual void InteractionReset(Interaction& note) = 0;
  virtual void MissedAllInteractions() = 0;
  virtual void SwitchHoldHapticBeatHit() = 0;
  virtual void SwitchHoldFlickInteractionFlicked(
      SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) = 0;
  virtual void HoldHapticBeatHit() = 0;

 protected:
  ~iHapticFeedbackWorker() = default;
};

}  // namespace lumaro
