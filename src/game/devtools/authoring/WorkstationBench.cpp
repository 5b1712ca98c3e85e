#include <benchmark/benchmark.h>

#include "game/devtools/authoring/AuthorsGameForTests.h"
#include "game/devtools/authoring/play/ReaperDispatch.h"
#include "game/rhythmgame/notes/GameInteractionController.h"

namespace lumaro {

namespace {

constexpr int kNotes = 2000;

class PlayingSong final : public AuthoringTest {
 public:
  using GameTest::Ask;

  PlayingSong() {
    SetUp();
    Ask<Signal<ReaperLoadTrackEvent>>().Dispatch({"comet"});
    Until([] { return IsPlaying(); });
    Wait(5);
  }
  ~PlayingSong() override {
    TearDown();
    ResetStatics();
  }
  static void Frame() { FrameLoop::Tick(1 / 60.0f); }

 private:
  void TestBody() override {}
};

// Measures a change to a beatmap with 2,000 notes, including the first frame that draws the new notes. The limit is 16
// ms.
void AnEditOfManyNotes(benchmark::State& state) {
  PlayingSong game;
  std::string text = Concat("Many;144:4;", kNotes, ";");
  for (int note = 0; note < kNotes; ++note) {
    const double beat = 12 + note / 8.0;
    text += Concat(24 + note % 3, ":", beat, ":", beat, ":1;");
  }
  text += "0";
  for (auto _ : state) {
    game.Ask<Signal<ReaperBeatmapChangedEvent>>().Dispatch({text});
    game.Frame();
  }
  state.counters["notes"] = game.Ask<GameInteractionController>().InteractionCount();
}
BENCHMARK(AnEditOfManyNotes)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace lumaro
