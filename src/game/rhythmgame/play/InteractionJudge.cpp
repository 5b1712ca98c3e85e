#include "game/rhythmgame/play/InteractionJudge.h"

#include "game/rhythmgame/feedback/HapticFeedbackController.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/TouchDiagnostics.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"

namespace lumaro {

void InteractionJudge::OnNoteEvent(const NoteEvent& event) {
  switch (event.moment) {
    case NoteMoment::Touched: return ShowOnLanes(event, NoteKind::LaneLight::On);
    case NoteMoment::Held: return ShowOnLanes(event, NoteKind::LaneLight::UnderFinger);
    case NoteMoment::Start:
    case NoteMoment::End: return Judge(event);
    case NoteMoment::Beat:
      gameScoring->ScoreBeat(event);
      rhythmGameHUD->MarkScoreDirtyForNextFrame();
      return;
    case NoteMoment::HapticBeat: return haptics->Feel(event);
    case NoteMoment::Missed:
    case NoteMoment::WronglySwiped: return Missed(event);
    case NoteMoment::BeatMissed: return;  // the player only misses its points
  }
}

void InteractionJudge::Judge(NoteEvent event) {
  Interaction& note = *event.note;
  const NoteKind& kind = note.Info().Kind();
  const NoteKind::Judgement& rules = kind.JudgementAt(event.moment);
  // The flick at the end of a hold is difficult, so a setting can make it always perfect.
  const bool isClosingFlick = event.moment == NoteMoment::End && kind.hasFlick;
  if (isClosingFlick && gameInteractionData->HoldSwipesAlwaysPerfectPlus()) event.songTime = note.Info().EndExecuteTime;

  const ScoreInteractionResult result = gameScoring->Judge(event);
  event.scoreType = result.ScoreType;
  if (const auto* tap = As<TapInteraction>(&note)) touchDiagnostics->TapComplete(*tap, event.songTime);
  PlaySound(rules.sound, result.TimeFromPerfect);
  ShowOnLanes(event, rules.light);
  // In a lesson, a long note is praised only after it was held. If it was only tapped, it comes back, as a missed note
  // does.
  const bool isTaught = gameBehaviourOptions->RewindOnMiss && kind.isHeld;
  const bool isOver = event.moment == NoteMoment::End;
  const double middle = (note.Info().StartExecuteTime + note.Info().EndExecuteTime) / 2;
  const bool isOnlyTapped = isTaught && isOver && event.songTime < middle;
  const bool comesBack = isOnlyTapped && failState->GrantAnotherTry(note);
  if (isTaught && isOver && !isOnlyTapped) ShowWords(result, note.ScoreType());
  if (!isTaught && rules.judgedBy != NoteKind::JudgedBy::Nobody) ShowWords(result, result.ScoreType);
  if (rules.vibration == NoteKind::Vibration::Always ||
      (rules.vibration == NoteKind::Vibration::IfHoldStartsAreFelt && gameInteractionData->TriggerHapticOnHoldStart()))
    haptics->Feel(event);
  streakVisuals->HandleScoreInteractionResultForStreakMilestoneChanges(result);
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
  if (comesBack) failState->FailedToHitInteraction(note, note.TimeToRewindToWhenMissed());
  else if (kind.IsCompleteAt(event.moment)) gameController->InteractionComplete(note);
}

void InteractionJudge::Missed(const NoteEvent& event) {
  Interaction& note = *event.note;
  bool isUnfinished = event.moment == NoteMoment::WronglySwiped;
  // A long note without its swipe counts as not hit. So it comes back in a lesson, like one that was only tapped.
  if (isUnfinished && note.Info().Kind().isHeld)
    isUnfinished = gameBehaviourOptions->RewindOnMiss && !failState->GrantAnotherTry(note);
  if (isUnfinished) failState->FailedToCompleteInteractionMovement(note, note.Info().StartExecuteTime);
  else failState->FailedToHitInteraction(note, note.TimeToRewindToWhenMissed());
  if (note.IsBeingHandled()) ShowOnLanes(event, NoteKind::LaneLight::Off);
}

// Plays nothing for a touch with bad timing.
void InteractionJudge::PlaySound(InteractionSoundPlayer::SoundType sound, float timeFromPerfect) {
  const float halfHitArea = gameConfig->TopOfFunnelConfig->HitAreaDefaultTime * 0.5f;
  if (std::abs(timeFromPerfect) / halfHitArea > gameConfig->Audio->PositiveFeedbackSoundThreshold) return;
  if (sound == InteractionSoundPlayer::SoundType::HoldEndSound) interactionSoundPlayer->PlayHoldEnd();
  else interactionSoundPlayer->PlaySoundEffect(sound);
}

void InteractionJudge::ShowOnLanes(const NoteEvent& event, NoteKind::LaneLight light) {
  const Interaction& note = *event.note;
  // Not the finger, because the mouse can leave a note that goes on, and touch the next one.
  const int id = note.Info().Id, lane = note.Info().FirstLaneIndex();
  switch (light) {
    case NoteKind::LaneLight::Flash: return lanes->ShowLaneTemporaryFeedback(event.songTime, lane, event.scoreType);
    case NoteKind::LaneLight::On: return lanes->StartLaneFeedback(id, event.scoreType, event.songTime, lane);
    case NoteKind::LaneLight::UnderFinger: {
      const auto offsets = Cast<const BaseSwitchHoldInteraction>(&note)->CalculateLaneOffsetAtTime(event.songTime);
      return lanes->ShowDynamicLanesFeedback(
          id, offsets.StretchyPosition, offsets.StretchyScale, event.scoreType, event.songTime);
    }
    case NoteKind::LaneLight::Off: return lanes->StopLaneFeedback(id, event.songTime);
  }
}

void InteractionJudge::ShowWords(const ScoreInteractionResult& result, ScoreType scoreType) {
  if (auto* words = screens->AccuracyFeedback())
    words->ShowFeedback(
        *result.Interaction, scoreType, GetScoreTypeTimingForOffset(result.TimeFromPerfect), result.UnblemishedStreak);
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
