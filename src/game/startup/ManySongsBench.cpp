#include <benchmark/benchmark.h>
#include <malloc.h>

#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/robot/MeasuredGameForTests.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/testing/Shortcuts.h"
#include "model/config/beatmaps.h"

namespace lumaro {

// Measures the complete game with 20 and with 5,000 songs, for a player who owns four of five.
namespace {

// The content and the player that tools/many-songs makes.
class ContentOfManySongs {
 public:
  explicit ContentOfManySongs(std::int64_t songs) {
    const std::string programs = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string make =
        Concat("\"", programs, "/manysongs\" ", songs, " \"", programs, "/content\" ", folder, " >/dev/null");
    if (std::system(make.c_str()) != 0) throw Error("Failed: " + make);
  }
  ContentOfManySongs(const ContentOfManySongs&) = delete;
  ~ContentOfManySongs() { std::filesystem::remove_all(folder); }
  std::vector<std::string> Options() const {
    return {"--developer", "--skip-intro", "--content", folder + "/content", "--data", folder + "/player"};
  }

 private:
  const std::string folder = std::filesystem::temp_directory_path() / Concat("many-songs-", getpid());
};

double HeapMegabytes() {
  const struct mallinfo2 heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

// Until the home screen has been open for some seconds. The limit is 0.3 s and 50 MB more than with 20 songs.
void StartOfTheGame(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    const ContentOfManySongs content(state.range(0));
    state.ResumeTiming();
    const MeasuredGame game(content.Options());
    state.PauseTiming();
    state.counters["heapMB"] = HeapMegabytes();
    state.ResumeTiming();
  }
}
BENCHMARK(StartOfTheGame)->Arg(20)->Arg(5'000)->Iterations(1)->Unit(benchmark::kMillisecond);

// From the request to the first frame that shows the list. The limit is one frame of 33 ms.
void SongsPageOpens(benchmark::State& state) {
  using Wish = ShowSongCollectionEvent::Style;
  const ContentOfManySongs content(state.range(0));
  const MeasuredGame game(content.Options());
  for (auto _ : state) {
    game.Resolve<EventBus>()->Fire(ShowSongCollectionEvent{Wish::WantsShow});
    MeasuredGame::Run(1);
    state.PauseTiming();
    MeasuredGame::Run(60);
    game.Resolve<EventBus>()->Fire(ShowSongCollectionEvent{Wish::WantsHide});
    MeasuredGame::Run(60);
    state.ResumeTiming();
  }
}
BENCHMARK(SongsPageOpens)->Arg(20)->Arg(5'000)->Iterations(10)->Unit(benchmark::kMillisecond);

// The command and the next frame. The limit is one frame of 33 ms.
void SongIsWon(benchmark::State& state) {
  const ContentOfManySongs content(state.range(0));
  const MeasuredGame game(content.Options());
  auto& rules = *game.Resolve<logic::VexorLegacyClient>();
  const auto songs = game.Resolve<logic::CampaignSongsSystem>()->GetUnownedBeatmapsInUserCampaign();
  std::size_t next = 0;
  for (auto _ : state) {
    logic::Cheat(rules, vantor::commands::CheatType::UnlockSong, songs.at(next++)->id, 0);
    MeasuredGame::Run(1);
  }
}
BENCHMARK(SongIsWon)->Arg(20)->Arg(5'000)->Iterations(4)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumaro
