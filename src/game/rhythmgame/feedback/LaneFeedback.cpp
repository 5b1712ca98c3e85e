#include "game/rhythmgame/feedback/LaneFeedback.h"

#include "game/rhythmgame/feedback/RhythmGameColours.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"

namespace lumaro {

void LaneFeedback::OnInjected() { eventBus->AddListener<PlayAgainEvent>(this, &LaneFeedback::OnPlayAgain); }

void LaneFeedback::OnPlayAgain(const PlayAgainEvent&) {
  if (auto* lanes = trackView->LanesFeedback()) lanes->ResetHighlights();
}

void LaneFeedback::ShowLaneMissFeedback(double songTime, int laneIndex) {
  if (auto* lanes = trackView->LanesFeedback())
    lanes->HighlightMissLane(laneIndex, songTime, rhythmGameAsset->InteractionMissedLaneFeedbackColor());
}

void LaneFeedback::ShowLaneTemporaryFeedback(double songTime, int laneIndex, Color color) {
  if (auto* lanes = trackView->LanesFeedback()) lanes->HighlightLaneTemporarily(laneIndex, songTime, color);
}

void LaneFeedback::StartLaneFeedback(int noteId, ScoreType scoreType, double songTime, int laneIndex) {
  if (auto* lanes = trackView->LanesFeedback())
    lanes->StartLaneHighlight(noteId, laneIndex, songTime, ColorOf(scoreType));
}

void LaneFeedback::ShowDynamicLaneFeedback(int noteId, float laneX, ScoreType scoreType, double songTime) {
  if (auto* lanes = trackView->LanesFeedback())
    lanes->HighlightDynamicLane(noteId, laneX, songTime, ColorOf(scoreType));
}

void LaneFeedback::ShowDynamicLanesFeedback(
    int noteId, float laneX, float scaleX, ScoreType scoreType, double songTime) {
  if (auto* lanes = trackView->LanesFeedback())
    lanes->HighlightDynamicLanes(noteId, laneX, scaleX, songTime, ColorOf(scoreType));
}

void LaneFeedback::StopLaneFeedback(int noteId, double songTime) {
  if (auto* lanes = trackView->LanesFeedback()) lanes->StopHighlight(noteId, songTime);
}

Color LaneFeedback::ColorOf(ScoreType scoreType) const { return rhythmGameColours->GetLaneColourForScore(scoreType); }

}  // namespace lumaro
