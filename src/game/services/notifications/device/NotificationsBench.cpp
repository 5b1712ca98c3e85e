// Measures the whole game with the shipped content.
#include <benchmark/benchmark.h>

#include <fstream>

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/notifications/device/LumaroNotificationsService.h"

namespace lumaro {

namespace {

DiContainer& Session() {
  if (SessionContext::Exists()) return *SessionContext::CurrentContainer();
  LaunchOptions options = LaunchOptions::Read({"--headless", "--skip-tutorials", "--date", "2026-12-26"});
  options.app.dataFolder.clear();  // a temporary one
  StartApplication(options);
  static_cast<ScriptedNotificationPlugin&>(*PlatformServices::Current().notifications).enabled = true;
  New<EnginePlayerPrefsStorage>()->SetInt("privacyNoticeAccepted", 1);
  StartGame(options);
  while (!SessionContext::Exists()) FrameLoop::Tick(1 / 60.0f);
  LumaroNotificationsService& service = *SessionContext::CurrentContainer()->Resolve<LumaroNotificationsService>();
  while (!service.IsDefaultChannelEnabled()) FrameLoop::Tick(1 / 60.0f);
  for (int frame = 0; frame < 300; ++frame) FrameLoop::Tick(1 / 60.0f);
  return *SessionContext::CurrentContainer();
}

// Runs all schedulers, passes the notifications to the system and saves. The limit is 5 ms.
void SchedulingPassAtAPause(benchmark::State& state) {
  PlatformNotifications& system = *Session().Resolve<LumaroNotificationsService>()->PlatformNotifications();
  for (auto _ : state) {
    system.Pause();
    FreeReleased();
  }
  state.counters["notifications"] = static_cast<double>(system.Storage().Scheduled().size());
}
BENCHMARK(SchedulingPassAtAPause)->Unit(benchmark::kMillisecond)->Iterations(50);

// Returns how many reads and writes this thread has made, for files and sockets.
long ReadsAndWrites() {
  std::ifstream counts("/proc/thread-self/io");
  long sum = 0;
  std::string name;
  for (long value = 0; counts >> name >> value;)
    if (name.starts_with("sysc")) sum += value;
  return sum;
}

template <class T>
T* OfScene() {
  const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
  return scene && scene->Container() ? scene->Container()->Resolve<T>() : nullptr;
}

void StartSong() {
  OfScene<PlaySongScreenController>()->TryPlaySong();
  auto isPlaying = [] {
    const GameController* song = OfScene<GameController>();
    return song && song->CurrentState() == GameController::StateType::Playing;
  };
  for (int frame = 0; frame < 3600 && !isPlaying(); ++frame) FrameLoop::Tick(1 / 60.0f);
  if (!isPlaying()) throw Error("The song has not started within a minute");
}

// `readsAndWrites` must be 0.
void TrackingAnEventDuringASong(benchmark::State& state) {
  VantorAppAnalytics& analytics = *Session().Resolve<VantorAppAnalytics>();
  StartSong();
  const long first = ReadsAndWrites();
  const long before = ReadsAndWrites();
  const long costOfCounting = before - first;
  for (auto _ : state) {
    analytics.TrackEvent(
        DynamicEvent("stage.progress").Add("play_id", "bench").Add("stage_id", 2).Add("notes_great", 17));
    FreeReleased();
  }
  state.counters["readsAndWrites"] = static_cast<double>(ReadsAndWrites() - before - costOfCounting);
}
BENCHMARK(TrackingAnEventDuringASong)->Unit(benchmark::kMicrosecond)->Iterations(10'000);

}  // namespace

}  // namespace lumaro
