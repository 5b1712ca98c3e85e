// Measures one frame of a song with many notes, without drawing them.
#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "game/rhythmgame/notes/SongForTests.h"

namespace lumaro {

namespace {

// A song of two minutes with a note on every half beat. It contains all six kinds, and two fingers play them.
class DenseSong : public SongForTests {
 public:
  DenseSong() {
    const FlickDirection up = FlickDirection::Up;
    for (float beat = 8; beat < 240; beat += 8) {
      for (float i = 0; i < 4; i += 0.5f)
        Notes().AddFlick(
            static_cast<int>(beat + 2 * i) % 3 + 1, beat + i, static_cast<int>(2 * i) % 4 == 3 ? up : FlickDirection());
      Notes().AddHold(1, beat + 4, beat + 5.5f);
      Notes().AddHoldFlick(3, beat + 4, beat + 5.5f, up);
      Notes().AddSwitchHold({{1, beat + 6}, {2, beat + 6.5f}, {3, beat + 7.5f}});
      Notes().AddSwitchHoldSwipe({{3, beat + 6}, {2, beat + 6.5f}, {1, beat + 7.5f}}, up);
    }
    Start();
    judge->deaf = true;
  }
  void PlayFrame() {
    songTime += 1 / 60.0;
    if (songTime > 120) Rewind();
    for (Interaction* note : judge->visible)
      if (note->Info().StartExecuteTime <= songTime && !note->IsBeingHandled()) Touch(*note);
      else if (note->IsBeingHandled() && !note->LogicComplete())
        Drag(*note, note->HasFlick() && songTime >= note->Info().EndExecuteTime ? Vec2{0, 50} : Vec2());
    Tick();
  }

 private:
  void Rewind() {
    songTime = 0;
    for (auto& note : notes->Interactions()) note->Reset();
  }
};

void DenseSongFrame(benchmark::State& state) {
  Logger::Init({});
  DenseSong song;
  while (song.songTime < 119) song.PlayFrame();  // warm-up, so that all lists have their final size
  std::int64_t before = allocations;
  for (auto _ : state) song.PlayFrame();
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  state.counters["notes"] = song.notes->InteractionCount();
}
BENCHMARK(DenseSongFrame)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace lumaro
