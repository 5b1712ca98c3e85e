#include "game/rhythmgame/play/TouchRouting.h"

#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/FailState.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/InteractionComparer.h"
#include "game/rhythmgame/play/TouchDiagnostics.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/features/SongFlags.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/shop.h"

namespace lumaro {

void TouchRouting::TouchInputWrapper::Reset() {
  TouchInput = nullptr;
  InteractionClaimingTouch = nullptr;
  AdjacentInteractionInOtherLane = nullptr;
  InterestedInteractions.clear();
}

void TouchRouting::OnInjected() { eventBus->AddListener<PlayAgainEvent>(this, &TouchRouting::OnPlayAgain); }

void TouchRouting::Initialise() {
  for (int finger = 0; finger < InputController::MAX_NUMBER_OF_TOUCHES; ++finger)
    gameplayTouchesByFingerId[finger].InterestedInteractions.reserve(10);
  interactionsRelevantToTouch.reserve(100);
}

// A finger that was lifted while the song stood still was not reported.
void TouchRouting::OnPlayAgain(const PlayAgainEvent&) {
  for (auto& [id, finger] : gameplayTouchesByFingerId) finger.Reset();
}

bool TouchRouting::AreTouchesCurrentlyOnInteractions() const {
  return std::ranges::any_of(gameplayTouchesByFingerId, [](auto& finger) {
    return finger.second.TouchInput && finger.second.InteractionClaimingTouch;
  });
}

// ---- Time and position of touches

// Returns the time of the touch itself, not of the frame.
double TouchRouting::SongTimeOf(const TouchInput& touch) const {
  const bool stoodStill = frameOfContinuing == FrameClock::Current().FrameCount();
  const bool isCorrected = gameInteractionData->ApplyTouchTimestampOffsets() && !stoodStill;
  return gameController->SongTime() - (isCorrected ? touch.LastSystemTimeDelta : 0);
}

double TouchRouting::SongTimeOfTouchPoint(const Interaction& note, double songTime, float splineProgress) const {
  return songTime + (trackSplineData->SplineProgressOfPerfect - splineProgress) / note.SplineProgressPerSecond();
}

bool TouchRouting::IsSplinePositionBlockedByOverlay(float splineProgress) const {
  return tutorialOverlay && tutorialOverlay->IsOverlayVisible() &&
         splineProgress <= trackSplineBeatmapData->SplineProgressForOverlayEnd;
}

bool TouchRouting::IsInteractionBlockedByOverlay(const Interaction& note, double songTime) const {
  return tutorialOverlay && tutorialOverlay->IsOverlayVisible() && note.HasVisual() &&
         note.Info().VisualSizeInformation.VisualStartTimeInSeconds >
             songTime + trackSplineBeatmapData->DefaultTimeBetweenPerfectAndSplineProgressForOverlayEnd;
}

// ---- New touches

bool TouchRouting::CanBeTouched(const Interaction& note) { return !note.IsBeingHandled(); }

TouchRouting::Answer TouchRouting::Offer(Interaction& note, const NewTouch& touch) {
  const bool inHitZone =
      note.GetSplineProgressForTime(touch.songTime, note.HitZoneEndTime()) <= touch.splineProgress &&
      touch.splineProgress <=
          note.GetSplineProgressForTime(touch.songTime, note.GetHitZoneStartTime(touch.perfectBarStartTime));
  if (!inHitZone) return Answer::Ignores;
  if (note.Info().FirstLaneIndex() == touch.lane &&
      note.OnTouchStart(touch.finger, touch.songTime, touch.songTimeOfTouchPoint))
    return Answer::Takes;
  return note.IsInterestedInTouch(touch.finger, touch.songTime, touch.songTimeOfTouchPoint)
             ? Answer::Interested
             : Answer::Ignores;
}

void TouchRouting::OnTouchStart_Playing(TouchInput& touch) {
  TrackTouchResults where = trackView->GetTouchOnTrack(touch.LastPosition);
  if (!where.OnTrack || IsSplinePositionBlockedByOverlay(where.SplineProgress)) return;
  int lane = trackSplineBeatmapData->GetLaneIndexFromOffset(where.DistanceFromSpline);
  double songTime = SongTimeOf(touch);
  diagnostics->OnTouchOfTrack(touch);
  double perfectBarStartTime = songTime - targetView->PerfectZoneBarHeightInSeconds() * 0.5f;
  gameController->AdvanceLogicTo(songTime);

  Interaction* earliest = CollectRelevantInteractions(songTime);
  if (!earliest ||
      where.SplineProgress >
          earliest->GetSplineProgressForTime(songTime, earliest->GetHitZoneStartTime(perfectBarStartTime))) {
    lanes->ShowLaneTemporaryFeedback(songTime, lane, rhythmGameAsset->LaneFeedbackHitBeforeInteractionColor());
    diagnostics->EarlyTap(earliest, songTime, where.SplineProgress);
    return;  // no note has reached this position yet
  }

  if (!gameplayTouchesByFingerId.contains(touch.FingerId))
    Logger::WarnCh(
        "Input", "Adding a TouchWrapper for finger", touch.FingerId, "should have done all this on initialise");
  TouchInputWrapper& finger = gameplayTouchesByFingerId[touch.FingerId];
  finger.Reset();
  finger.TouchInput = &touch;
  touch.Handled = true;
  if (Interaction* owner = OfferTouch(finger, songTime, perfectBarStartTime, where.SplineProgress, lane)) {
    finger.InteractionClaimingTouch = owner;
    finger.AdjacentInteractionInOtherLane = FindAdjacentInteraction(*owner);
    return;
  }
  bool beforeTheNote =
      where.SplineProgress > earliest->GetSplineProgressForTime(songTime, earliest->UnmodifiedHitZoneStartTime());
  if (!beforeTheNote && finger.InterestedInteractions.empty()) HitNothing(earliest, where, songTime, lane);
}

Interaction* TouchRouting::CollectRelevantInteractions(double songTime) {
  interactionsRelevantToTouch.clear();
  for (const Ref<Interaction>& note : visibleInteractions->All())
    if (CanBeTouched(*note) && !IsInteractionBlockedByOverlay(*note, songTime))
      interactionsRelevantToTouch.push_back(note);
  InteractionComparer::Sort(interactionsRelevantToTouch);
  return interactionsRelevantToTouch.empty() ? nullptr : interactionsRelevantToTouch[0].get();
}

Interaction* TouchRouting::OfferTouch(
    TouchInputWrapper& finger, double songTime, double perfectBarStartTime, float splineProgress, int lane) {
  for (const Ref<Interaction>& note : interactionsRelevantToTouch) {
    const Answer answer = Offer(
        *note,
        {.finger = finger.TouchInput.get(),
         .songTime = songTime,
         .perfectBarStartTime = perfectBarStartTime,
         .songTimeOfTouchPoint = SongTimeOfTouchPoint(*note, songTime, splineProgress),
         .splineProgress = splineProgress,
         .lane = lane});
    if (answer == Answer::Takes) return note.get();
    if (answer == Answer::Interested) finger.InterestedInteractions.push_back(note);
  }
  return nullptr;
}

Interaction* TouchRouting::FindAdjacentInteraction(const Interaction& owner) const {
  int id = owner.Info().AdjacentInteractionId;
  if (id < 0 || !logic::SongFlags(*featureFlags).SingleTouchCanClaimAdjacentInteractionLogicEnabled() ||
      As<const FlickInteraction>(&owner))
    return nullptr;
  for (const Ref<Interaction>& note : interactionsRelevantToTouch)
    if (note->Info().Id == id) return As<FlickInteraction>(note) ? nullptr : note.get();
  return nullptr;
}

void TouchRouting::ShowMissedInteraction(
    double songTimeAtMiss, double songTimeOfMissedInteraction, float offsetFromSpline, int laneIndex,
    const std::vector<Ref<Interaction>>& interactionsRelevantToFail) {
  const float travelModifier = beatmapInstance->GetTimeToTravelBetweenVisibleAndPerfectModifier(songTimeAtMiss);
  if (missMarkers) missMarkers->Show(songTimeAtMiss, songTimeOfMissedInteraction, offsetFromSpline, travelModifier);
  lanes->ShowLaneTemporaryFeedback(
      songTimeAtMiss, laneIndex, rhythmGameAsset->LaneFeedbackHitIncorrectInteractionColor());
  IRhythmGameAccuracyFeedback* feedback = screens->AccuracyFeedback();
  if (!feedback) return;
  const bool isWrongLane =
      !interactionsRelevantToFail.empty() && interactionsRelevantToFail[0]->Info().FirstLaneIndex() != laneIndex;
  if (isWrongLane) feedback->ShowWrongLaneFeedback();
  else feedback->ShowCompletelyMissedInteractionFeedback(interactionsRelevantToFail);
}

void TouchRouting::HitIncorrectInteraction(double songTimeAtMiss, double songTimeOfMissedInteraction,
                                           Interaction& incorrectInteraction, float offsetFromSpline, int laneIndex) {
  ShowMissedInteraction(
      songTimeAtMiss, songTimeOfMissedInteraction, offsetFromSpline, laneIndex, {&incorrectInteraction});
}

// Notes that are further along the track had an earlier perfect time.
double TouchRouting::GetSongTimeForSplineProgress(double songTimeAtPerfect, float splineProgress) const {
  float travel = beatmapInstance->GetTimeToTravelBetweenVisibleAndPerfectModifier(songTimeAtPerfect) *
                 trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect;
  float progressPerSecond =
      (trackSplineData->SplineProgressOfPerfect - trackSplineData->SplineProgressOfVisibleStart) / travel;
  return songTimeAtPerfect - (splineProgress - trackSplineData->SplineProgressOfPerfect) / progressPerSecond;
}

void TouchRouting::HitNothing(const Interaction* earliest, const TrackTouchResults& where, double songTime, int lane) {
  const double songTimeAtFinger = GetSongTimeForSplineProgress(songTime, where.SplineProgress);
  ShowMissedInteraction(songTime, songTimeAtFinger, where.DistanceFromSpline, lane, interactionsRelevantToTouch);
  lanes->ShowLaneTemporaryFeedback(songTime, lane, rhythmGameAsset->LaneFeedbackMissedInteractionColor());
  diagnostics->MissedTap(
      interactionsRelevantToTouch, songTime, where.SplineProgress, lane, failState->HasTouchFailures());
  // Keeps only the first notes, because the player probably meant these.
  while (InteractionComparer::Compare(*interactionsRelevantToTouch.back(), *earliest) > 0)
    interactionsRelevantToTouch.pop_back();
  failState->FailedToHitAnyInteraction(interactionsRelevantToTouch, songTime);
}

// ---- Movements and the end of touches

void TouchRouting::OnDragStart_Playing(TouchInput& touch) {
  Forward(touch, &Interaction::ShouldClaimTouchOnDragStart, &Interaction::OnDragStart, /*maySwitch=*/false);
}
void TouchRouting::OnDragUpdate_Playing(TouchInput& touch) {
  Forward(touch, &Interaction::ShouldClaimTouchOnDragUpdate, &Interaction::OnDragUpdate, /*maySwitch=*/true);
}
void TouchRouting::OnDragEnd_Playing(TouchInput& touch) {
  Forward(touch, &Interaction::ShouldClaimTouchOnDragEnd, &Interaction::OnDragEnd, /*maySwitch=*/true);
}
void TouchRouting::OnTouchEnd_Playing(TouchInput& touch) {
  Forward(touch, &Interaction::ShouldClaimTouchOnTouchEnd, &Interaction::OnTouchEnd, /*maySwitch=*/false);
  gameplayTouchesByFingerId[touch.FingerId].Reset();
}

// Passes the event on to the note that owns the touch. If there is none, the first interested note that wants the touch
// gets it.
void TouchRouting::Forward(TouchInput& touch, ShouldClaim shouldClaim, Tell tell, bool maySwitch) {
  TouchInputWrapper* finger = gameplayTouchesByFingerId.Find(touch.FingerId);
  if (!finger || (!finger->InteractionClaimingTouch && finger->InterestedInteractions.empty())) return;
  double songTime = SongTimeOf(touch);
  gameController->AdvanceLogicTo(songTime);
  if (finger->InteractionClaimingTouch) {
    if (maySwitch) CheckForAdjacentInteractionSwitch(*finger, songTime);
  } else {
    for (const Ref<Interaction>& note : finger->InterestedInteractions)
      if (((*note).*shouldClaim)(&touch, songTime)) {
        finger->InteractionClaimingTouch = note;
        break;
      }
    if (!finger->InteractionClaimingTouch) return;
    finger->InterestedInteractions.clear();
    Interaction& owner = *finger->InteractionClaimingTouch;
    owner.TakeTouch(
        &touch, songTime,
        SongTimeOfTouchPoint(owner, songTime, trackView->GetTouchOnTrack(touch.LastPosition).SplineProgress));
  }
  Ref<Interaction> owner = finger->InteractionClaimingTouch;
  ((*owner).*tell)(&touch, songTime);
}

// One finger can hit two notes on the same beat if it slides far enough to the other one.
void TouchRouting::CheckForAdjacentInteractionSwitch(TouchInputWrapper& finger, double songTime) {
  if (!finger.AdjacentInteractionInOtherLane) return;
  TouchInput& touch = *finger.TouchInput;
  const auto* settings = gameConfig->TopOfFunnelConfig->SingleTouchMultiClaimSettings.get();
  if (touch.LastDelta.Length() / gameInteractionData->ScreenDpi() <
      (settings ? settings->InchesMovedBeforeTriggering : 0))
    return;
  Interaction& adjacent = *finger.AdjacentInteractionInOtherLane;
  TrackTouchResults where = trackView->GetTouchOnTrack(touch.LastPosition);
  if (trackSplineBeatmapData->GetLaneIndexFromOffset(where.DistanceFromSpline) != adjacent.Info().FirstLaneIndex())
    return;
  diagnostics->CouldClaimAdjacentInteraction(adjacent);
  if (!gameInteractionData->EnableSingleTouchCanClaimAdjacentInteraction()) return;
  if (!adjacent.OnTouchStart(&touch, songTime, SongTimeOfTouchPoint(adjacent, songTime, where.SplineProgress))) return;
  Ref<Interaction> before = std::exchange(finger.InteractionClaimingTouch, Ref<Interaction>(&adjacent));
  finger.AdjacentInteractionInOtherLane = nullptr;
  before->OnDragEnd(&touch, songTime);
  before->OnTouchEnd(&touch, songTime);
}

}  // namespace lumaro
