#include "game/rhythmgame/feedback/PositiveHapticFeedbackWorker.h"

#include "core/time/FrameClock.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "model/config/scoring.h"

namespace lumaro {

static constexpr double kRestSeconds = 0.03;
using Haptic = HapticFeedback::SingleHapticType;

void PositiveHapticFeedbackWorker::Feel(const NoteEvent& event) {
  if (event.moment == NoteMoment::HapticBeat) return GatedLight();
  if (event.moment == NoteMoment::Held) return ByProximity(event.scoreType);
  const bool isStarOfTap = event.note->IsCheckpoint() && event.note->Info().InteractionType == GameInteractionType::Tap;
  if (isStarOfTap) Direct(Haptic::HEAVY);
  else if (event.scoreType == ScoreType::A || event.scoreType == ScoreType::APLUS) GatedLight();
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
