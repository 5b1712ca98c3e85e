#include "game/rhythmgame/feedback/HapticFeedback.h"

#include "engine/app/EngineLog.h"
#include "engine/app/PlatformServices.h"

namespace lumaro {

void HapticFeedback::OnInjected() {
  EngineLog::Write(EngineLogKind::Log, "Vibrate init");
  if (PlatformServices::Current().haptics)
    EngineLog::Write(
        EngineLogKind::Log, Concat("Vibrate ready. hasAmplitude: ", HasAmplitudeControl() ? "True" : "False"));
}

void HapticFeedback::DoSingleHaptic(SingleHapticType type) {
  const auto& device = PlatformServices::Current().haptics;
  if (!device) return Logger::Log("Skip vibrate");
  switch (type) {
    case SingleHapticType::LIGHT: return device->Vibrate(hapticLength, hapticAmplitude);
    case SingleHapticType::MEDIUM: return device->Vibrate(2 * hapticLength, hapticAmplitude * 3 / 2);
    case SingleHapticType::HEAVY: return device->Vibrate(3 * hapticLength, hapticAmplitude * 2);
  }
}

bool HapticFeedback::HasAmplitudeControl() const {
  const auto& device = PlatformServices::Current().haptics;
  return device && device->HasAmplitudeControl();
}

void HapticFeedback::OnDiDestroyed() {
  const auto& device = PlatformServices::Current().haptics;
  if (device) device->Stop();
  else Logger::Log("Skip stop");
}

}  // namespace lumaro
