#pragma once
#include "game/config/PlayerPrefKeyItem.h"
#include "game/rhythmgame/feedback/iHapticFeedbackWorker.h"

namespace lumaro {

class DeviceSettings;

// Passes the events of notes to the worker that turns them into vibrations. It also applies the player's setting for
// vibrations.
class HapticFeedbackController final : public Object, public iPlayerPrefChangedListener<bool> {
 public:
  void Reset() { hapticFeedbackWorker->Reset(); }
  void Feel(const NoteEvent& event) { hapticFeedbackWorker->Feel(event); }
  void InteractionMissed(Interaction& note) { hapticFeedbackWorker->InteractionMissed(note); }
  void InteractionReset(Interaction& note) { hapticFeedbackWorker->InteractionReset(note); }
  void MissedAllInteractions() { hapticFeedbackWorker->MissedAllInteractions(); }

  void OnInjected() override;
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;

 private:
  Inject<DeviceSettings> deviceSettings;
  Inject<DiContainer> container;
  Ref<iHapticFeedbackWorker> hapticFeedbackWorker;
  bool hapticsEnabled = false;
};

}  // namespace lumaro
