#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"

#include "engine/scene/RectTransform.h"
#include "game/app/GameObjectUtils.h"
#include "game/rhythmgame/feedback/MissedFeedbackController.h"
#include "game/rhythmgame/hud/AccuracyFeedbackView.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void RhythmGameAccuracyFeedback::OnStarted() { rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true); }

void RhythmGameAccuracyFeedback::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  constexpr auto kWords = RhythmGameTweakables::Tweakable::AccuracyFeedback;
  SetActiveIfExists(visualRoot, tweakables.IsTweakableVisualsEnabled(kWords));
  processingEnabled = tweakables.IsTweakableProcessingEnabled(kWords);
}

void RhythmGameAccuracyFeedback::Setup() {
  if (CanEnter()) Enter();
  Placement()->SetAsFirstSibling();
  accuracyFeedbackView->Setup();
  PlaceSpawnPosition();
}

void RhythmGameAccuracyFeedback::PlaceSpawnPosition() {
  if (!spawnPosition) return;
  float height = RhythmGameHUDUtils::AdjustScreenYPositionBasedOnSafeRegions(
      gameConfig->TopOfFunnelConfig->HUDAccuracyFeedbackScreenHeightFraction);
  spawnPosition->SetAnchorMin({0.5f, height});
  spawnPosition->SetAnchorMax({0.5f, height});
  spawnPosition->SetAnchoredPosition({});
}

void RhythmGameAccuracyFeedback::StreakMilestoneViewComplete(AccuracyFeedbackView& view) { view.Show(); }

void RhythmGameAccuracyFeedback::ShowFeedback(
    Interaction&, ScoreType scoreType, ScoreTypeTiming timing, int streakCount) {
  if (processingEnabled) accuracyFeedbackView->UpdateFeedback(scoreType, timing, streakCount);
}

void RhythmGameAccuracyFeedback::ShowWrongLaneFeedback() {
  ShowMissedFeedback(MissedFeedbackController::CreateWrongLaneFeedback());
}
void RhythmGameAccuracyFeedback::ShowCompletelyMissedInteractionFeedback(const std::vector<Ref<Interaction>>&) {
  ShowMissedFeedback(MissedFeedbackController::CreateCompletelyMissedInteractionFeedback());
}
void RhythmGameAccuracyFeedback::ShowFailedToCompleteInteractionFeedback(
    const std::vector<Ref<Interaction>>& interactions) {
  ShowMissedFeedback(MissedFeedbackController::CreateMissedFeedbackData(interactions));
}

void RhythmGameAccuracyFeedback::ShowMissedFeedback(const MissedFeedbackData& missed) {
  if (processingEnabled) accuracyFeedbackView->ShowMissedFeedback(missed);
}

void RhythmGameAccuracyFeedback::ShowStageComplete(int stage) {
  if (processingEnabled) accuracyFeedbackView->ShowStageComplete(stage);
}

void RhythmGameAccuracyFeedback::ShowStreakMilestone(const StreakColorData& streak, int streakAmount) {
  if (processingEnabled) accuracyFeedbackView->UpdateStreak(streak, streakAmount);
}

void RhythmGameAccuracyFeedback::ShowStreakReduction(const StreakColorData& streak) {
  if (processingEnabled) accuracyFeedbackView->ReduceStreak(streak);
}

void RhythmGameAccuracyFeedback::ShowStreakReset() {
  if (processingEnabled) accuracyFeedbackView->ClearStreak();
}

}  // namespace lumaro
