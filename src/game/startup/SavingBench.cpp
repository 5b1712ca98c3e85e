#include <benchmark/benchmark.h>
#include <unistd.h>

#include <filesystem>

#include "core/SafeFiles.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/FrameLoop.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands.h"

namespace lumaro {

static void RunSavingFrames(int count) {
  for (int frame = 0; frame < count; ++frame) FrameLoop::Tick(1 / 60.0f);
}

// What a frame spends on saving when the player comes home from a song: the profile six times, and the preferences.
static void SavesOfTheFrameThatComesHome(benchmark::State& state) {
  const std::string folder = std::filesystem::temp_directory_path() / Concat("saving-bench-", getpid());
  const LaunchOptions options =
      LaunchOptions::Read({"--headless", "--skip-tutorials", "--skip-intro", "--developer", "--data", folder});
  StartApplication(options);
  const auto prefs = New<EnginePlayerPrefsStorage>();
  prefs->SetInt("privacyNoticeAccepted", 1);
  StartGame(options);
  while (FindComponents<PlaySongScreen>().empty()) RunSavingFrames(1);
  RunSavingFrames(180);
  DiContainer& menus = *(*DiSceneContext::Current)->Container();
  const Ref<logic::VexorLegacyClient> client = menus.Resolve<logic::VexorLegacyClient>();
  auto everySong = New<vantor::commands::Cheat_VexorAudit>(menus.Resolve<config::GameConfig>()->Root());
  everySong->cheat = vantor::commands::CheatType::UnlockAllSongs;
  client->Execute(everySong);

  for (auto _ : state) {
    for (int save = 0; save < 6; ++save) client->ForceSave();
    prefs->Save();
    state.PauseTiming();
    SafeFiles::Flush();
    state.ResumeTiming();
  }
  FrameLoop::Quit();
  std::filesystem::remove_all(folder);
}
BENCHMARK(SavesOfTheFrameThatComesHome)->Iterations(200)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace lumaro
