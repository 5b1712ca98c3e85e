#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/input/Fingers.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WholeSongForTests.h"

namespace lumaro {

// Adds notes of all six kinds, four per second.
static void WriteDenseSong(WholeSongForTests& song) {
  auto& notes = song.Notes();
  for (int bar = 1; bar <= 30; ++bar) {
    float beat = 8.f * static_cast<float>(bar);
    notes.AddTap(1, beat)
        .AddTap(3, beat)
        .AddHold(2, beat + 0.5f, beat + 1.5f)
        .AddFlick(1, beat + 2, FlickDirection::Left)
        .AddTap(3, beat + 2.5f)
        .AddHoldFlick(3, beat + 3, beat + 4, FlickDirection::Up)
        .AddTap(1, beat + 3.5f)
        .AddSwitchHold({{1, beat + 4.5f}, {2, beat + 5}, {3, beat + 5.5f}})
        .AddSwitchHoldSwipe({{3, beat + 6}, {2, beat + 6.5f}}, FlickDirection::Up)
        .AddTap(1, beat + 7)
        .AddTap(2, beat + 7.25f)
        .AddTap(3, beat + 7.5f);
  }
}

// Measures a frame without drawing: music, clocks, touches, notes, judgement and their listeners. In a "steady" frame,
// there is no beat, no finger goes down or up, and no note appears or disappears.
static void AFrameOfADenseSong(benchmark::State& state) {
  WholeSongForTests song;
  WriteDenseSong(song);
  song.StartSong();
  song.finger->PlaySong({.scatter = 0.1});
  // The device for tests would log the vibrations.
  song.container.Resolve<DeviceSettings>()->HapticFeedback.SetValue(false);
  song.PlayUntil(12);  // by then, all lists have their final size
  Fingers::TakeReports();
  auto& visible = song.container.Resolve<VisibleInteractions>()->All();
  auto& clock = *song.container.Resolve<BeatmapPlayer>();
  std::int64_t most = 0;
  std::size_t notesSeen = 0, steadyFrames = 0;
  std::array<int, 4> last{};
  bool steadyBefore = false;
  for (auto _ : state) {
    if (song.controller->CurrentState() == GameController::StateType::Results) {
      state.PauseTiming();
      song.PlayAgain();
      state.ResumeTiming();
    }
    std::int64_t before = allocations;
    FrameLoop::Tick(WholeSongForTests::kFrame);
    std::int64_t asked = allocations - before;
    int fingers = 0;
    // the UI also reads these reports
    for (const Fingers::Report& report : Fingers::TakeReports()) fingers += report.began || !report.down;
    std::array now{
        fingers, static_cast<int>(visible.size()), clock.BeatIndex, static_cast<int>(song.controller->CurrentState())};
    bool steady = std::exchange(last, now) == now && fingers == 0 && song.story->Told().empty();
    if (steady && steadyBefore) {
      most = std::max(most, asked);
      ++steadyFrames;
    }
    steadyBefore = steady;
    notesSeen = std::max(notesSeen, visible.size());
  }
  state.counters["allocations_steady"] = static_cast<double>(most);
  state.counters["notes_at_once"] = static_cast<double>(notesSeen);
  state.counters["steady_share"] =
      benchmark::Counter(static_cast<double>(steadyFrames), benchmark::Counter::kAvgIterations);
}
BENCHMARK(AFrameOfADenseSong)->Unit(benchmark::kMicrosecond)->Iterations(7000);

}  // namespace lumaro
