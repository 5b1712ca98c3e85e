#pragma once
#include "game/config/PlayerPrefKeyItem.h"
#include "game/rhythmgame/haptics/iHapticFeedbackWorker.h"

namespace lumaro {

class DeviceSettings;

// Passes the events of notes to the worker that turns them into vibrations. It also applies the player's setting for
// vibrations.
class HapticFeedbackController final
    : public Object,
      public IDiDestroyedHandler,
      public iPlayerPrefChangedListener<bool> {
 public:
  void Reset() { hapticFeedbackWorker->Reset(); }
  void TapInteractionTapped(TapInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->TapInteractionTapped(note, score, timeFromPerfect);
  }
  void FlickInteractionFlicked(FlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->FlickInteractionFlicked(note, score, timeFromPerfect);
  }
  void HoldInteractionStart(HoldInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->HoldInteractionStart(note, score, timeFromPerfect);
  }
  void HoldInteractionEnd(HoldInteraction& note) { hapticFeedbackWorker->HoldInteractionEnd(note); }
  void SwitchHoldInteractionStart(SwitchHoldInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->SwitchHoldInteractionStart(note, score, timeFromPerfect);
  }
  void SwitchHoldInteractionUpdate(SwitchHoldInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->SwitchHoldInteractionUpdate(note, score, timeFromPerfect);
  }
  void SwitchHoldInteractionEnd(SwitchHoldInteraction& note) { hapticFeedbackWorker->SwitchHoldInteractionEnd(note); }
  void SwitchHoldFlickInteractionStart(SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->SwitchHoldFlickInteractionStart(note, score, timeFromPerfect);
  }
  void SwitchHoldFlickInteractionUpdate(SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->SwitchHoldFlickInteractionUpdate(note, score, timeFromPerfect);
  }
  void SwitchHoldFlickInteractionEnd(SwitchHoldFlickInteraction& note) {
    hapticFeedbackWorker->SwitchHoldFlickInteractionEnd(note);
  }
  void HoldFlickInteractionStart(HoldFlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->HoldFlickInteractionStart(note, score, timeFromPerfect);
  }
  void HoldFlickInteractionFlicked(HoldFlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->HoldFlickInteractionFlicked(note, score, timeFromPerfect);
  }
  void InteractionMissed(Interaction& note) { hapticFeedbackWorker->InteractionMissed(note); }
  void InteractionReset(Interaction& note) { hapticFeedbackWorker->InteractionReset(note); }
  void MissedAllInteractions() { hapticFeedbackWorker->MissedAllInteractions(); }
  void SwitchHoldHapticBeatHit() { hapticFeedbackWorker->SwitchHoldHapticBeatHit(); }
  void SwitchHoldFlickInteractionFlicked(SwitchHoldFlickInteraction& note, ScoreType score, float timeFromPerfect) {
    hapticFeedbackWorker->SwitchHoldFlickInteractionFlicked(note, score, timeFromPerfect);
  }
  void HoldHapticBeatHit() { hapticFeedbackWorker->HoldHapticBeatHit(); }

  void OnInjected() override;
  void OnDiDestroyed() override;
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;

 private:
  Inject<DeviceSettings> deviceSettings;
  Inject<DiContainer> container;
  Ref<iHapticFeedbackWorker> hapticFeedbackWorker;
  bool hapticsEnabled = false;
};

}  // namespace lumaro
