#include "game/rhythmgame/feedback/HapticFeedbackController.h"

#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/feedback/PositiveHapticFeedbackWorker.h"

namespace lumaro {

void HapticFeedbackController::OnInjected() {
  hapticFeedbackWorker = container->Create<PositiveHapticFeedbackWorker>();
  hapticFeedbackWorker->Setup(/*hapticsEnabled=*/false);
  deviceSettings->HapticFeedback.AddListener(this, /*fireImmediately=*/true);
}

void HapticFeedbackController::PlayerPrefChanged(PlayerPrefKeyItem<bool>& item) {
  hapticsEnabled = item.Value();
  hapticFeedbackWorker->SetHapticsEnabled(hapticsEnabled);
}

}  // namespace lumaro
