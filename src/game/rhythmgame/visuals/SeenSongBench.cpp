// Measures one frame of a song with many notes and all its graphics, up to the work of the graphics chip.
#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/rhythmgame/visuals/testing/SeenSong.h"

namespace lumaro {

// A song of two minutes with a note on every half beat. It contains notes of all kinds and is played automatically.
static void SeenSongFrame(benchmark::State& state) {
  Logger::Init({});
  Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
  Ref<SeenSong> song = New<SeenSong>(PapersNamed("lagoon"));
  for (float beat = 8; beat < 240; beat += 8) {
    for (float i = 0; i < 4; i += 0.5f)
      song->Notes().AddFlick(static_cast<int>(beat + 2 * i) % 3 + 1, beat + i,
                             static_cast<int>(2 * i) % 4 == 3 ? FlickDirection::Up : FlickDirection());
    song->Notes().AddHold(1, beat + 4, beat + 5.5f);
    song->Notes().AddHoldFlick(3, beat + 4, beat + 5.5f, FlickDirection::Up);
    song->Notes().AddSwitchHold({{1, beat + 6}, {2, beat + 6.5f}, {1, beat + 7}, {1, beat + 7.5f}});
    song->Notes().AddSwitchHoldSwipe({{3, beat + 6}, {2, beat + 7}, {2, beat + 7.5f}}, FlickDirection::Up);
  }
  song->hasSurroundings = true;
  TaskHandle start = StartAsync(song->Start());
  while (!song->ready) FrameLoop::Tick(1 / 60.0f);
  song->ShowStreak(3);  // enables all effects
  auto playFrame = [&] {
    if (song->songTime > 119) {
      song->songTime = 0;
      for (auto& note : song->notes->Interactions()) note->Reset();
    }
    song->PlayFrame(1 / 60.0);
    FrameLoop::Tick(1 / 60.0f);
  };
  for (int frame = 0; frame < 130 * 60; ++frame) playFrame();  // warm-up, so that all lists have their final size
  const std::int64_t before = allocations;
  for (auto _ : state) playFrame();
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  state.counters["notes"] = song->notes->InteractionCount();
}
BENCHMARK(SeenSongFrame)->Unit(benchmark::kMicrosecond);

}  // namespace lumaro
