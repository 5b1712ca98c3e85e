#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "core/testing/CountAllocations.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/DrawStatistics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "game/rhythmgame/surroundings/testing/SongLook.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

// Calls "frame" once for each measurement.
template <class Frame>
void Measure(benchmark::State& state, Frame frame) {
  frame();
  frame();
  const std::int64_t before = allocations;
  const DrawStatistics sent = DrawStatistics::Current();
  for (auto _ : state) frame();
  auto count = [&](const char* name, std::size_t value) {
    state.counters[name] = benchmark::Counter(static_cast<double>(value), benchmark::Counter::kAvgIterations);
  };
  count("allocations", allocations - before);
  count("draws", DrawStatistics::Current().draws - sent.draws);
  count("sent bytes", DrawStatistics::Current().sentBytes - sent.sentBytes);
}

// A song with as many objects as possible: 230 on and around the track.
struct DenseSong {
  DrovikRoot root;
  DiContainer services;
  Ref<Camera> camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  std::unique_ptr<SongLook> look;

  DenseSong() {
    services.Bind<config::GameConfig>().FromInstance(New<config::GameConfig>(root));
    services.Bind<TrackGeneratorFactory>();
    services.Initialize();
    look = std::make_unique<SongLook>(camera, services, LightBox::FromSeed(3, PapersNamed("lagoon")));
    look->ShowStreak(4);
    look->AddTrack();
    look->AddEqualiser(4);
    look->AddHit(0);
    const char* bodies[] = {"NoteTap", "NoteHold", "NoteFlick", "NoteTap"};
    for (int i = 0; i < 20; ++i) {
      const float progress = 0.04f + 0.04f * static_cast<float>(i);
      const int lane = i % 3;
      look->AddNote(bodies[i % 4], lane, progress);
      if (i % 4 == 2) look->AddNote("NoteArrow", lane, progress);
      else look->AddSprite("Star", static_cast<float>(lane), progress, {0.5f, 0.5f}, 3055);
      look->AddSprite("TileShadow", static_cast<float>(lane), progress, {1.1f, 1.2f}, 3040);
    }
    look->AddRibbon(0, 2, 0.3f, 3);
    look->AddRibbon(2, 0, 0.5f, 3);
    // Adds sparks, and small objects instead of the score and the box.
    for (int i = 0; Renderer::Visible().size() < 230; ++i)
      look->AddSprite(
          "PaperFlake", static_cast<float>(i % 9) * 0.25f, 0.1f + 0.008f * static_cast<float>(i), {0.2f, 0.2f}, 3061);
  }
  ~DenseSong() {
    look = nullptr;
    FrameLoop::Quit();
  }
};

// There is no display, so this only measures the steps before the actual drawing.
void ListAndSort230Draws(benchmark::State& state) {
  DenseSong song;
  Measure(state, [&] { song.camera->Render(); });
}
BENCHMARK(ListAndSort230Draws)->Unit(benchmark::kMicrosecond);

void SongFrame1080x2340(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  auto display = Display::Open("Bench", 1080, 2340);
  Screen::Tell(*display);
  DenseSong song;
  // warm-up: compiles shaders and uploads meshes and textures
  for (int i = 0; i < 10; ++i) FrameLoop::Tick(0.1f);
  Measure(state, [] {
    FrameLoop::Tick(1 / 60.0f);
    glFinish();
  });
}
BENCHMARK(SongFrame1080x2340)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace

}  // namespace lumaro
