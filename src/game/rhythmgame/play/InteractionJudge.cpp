#include "game/rhythmgame/play/InteractionJudge.h"

#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/haptics/HapticFeedbackController.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/rhythmgame/play/TouchDiagnostics.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

// ---- Used for all notes

void InteractionJudge::PlaySound(SoundType sound, float timeFromPerfect) {
  float halfHitArea = gameConfig->TopOfFunnelConfig->HitAreaDefaultTime * 0.5f;
  if (std::abs(timeFromPerfect) / halfHitArea > gameConfig->Audio->PositiveFeedbackSoundThreshold) return;
  if (sound == SoundType::HoldEndSound) interactionSoundPlayer->PlayHoldEnd();
  else interactionSoundPlayer->PlaySoundEffect(sound);
}

void InteractionJudge::ShowWords(Interaction& note, const ScoreInteractionResult& result) {
  if (auto* words = screens->AccuracyFeedback())
    words->ShowFeedback(
        note, result.ScoreType, GetScoreTypeTimingForOffset(result.TimeFromPerfect), result.UnblemishedStreak);
}

void InteractionJudge::ShowStreakAndScore(const ScoreInteractionResult& result) {
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(result);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void InteractionJudge::Missed(Interaction& note) {
  failState->FailedToHitInteraction(note, note.TimeToRewindToWhenMissed());
}

// ---- Taps

void InteractionJudge::TapComplete(TapInteraction& tap, double timeOfComplete) {
  ScoreInteractionResult result = gameScoring->ScoreTap(tap, timeOfComplete);
  touchDiagnostics->TapComplete(tap, timeOfComplete);
  PlaySound(SoundType::TapSound, result.TimeFromPerfect);
  lanes->ShowLaneTemporaryFeedback(timeOfComplete, tap.Info().FirstLaneIndex(), result.ScoreType);
  haptics->TapInteractionTapped(tap, result.ScoreType, result.TimeFromPerfect);
  ShowWords(tap, result);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(tap);
}

void InteractionJudge::TapFailed(TapInteraction& tap, double) { Missed(tap); }

// ---- Holds

void InteractionJudge::HoldStartComplete(HoldInteraction& hold, double timeOfStart) {
  ScoreInteractionResult result = gameScoring->ScoreHoldStart(hold, timeOfStart);
  PlaySound(SoundType::HoldStartSound, result.TimeFromPerfect);
  lanes->StartLaneFeedback(hold.TouchFingerId(), result.ScoreType, timeOfStart, hold.Info().FirstLaneIndex());
  ShowWords(hold, result);
  if (gameInteractionData->TriggerHapticOnHoldStart())
    haptics->HoldInteractionStart(hold, result.ScoreType, result.TimeFromPerfect);
  ShowStreakAndScore(result);
}

void InteractionJudge::HoldStartFailed(HoldInteraction& hold, double) { Missed(hold); }

void InteractionJudge::HoldIntermediateScoringBeatComplete(HoldInteraction& hold, int intermediateBeatIndex, double) {
  gameScoring->ScoreHoldIntermediateBeat(hold, intermediateBeatIndex);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void InteractionJudge::HoldHapticBeatComplete(HoldInteraction&, int, double) { haptics->HoldHapticBeatHit(); }

void InteractionJudge::HoldEndComplete(HoldInteraction& hold, double timeOfComplete) {
  ScoreInteractionResult result = gameScoring->ScoreHoldEndComplete(hold, timeOfComplete);
  PlaySound(SoundType::HoldEndSound, result.TimeFromPerfect);
  lanes->StopLaneFeedback(hold.TouchFingerId(), timeOfComplete);
  haptics->HoldInteractionEnd(hold);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(hold);
}

// ---- Flicks

void InteractionJudge::FlickStart(FlickInteraction& flick, double timeOfStart) {
  lanes->StartLaneFeedback(flick.TouchFingerId(), ScoreType::APLUS, timeOfStart, flick.Info().FirstLaneIndex());
}

void InteractionJudge::FlickComplete(FlickInteraction& flick, double timeOfComplete) {
  ScoreInteractionResult result = gameScoring->ScoreFlickComplete(flick, timeOfComplete);
  PlaySound(SoundType::FlickSound, result.TimeFromPerfect);
  lanes->StopLaneFeedback(flick.TouchFingerId(), timeOfComplete);
  ShowWords(flick, result);
  haptics->FlickInteractionFlicked(flick, result.ScoreType, result.TimeFromPerfect);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(flick);
}

void InteractionJudge::FlickFailed(FlickInteraction& flick, double timeOfFail) {
  failState->FailedToCompleteInteractionMovement(flick, flick.Info().StartExecuteTime);
  lanes->StopLaneFeedback(flick.TouchFingerId(), timeOfFail);
}

void InteractionJudge::FlickFailedWithoutInteraction(FlickInteraction& flick, double timeOfFail) {
  Missed(flick);
  // The note was touched, but not flicked.
  if (flick.IsBeingHandled()) lanes->StopLaneFeedback(flick.TouchFingerId(), timeOfFail);
}

// ---- Holds that end with a flick

// Returns the time that is judged. The flick at the end is difficult, so a setting can make it always perfect.
double InteractionJudge::TimeOfClosingFlick(const Interaction& note, double timeOfComplete) const {
  return gameInteractionData->HoldSwipesAlwaysPerfectPlus() ? note.Info().EndExecuteTime : timeOfComplete;
}

void InteractionJudge::HoldFlickStartComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) {
  ScoreInteractionResult result = gameScoring->ScoreHoldFlickStart(holdFlick, timeOfComplete);
  PlaySound(SoundType::HoldStartSound, result.TimeFromPerfect);
  ShowWords(holdFlick, result);
  haptics->HoldFlickInteractionStart(holdFlick, result.ScoreType, result.TimeFromPerfect);
  lanes->StartLaneFeedback(
      holdFlick.TouchFingerId(), result.ScoreType, timeOfComplete, holdFlick.Info().FirstLaneIndex());
  ShowStreakAndScore(result);
}

void InteractionJudge::HoldFlickStartFailed(HoldFlickInteraction& holdFlick, double) { Missed(holdFlick); }

void InteractionJudge::HoldFlickIntermediateScoringBeatComplete(
    HoldFlickInteraction& holdFlick, int intermediateBeatIndex, double) {
  gameScoring->ScoreHoldFlickIntermediateBeat(holdFlick, intermediateBeatIndex);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void InteractionJudge::HoldFlickHapticBeatComplete(HoldFlickInteraction&, int, double) { haptics->HoldHapticBeatHit(); }

void InteractionJudge::HoldFlickEndFlickComplete(HoldFlickInteraction& holdFlick, double timeOfComplete) {
  double time = TimeOfClosingFlick(holdFlick, timeOfComplete);
  ScoreInteractionResult result = gameScoring->ScoreHoldFlickFlickComplete(holdFlick, time);
  PlaySound(SoundType::FlickSound, result.TimeFromPerfect);
  ShowWords(holdFlick, result);
  haptics->HoldFlickInteractionFlicked(holdFlick, result.ScoreType, result.TimeFromPerfect);
  lanes->StopLaneFeedback(holdFlick.TouchFingerId(), time);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(holdFlick);
}

void InteractionJudge::HoldFlickEndFlickFailed(HoldFlickInteraction& holdFlick, double timeOfFail) {
  Missed(holdFlick);
  lanes->StopLaneFeedback(holdFlick.TouchFingerId(), timeOfFail);
}

void InteractionJudge::HoldFlickFailedWithoutInteraction(HoldFlickInteraction& holdFlick, double) { Missed(holdFlick); }

// ---- Holds that change lanes

void InteractionJudge::ShowFingerOnLanes(const BaseSwitchHoldInteraction& hold, ScoreType scoreType, double songTime) {
  auto offsets = hold.CalculateLaneOffsetAtTime(songTime);
  lanes->ShowDynamicLanesFeedback(
      hold.TouchFingerId(), offsets.StretchyPosition, offsets.StretchyScale, scoreType, songTime);
}

void InteractionJudge::ShowSwitchHoldStart(
    BaseSwitchHoldInteraction& hold, const ScoreInteractionResult& result, double timeOfStart, ScoreType scoreType) {
  PlaySound(SoundType::HoldStartSound, result.TimeFromPerfect);
  ShowFingerOnLanes(hold, scoreType, timeOfStart);
  ShowWords(hold, result);
}

void InteractionJudge::SwitchHoldStartComplete(SwitchHoldInteraction& hold, double timeOfStart, ScoreType scoreType) {
  ScoreInteractionResult result = gameScoring->ScoreSwitchHoldStart(hold, timeOfStart, scoreType);
  ShowSwitchHoldStart(hold, result, timeOfStart, scoreType);
  if (gameInteractionData->TriggerHapticOnHoldStart())
    haptics->SwitchHoldInteractionStart(hold, result.ScoreType, result.TimeFromPerfect);
  ShowStreakAndScore(result);
}

void InteractionJudge::SwitchHoldUpdate(SwitchHoldInteraction& hold, double songTime) {
  ShowFingerOnLanes(hold, hold.LastScoreType(), songTime);
}

void InteractionJudge::SwitchHoldStartFailed(SwitchHoldInteraction& hold, double) { Missed(hold); }

void InteractionJudge::SwitchHoldIntermediateScoringBeatComplete(
    SwitchHoldInteraction& hold, int intermediateBeatIndex, double, ScoreType proximityScoreType) {
  gameScoring->ScoreSwitchHoldIntermediateBeat(hold, intermediateBeatIndex, proximityScoreType);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void InteractionJudge::SwitchHoldHapticBeatComplete(SwitchHoldInteraction&, int, double) {
  haptics->SwitchHoldHapticBeatHit();
}

void InteractionJudge::SwitchHoldEndComplete(SwitchHoldInteraction& hold, double timeOfComplete) {
  ScoreInteractionResult result = gameScoring->ScoreSwitchHoldEndComplete(hold, timeOfComplete);
  PlaySound(SoundType::HoldEndSound, result.TimeFromPerfect);
  lanes->StopLaneFeedback(hold.TouchFingerId(), timeOfComplete);
  haptics->SwitchHoldInteractionEnd(hold);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(hold);
}

void InteractionJudge::SwitchHoldFlickStartComplete(
    SwitchHoldFlickInteraction& hold, double timeOfStart, ScoreType scoreType) {
  ScoreInteractionResult result = gameScoring->ScoreSwitchHoldFlickStart(hold, timeOfStart, scoreType);
  ShowSwitchHoldStart(hold, result, timeOfStart, scoreType);
  if (gameInteractionData->TriggerHapticOnHoldStart())
    haptics->SwitchHoldFlickInteractionStart(hold, result.ScoreType, result.TimeFromPerfect);
  ShowStreakAndScore(result);
}

void InteractionJudge::SwitchHoldFlickTouchingPreFlickUpdate(SwitchHoldFlickInteraction& hold, double songTime) {
  ShowFingerOnLanes(hold, hold.LastScoreType(), songTime);
}

void InteractionJudge::SwitchHoldFlickStartFailed(SwitchHoldFlickInteraction& hold, double) { Missed(hold); }

void InteractionJudge::SwitchHoldFlickIntermediateScoringBeatComplete(
    SwitchHoldFlickInteraction& hold, int intermediateBeatIndex, double, ScoreType proximityScoreType) {
  gameScoring->ScoreSwitchHoldFlickIntermediateBeat(hold, intermediateBeatIndex, proximityScoreType);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
}

void InteractionJudge::SwitchHoldFlickHapticBeatComplete(SwitchHoldFlickInteraction&, int, double) {
  haptics->SwitchHoldHapticBeatHit();
}

void InteractionJudge::SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction& hold, double timeOfComplete) {
  double time = TimeOfClosingFlick(hold, timeOfComplete);
  ScoreInteractionResult result = gameScoring->ScoreSwitchHoldFlickFlickComplete(hold, time);
  PlaySound(SoundType::FlickSound, result.TimeFromPerfect);
  ShowWords(hold, result);
  haptics->SwitchHoldFlickInteractionFlicked(hold, result.ScoreType, result.TimeFromPerfect);
  lanes->StopLaneFeedback(hold.TouchFingerId(), time);
  ShowStreakAndScore(result);
  gameController->InteractionComplete(hold);
}

void InteractionJudge::SwitchHoldFlickEndFlickFailed(SwitchHoldFlickInteraction& hold, double timeOfFail) {
  Missed(hold);
  lanes->StopLaneFeedback(hold.TouchFingerId(), timeOfFail);
}

// ---- Stars and event tiles

void InteractionJudge::StarReached(const CollectableCollectionData& star) {
  int starIndex = star.Interaction->StarIndex();
  gameScoring->StarCollected(starIndex);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
  rhythmGameHUD->ShowStarCollectedEvent(star.ScreenPosition, starIndex);
  if (auto* words = screens->AccuracyFeedback()) words->ShowStageComplete(starIndex);
}

void InteractionJudge::CollectableCollected(const CollectableCollectionData& collectionData) {
  if (collectionData.Type == CollectableType::CheckPointStar) StarReached(collectionData);
  if (collectionData.Type == CollectableType::TotaliserEvent && totaliserEventTilesSystem)
    totaliserEventTilesSystem->Collected(collectionData);
}

// The player reaches the next stage even if the note with the star was missed.
void InteractionJudge::CollectableMissed(const CollectableCollectionData& collectionData) {
  if (collectionData.Type == CollectableType::CheckPointStar) StarReached(collectionData);
}

}  // namespace lumaro
