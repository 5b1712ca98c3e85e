#include <benchmark/benchmark.h>

#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WholeSongForTests.h"

static std::size_t allocations = 0;

void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace lumaro {

// All six kinds of notes, four to each second.
static void WriteDenseSong(WholeSongForTests& song) {
  auto& notes = song.Notes();
  for (int bar = 1; bar <= 30; ++bar) {
    float beat = 8.f * static_cast<float>(bar);
    notes.AddTap(1, beat).AddTap(3, beat).AddHold(2, beat + 0.5f, beat + 1.5f).AddFlick(1, beat + 2, FlickDirection::Left).AddTap(3, beat + 2.5f)
        .AddHoldFlick(3, beat + 3, beat + 4, FlickDirection::Up).AddTap(1, beat + 3.5f).AddSwitchHold({{1, beat + 4.5f}, {2, beat + 5}, {3, beat + 5.5f}})
        .AddSwitchHoldSwipe({{3, beat + 6}, {2, beat + 6.5f}}, FlickDirection::Up).AddTap(1, beat + 7).AddTap(2, beat + 7.25f).AddTap(3, beat + 7.5f);
  }
}

// The whole frame but its drawing: music, clocks, touches, notes, judgement and whoever hears of it.
// A steady frame is one in which no note comes, goes or is judged.
static void AFrameOfADenseSong(benchmark::State& state) {
  WholeSongForTests song;
  WriteDenseSong(song);
  song.StartSong();
  song.finger->PlaySong({.scatter = 0.1});
  auto& visible = song.container.Resolve<VisibleInteractions>()->All();
  std::size_t most = 0, steadyFrames = 0, notesSeen = 0;
  for (auto _ : state) {
    if (song.controller->CurrentState() != GameController::StateType::Playing) {
      state.PauseTiming();
      song.PlayAgain();
      state.ResumeTiming();
    }
    std::size_t before = allocations, visibleBefore = visible.size();
    FrameLoop::Tick(WholeSongForTests::kFrame);
    bool steady = song.story->Told().empty() && visible.size() == visibleBefore;
    if (steady) most = std::max(most, allocations - before);
    steadyFrames += steady;
    notesSeen = std::max(notesSeen, visible.size());
  }
  state.counters["allocations_steady"] = static_cast<double>(most);
  state.counters["notes_at_once"] = static_cast<double>(notesSeen);
  state.counters["steady"] = benchmark::Counter(static_cast<double>(steadyFrames), benchmark::Counter::kAvgIterations);
}
BENCHMARK(AFrameOfADenseSong)->Unit(benchmark::kMicrosecond)->Iterations(7000);

}  // namespace lumaro
