/*
 * Times the loads between app states and collects stutter counts and processor frequencies for
 * reports. Each state change first completes the load being timed, if there is one, and may then
 * start another and move the benchmark marker. For a song, StartRecordingGame stores the setup and
 * the starting values of the counters, Update feeds the running recordings, and EndRecordingGame
 * reports and drops the setup. The frequency recording has its own flag and can run without a
 * game.
 */
#include "game/rhythmgame/analytics/VantorPerformanceAnalytics.h"

#include "core/text/CharArray.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/app/performance/CpuFrequencyReader.h"
#include "game/app/performance/GameBenchRecorder.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/services/analytics/DynamicEvent.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

void VantorPerformanceAnalytics::OnInjected() {
  appStateChanged->Add(this, &VantorPerformanceAnalytics::OnAppStateChanged);
  updater->AddUpdatable(this);
}

void VantorPerformanceAnalytics::OnAppStateChanged(const Performance_AppStateChangedEvent& changedEvent) {
  // The first state change marks the end of the app's start.
  if (!std::exchange(startedStateBefore, true)) AppStartupComplete();
  // The id is emptied before the call, and the switch below may set the next one. For example,
  // LoadingIntoMainMenu sets "mainMenu", and the change to LoadedIntoMainMenu completes it.
  if (!currentAppStateTransitionId.empty()) {
    CompleteSceneTransition(std::exchange(currentAppStateTransitionId, {}));
    SendAppStartupEvent();
  }
  const std::string song = changedEvent.Beatmap ? changedEvent.Beatmap->idLabel : "";
  using enum Performance_AppStateChangedEvent::Stage;
  switch (changedEvent.CurrentStage) {
    case LoadingIntoSession: return TimeTransition("session");
    case LoadingIntoMainMenu: Mark("LoadingHomeScreen"); return TimeTransition("mainMenu");
    case LoadedIntoMainMenu: return Mark("HomeScreen");
    case LoadingIntoRhythmGame: Mark("Loading_" + song); return TimeTransition("rhythmgame");
    case LoadedIntoRhythmGame: return Mark("Game_" + song);
    case LoadingIntoFTUESongSelect: return TimeTransition("ftueSongSelect");
    case LoadedIntoSession:
    case LoadedIntoFTUESongSelect: return;
  }
}

void VantorPerformanceAnalytics::TimeTransition(const char* transitionId) {
  currentAppStateTransitionId = transitionId;
  StartSceneTransition();
}

// Starts a new marker and ends the previous one.
void VantorPerformanceAnalytics::Mark(std::string identifier) {
  if (!activeMarker.empty()) gameBenchRecorder->Stop(activeMarker);
  activeMarker = std::move(identifier);
  gameBenchRecorder->Start(activeMarker);
}

bool VantorPerformanceAnalytics::TrackPerformanceAnalytics() const {
  return gameSetup && gameSetup->TrackPerformanceAnalytics();
}

void VantorPerformanceAnalytics::StartRecordingGame(Ref<logic::GameSetup> setup) {
  // Must be stored first, because TrackPerformanceAnalytics reads it.
  gameSetup = std::move(setup);
  if (!TrackPerformanceAnalytics()) return;
  StartSession({});
  isRecordingFps = true;
  // The starting values are subtracted later: a counter at 7 now and at 12 at the end gives 5 for
  // the song.
  fpsStutterCountAtGameStart = fpsRecorder->StutterCount();
  audioStutterCountAtGameStart = musicPlayerPlaybackTime->DesyncedCount;
}

void VantorPerformanceAnalytics::EndRecordingGame() {
  if (TrackPerformanceAnalytics()) {
    isRecordingFps = false;
    EndSessionAndReport();
  }
  // Cleared last, because the check above and AddCommonParameters need the setup.
  gameSetup = nullptr;
}

int VantorPerformanceAnalytics::FpsStutterCountSinceRhythmGameStart() const {
  return fpsRecorder->StutterCount() - fpsStutterCountAtGameStart;
}

int VantorPerformanceAnalytics::AudioStutterCountAtGameStartSinceRhythmGameStart() const {
  return musicPlayerPlaybackTime->DesyncedCount - audioStutterCountAtGameStart;
}

void VantorPerformanceAnalytics::StartRecordingCpuFreq() {
  // A second call during a recording returns here and so keeps the maxima.
  if (!cpuFrequencyReader->Supported() || std::exchange(isRecordingCpu, true)) return;
  highestMhz = 0;
  highestMaxMhz = 0;
  UpdateCpuFreqRecord();
}

void VantorPerformanceAnalytics::UpdateCpuFreqRecord() {
  const int current = cpuFrequencyReader->GetCurrentHz(/*failedValue=*/0), highest = cpuFrequencyReader->GetMaxHz();
  // A failed read gives 0 and leaves both maxima unchanged.
  if (current <= 0 || current >= highest) return;
  highestMhz = std::max(highestMhz, current);
  highestMaxMhz = std::max(highestMaxMhz, highest);
}

void VantorPerformanceAnalytics::StopRecordingCpuFreq() {
  // Further calls do nothing, so the line is logged once per recording.
  if (!std::exchange(isRecordingCpu, false)) return;
  CharArray line;
  line.Write("Stopped recording cpu usage. ").Write(highestMhz).Write(" / ").Write(highestMaxMhz).Write(" Mhz");
  Logger::InfoCh("Performance", line.ToString());
}

void VantorPerformanceAnalytics::AddCommonParameters(DynamicEvent& eventStructure) {
  if (!gameSetup) return;
  eventStructure.Add("play_id", gameSetup->PlayId);
  if (gameSetup->BeatMap) eventStructure.Add("beatmap_id", std::int64_t{gameSetup->BeatMap->id});
  eventStructure.Add("fps_stutter_total", FpsStutterCountSinceRhythmGameStart());
  eventStructure.Add("audio_stutter_total", AudioStutterCountAtGameStartSinceRhythmGameStart());
  // 0 means that there was no usable sample, so the parameter is left out.
  if (highestMaxMhz > 0) eventStructure.Add("cpu_mhz_capability", highestMaxMhz);
  if (highestMhz > 0) eventStructure.Add("cpu_mhz_usage", highestMhz);
}

void VantorPerformanceAnalytics::Update() {
  if (isRecordingFps) Tick();
  if (isRecordingCpu) UpdateCpuFreqRecord();
}

}  // namespace lumaro
