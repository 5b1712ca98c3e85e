#include <benchmark/benchmark.h>

#include "core/storage/SafeFiles.h"
#include "game/robot/MeasuredGameForTests.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

// Measures how long the game saves in the frame in which the player returns from a song. It saves the profile six
// times, and the preferences.
static void SavesOfTheFrameThatComesHome(benchmark::State& state) {
  const MeasuredGame game({"--skip-intro", "--developer"});
  const auto prefs = New<EnginePlayerPrefsStorage>();
  const Ref<logic::VexorLegacyClient> client = game.Resolve<logic::VexorLegacyClient>();
  auto everySong = New<vantor::commands::Cheat_VexorAudit>(game.Resolve<config::GameConfig>()->Root());
  everySong->cheat = vantor::commands::CheatType::UnlockAllSongs;
  client->Execute(everySong);

  for (auto _ : state) {
    for (int save = 0; save < 6; ++save) client->ForceSave();
    prefs->Save();
    state.PauseTiming();
    SafeFiles::Flush();
    state.ResumeTiming();
  }
}
BENCHMARK(SavesOfTheFrameThatComesHome)->Iterations(200)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace lumaro
