#include "game/rhythmgame/haptics/PositiveHapticFeedbackWorker.h"

#include "core/time/FrameClock.h"
#include "game/rhythmgame/notes/TapInteraction.h"

namespace lumaro {

static constexpr double kRestSeconds = 0.03;
using Haptic = HapticFeedback::SingleHapticType;

void PositiveHapticFeedbackWorker::TapInteractionTapped(TapInteraction& note, ScoreType score, float) {
  if (note.IsCheckpoint()) Direct(Haptic::HEAVY);
  else LightIfGood(score);
}

void PositiveHapticFeedbackWorker::LightIfGood(ScoreType score) {
  if (score == ScoreType::A || score == ScoreType::APLUS) GatedLight();
}

void PositiveHapticFeedbackWorker::GatedLight() {
  if (FrameClock::Current().Time() - kRestSeconds > lastHapticTime) Direct(Haptic::LIGHT);
}

void PositiveHapticFeedbackWorker::ByProximity(ScoreType score) {
  if (score == ScoreType::APLUS) Direct(Haptic::HEAVY);
  else if (score == ScoreType::A) Direct(Haptic::MEDIUM);
  else if (score == ScoreType::B) Direct(Haptic::LIGHT);
}

void PositiveHapticFeedbackWorker::Direct(Haptic type) {
  if (!hapticsEnabled) return;
  lastHapticTime = static_cast<float>(FrameClock::Current().Time());
  hapticFeedback->DoSingleHaptic(type);
}

}  // namespace lumaro
