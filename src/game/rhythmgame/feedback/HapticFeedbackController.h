#pragma once
#include "game/config/PlayerPrefKeyItem.h"
#include "game/rhythmgame/feedback/iHapticFeedbackWorker.h"

namespace lumaro {

class DeviceSettings;

// Passes the events of notes to the worker that turns them into vibrations. It also applies the player's setting for
// vibrations.
class HapticFeedbackController final : public Object, public iPlayerPrefChangedListener<bool> {
 public:
  void Feel(const NoteEvent& event) { hapticFeedbackWorker->Feel(event); }

  void OnInjected() override;
  void PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) override;

 private:
  Inject<DeviceSettings> deviceSettings;
  Inject<DiContainer> container;
  Ref<iHapticFeedbackWorker> hapticFeedbackWorker;
  bool hapticsEnabled = false;
};

}  // namespace lumaro
