/*
 * Turns the state changes of a song's controller into calls that start and stop the performance
 * services. Injection starts the frequency recording, the intro stops it, and the first Playing
 * state starts the recording of the game. Results, failure or destruction ends it. The two flags
 * are never reset, so one tracker records at most one game.
 */
#include "game/rhythmgame/analytics/RhythmGamePerformanceTracker.h"

#include "game/rhythmgame/analytics/VantorPerformanceAnalytics.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/services/analytics/VantorSessionAnalytics.h"
#include "game/services/analytics/performance/VantorPerformanceTesting.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

using SongTracker = RhythmGamePerformanceTracker;

void SongTracker::OnInjected() {
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &SongTracker::OnGameControllerStateChangedEvent);
  performanceAnalytics->StartRecordingCpuFreq();
}

void SongTracker::OnDiDestroyed() { EndRecording(); }

void SongTracker::OnGameControllerStateChangedEvent(const GameControllerStateChangedEvent& event) {
  using enum GameController::StateType;
  if (event.NewState == SongIntro) performanceAnalytics->StopRecordingCpuFreq();
  if (event.NewState == Playing && !startedRecording) StartRecording();
  if ((event.NewState == Results || event.NewState == Failed) && startedRecording) EndRecording();
}

// Reports only the loading times here. The frame rates of the previous song were already reported at its end.
void SongTracker::StartRecording() {
  startedRecording = true;
  performanceAnalytics->ReportLoading();
  sessionAnalytics->FlushAnalytics();
  performanceAnalytics->StartRecordingGame(gameSetup);
  performanceTesting->StartRecordingGame(*gameSetup, {});
}

void SongTracker::EndRecording() {
  // Runs even if the song was never played, for example when the tracker is destroyed during
  // loading.
  if (performanceAnalytics) performanceAnalytics->StopRecordingCpuFreq();
  // `endedRecording` is set only after a start. A second call, such as the destruction after the
  // results, returns here.
  if (!startedRecording || std::exchange(endedRecording, true) || !performanceAnalytics) return;
  const VantorPerformanceAnalytics& measured = *performanceAnalytics;
  // Stopping the frequency recording does not clear its maxima, so they can still be read here.
  const RecorderEventData data = {
      {"fps_stutter_total", Concat(measured.FpsStutterCountSinceRhythmGameStart())},
      {"audio_stutter_total", Concat(measured.AudioStutterCountAtGameStartSinceRhythmGameStart())},
      {"cpu_mhz_capability", Concat(measured.HighestMaxMhz())},
      {"cpu_mhz_usage", Concat(measured.HighestMhz())},
      {"clide", playerData ? playerData->Clide() : ""}};
  performanceAnalytics->EndRecordingGame();
  performanceTesting->EndRecordingGame(data);
}

}  // namespace lumaro
