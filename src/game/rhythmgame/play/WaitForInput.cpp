#include "game/rhythmgame/play/WaitForInput.h"

#include <functional>

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/TouchInput.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongTouches.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/config/sounds.h"

namespace lumaro {

void WaitForInput::OnInjected() { eventBus->AddListener<PlayAgainEvent>(this, &WaitForInput::OnPlayAgain); }

void WaitForInput::Require(const Interactions& interactions) {
  Clear();
  for (const Ref<Interaction>& note : interactions) {
    if (note) interactionsRequiringInput.push_back(note);
    else Logger::WarnCh("Game", "waitingForInputInteractionByFingerId but interaction is null.");
  }
}

void WaitForInput::Clear() {
  interactionsRequiringInput.clear();
  fingers.clear();
}

void WaitForInput::OnPlayAgain(const PlayAgainEvent& event) {
  if (!event.HasNewNotes) return;  // after a pause, the song stops at the same notes
  Clear();
  interactionsToStopOn.clear();
}

bool WaitForInput::IsHeld(const Interaction& note) const {
  return std::ranges::any_of(fingers, [&](const Finger& finger) { return finger.holds->Info().Id == note.Info().Id; });
}

// ---- Touches

void WaitForInput::OnTouchStart(TouchInput& touch) {
  TrackTouchResults where = trackView->GetTouchOnTrack(touch.LastPosition);
  if (!where.OnTrack) return;
  OnTouchEnd(touch);
  for (const Ref<Interaction>& note : interactionsRequiringInput)
    if (!IsHeld(*note) && WillTouchBeTaken(where, *note, gameController->SongTime())) {
      fingers.push_back({&touch, note});
      return;
    }
  AnswerWrongLane(trackSplineBeatmapData->GetLaneIndexFromOffset(where.DistanceFromSpline));
}

// Shows only the word, because crosses and lane lights fade with the song, which stands still.
void WaitForInput::AnswerWrongLane(int lane) const {
  if (gameController->CurrentState() != GameController::StateType::WaitingForInputOnInteractions) return;
  const bool isWrong = std::ranges::none_of(
      interactionsRequiringInput, [lane](const auto& note) { return note->Info().FirstLaneIndex() == lane; });
  IRhythmGameAccuracyFeedback* words = screens->AccuracyFeedback();
  if (isWrong && words) words->ShowWrongLaneFeedback();
}

void WaitForInput::OnTouchMoved(TouchInput& touch) {
  auto finger = std::ranges::find(fingers, &touch, &Finger::touch);
  if (finger == fingers.end()) return;
  TrackTouchResults where = trackView->GetTouchOnTrack(touch.LastPosition);
  if (where.OnTrack && !WillTouchBeTaken(where, *finger->holds, gameController->SongTime())) fingers.erase(finger);
}

void WaitForInput::OnTouchEnd(TouchInput& touch) {
  std::erase_if(fingers, [&](const Finger& finger) { return finger.touch == &touch; });
}

bool WaitForInput::WillTouchBeTaken(const TrackTouchResults& where, const Interaction& note, double songTime) const {
  if (trackSplineBeatmapData->GetLaneIndexFromOffset(where.DistanceFromSpline) != note.Info().FirstLaneIndex())
    return false;
  if (touches->IsSplinePositionBlockedByOverlay(where.SplineProgress) ||
      touches->IsInteractionBlockedByOverlay(note, songTime))
    return false;
  double perfectBarStart = songTime + targetView->PerfectZoneBarHeightInSeconds() * 0.5f;
  return note.GetSplineProgressForTime(songTime, note.HitZoneEndTime()) <= where.SplineProgress &&
         where.SplineProgress <= note.GetSplineProgressForTime(songTime, note.GetHitZoneStartTime(perfectBarStart));
}

void WaitForInput::PlayHeldNotes(double songTime) {
  for (const Finger& finger : fingers) {
    finger.holds->OnTouchStart(finger.touch.get(), songTime, songTime);
    finger.holds->AllowVisualToComplete();
  }
}

void WaitForInput::PlayAllNotes(double songTime) {
  for (const Ref<Interaction>& note : interactionsRequiringInput) {
    if (note->IsBeingHandled()) continue;
    note->OnTouchStart(nullptr, songTime, songTime);
    note->AllowVisualToComplete();
  }
}

// ---- Stopping the song

void WaitForInput::EnterWaitForInputState(const Interactions& interactions, double resumeTime) {
  Require(interactions);
  resumeTimeForWaitingForInputState = resumeTime;
  if (noxAudio) noxAudio->PostEvent("SongWaitsForPlayer");
  gameController->SetState(GameController::StateType::WaitingForInputOnInteractions);
}

void WaitForInput::TickWaitingForInputOnInteractions() {
  if (fingers.size() == interactionsRequiringInput.size()) GoOn(std::exchange(fingers, {}));
}

void WaitForInput::GoOnWithoutInput() { GoOn({}); }

void WaitForInput::GoOn(const std::vector<Finger>& held) {
  beatmapPlayer->SkipToTime(static_cast<float>(resumeTimeForWaitingForInputState));
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});
  Clear();
  gameController->SetState(GameController::StateType::Playing);
  touches->OnSongContinued();
  for (const Finger& finger : held) songTouches->OnTouchStart(*finger.touch);  // now the note itself gets the touch
  musicPlayer->CheckForMusicPlaybackStateChange();
}

bool WaitForInput::StopForBlockAndStop(double songTime) {
  if (!gameBehaviourOptions->BlockAndStop) return false;
  if (interactionsToStopOn.empty()) SetupBlockAndDrop(songTime);
  if (interactionsToStopOn.empty()) return false;
  const double stopAt = interactionsToStopOn[0]->Info().StartExecuteTime;
  // The player was earlier than the stop.
  std::erase_if(interactionsToStopOn, std::mem_fn(&Interaction::IsBeingHandled));
  if (interactionsToStopOn.empty()) {
    gameBehaviourOptions->BlockAndStop = false;
    return false;
  }
  if (songTime < stopAt) return false;

  beatmapPlayer->SetPlaying(false);
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayPause()});
  beatmapPlayer->SkipToTime(static_cast<float>(stopAt));
  gameBehaviourOptions->BlockAndStop = false;
  EnterWaitForInputState(std::exchange(interactionsToStopOn, {}), stopAt);
  return true;
}

void WaitForInput::StopAgainLater() {
  interactionsToStopOn = std::exchange(interactionsRequiringInput, {});
  fingers.clear();
  gameBehaviourOptions->BlockAndStop = true;
}

// Finds the next note and all others on the same beat.
void WaitForInput::SetupBlockAndDrop(double songTime) {
  for (const Ref<Interaction>& note : gameInteractionController->Interactions()) {
    double start = note->Info().StartExecuteTime;
    if (interactionsToStopOn.empty()
            ? !note->IsBeingHandled() && start > songTime
            : InteractionInfo::TestSongTimesAreTheSame(start, interactionsToStopOn[0]->Info().StartExecuteTime))
      interactionsToStopOn.push_back(note);
    else if (!interactionsToStopOn.empty()) return;
  }
}

}  // namespace lumaro
