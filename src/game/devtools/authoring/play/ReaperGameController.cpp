/*
 * Lets the workstation move, pause and resume the music of a running song. Play and stop set the
 * external pause flag in MusicPlayerPlaybackTime before they move the song to the given time and
 * resume or pause it, while a scrub only moves it. The flag lives outside this object, so a lost
 * connection and the object's end both go through ReleaseMusic to clear it.
 */
#include "game/devtools/authoring/play/ReaperGameController.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void ReaperGameController::OnInjected() {
  reaperPlaySignalListener->Add(this, &ReaperGameController::OnReaperPlaySignal);
  reaperStopSignalListener->Add(this, &ReaperGameController::OnReaperStopSignal);
  reaperScrubSignalListener->Add(this, &ReaperGameController::OnReaperScrubSignal);
  reaperConnectionStateChangedSignalListener->Add(this, &ReaperGameController::OnReaperConnectionStateChangedSignal);
  // Applies the present state once by hand, so reaperConnected is right even if the workstation
  // connected before this listener was added.
  OnReaperConnectionStateChangedSignal(reaperConnection->GetReaperConnectionState());
}

void ReaperGameController::OnDiDestroyed() { ReleaseMusic(); }

void ReaperGameController::OnReaperPlaySignal(float time) {
  musicPlayerPlaybackTime->IsPausedExternally = false;
  songBreaks->SkipToTimeForBeatmapEditor(time);
  songBreaks->ResumeMusic();
}

void ReaperGameController::OnReaperStopSignal(float time) {
  musicPlayerPlaybackTime->IsPausedExternally = true;
  songBreaks->SkipToTimeForBeatmapEditor(time);
  songBreaks->PauseMusic();
}

void ReaperGameController::OnReaperScrubSignal(float time) { songBreaks->SkipToTimeForBeatmapEditor(time); }

void ReaperGameController::OnReaperConnectionStateChangedSignal(ReaperConnectionState connectionState) {
  reaperConnected = connectionState.State == ReaperServiceState::StateType::Connected;
  if (!reaperConnected) ReleaseMusic();
}

// Resumes the music, because the menus play music too and nothing else would resume it.
void ReaperGameController::ReleaseMusic() {
  // The exchange clears the flag and tests its old value in one step. A disconnect followed by
  // OnDiDestroyed therefore posts the resume event only once.
  if (!std::exchange(musicPlayerPlaybackTime->IsPausedExternally, false)) return;
  noxAudio->PostEvent(gameConfig->Audio->ResumeBeatmapEditorMusic());
}

}  // namespace lumaro
