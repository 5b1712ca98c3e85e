#include <benchmark/benchmark.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>

#include "engine/app/BackgroundLoading.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/robot/MeasuredGameForTests.h"
#include "model/config/beatmaps.h"
#include "model/songconfig.h"
#include "net/testing/LocalServerProcess.h"

namespace lumaro {

static double MainThreadSeconds() {
  timespec used{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
  return static_cast<double>(used.tv_sec) + static_cast<double>(used.tv_nsec) / 1e9;
}

// Returns the processor time of the longest frame in seconds.
static double RunFrames(int count) {
  double longest = 0;
  for (int frame = 0; frame < count; ++frame) {
    const double before = MainThreadSeconds();
    FrameLoop::Tick(1 / 60.0f);
    longest = std::max(longest, MainThreadSeconds() - before);
  }
  return longest;
}

// Measures the longest frame on the home screen without drawing. Meanwhile the selected song's cover, music and notes
// are downloaded, and its music starts.
static void LongestFrameWhileASongArrives(benchmark::State& state) {
  const std::string folder = std::filesystem::temp_directory_path() / Concat("downloads-bench-", getpid());
  std::filesystem::create_directories(folder);
  net::LocalServerProcess server(folder);
  server.Control("bundles?how=Stall");
  std::optional<MeasuredGame> game(std::in_place, std::vector<std::string>{"--endpoint", server.Address()});
  for (config::BeatmapTemplate& beatmap : game->Resolve<songconfig::SongConfig>()->Beatmaps)
    if (beatmap.idLabel == "lighthouse")
      game->Resolve<PlaySongScreenController>()->SetSong(&beatmap, SongSelectSourceType::SongCollection);
  RunFrames(120);
  *loadsInBackground = true;  // as in a game with a window
  for (auto _ : state) {
    server.Control("bundles?how=Whole");
    double longest = 0;
    while (game->Resolve<AppAssetBundleQueue>()->HasItemsInQueue()) longest = std::max(longest, RunFrames(1));
    state.SetIterationTime(std::max(longest, RunFrames(120)));
  }
  game.reset();
  server.Stop();
  std::filesystem::remove_all(folder);
}
BENCHMARK(LongestFrameWhileASongArrives)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace lumaro
