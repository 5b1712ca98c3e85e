#include "game/rhythmgame/feedback/StreakVisuals.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void StreakVisuals::OnInjected() { eventBus->AddListener<PlayAgainEvent>(this, &StreakVisuals::OnPlayAgain); }

void StreakVisuals::OnPlayAgain(const PlayAgainEvent& event) {
  if (!event.HasNewNotes) return;
  queuedVisualStreakUpdateEvent.reset();
  updateVisuals->Dispatch({StreakMilestoneChangeType::Init, 0});
}

void StreakVisuals::Queue(StreakMilestoneChangeType type) {
  queuedVisualStreakUpdateEvent = {type, gameScoring->ScoringStreakTracker().Streak()};
}

void StreakVisuals::DispatchQueued() {
  if (auto event = std::exchange(queuedVisualStreakUpdateEvent, std::nullopt)) updateVisuals->Dispatch(*event);
}

void StreakVisuals::UpdateVisualsForStreakReduction() {
  if (noxAudio) noxAudio->PostEvent(gameConfig->Audio->GameplayStreakReduction());
  Queue(StreakMilestoneChangeType::Reduced);
}

void StreakVisuals::HandleScoreInteractionResultForStreakMilestoneChanges(const ScoreInteractionResult& result) {
  const ReduceStreakResult& reduced = result.ReduceStreakResult;
  if (reduced.StreakMilestoneReset()) Queue(StreakMilestoneChangeType::Reset);
  else if (reduced.StreakMilestoneReduced && reduced.StreakMultiplierReduced()) UpdateVisualsForStreakReduction();

  const UpdateStreakResult& updated = result.UpdateStreakResult;
  if (updated.NewStreakCounterReached || updated.NewStreakMultiplierMilestoneHit)
    if (noxaudio::AudioEvent* sound = updated.StreakDataAfter.AudioEvent()) eventBus->Fire(PostAudioEvent{sound});
  if (updated.NewStreakCounterReached) Queue(StreakMilestoneChangeType::StreakCounterReached);
  if (updated.NewStreakMultiplierMilestoneHit) Queue(StreakMilestoneChangeType::LevelUp);
  else rhythmGameHUD->SetStreakCount(gameScoring->ScoringStreakTracker().StreakForMultipliers());
  scoreInteractionResult->Dispatch(result);
}

}  // namespace lumaro
