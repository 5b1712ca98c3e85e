#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "engine/app/FrameLoop.h"
#include "engine/app/Screen.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/look/SongLook.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

// As full as a song gets: 230 things on the track and around it.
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
    for (int i = 0; Renderer::Visible().size() < 230; ++i) {
      float progress = 0.03f + 0.8f * std::fmod(static_cast<float>(i) * 0.0415f, 1.0f);
      const char* body = i % 3 == 0 ? "NoteHold" : i % 3 == 1 ? "NoteFlick" : "NoteTap";
      look->AddNote(body, i % 3, progress);
      if (i % 3 == 1) look->AddNote("NoteArrow", i % 3, progress);
      look->AddSprite("TileShadow", static_cast<float>(i % 3), progress, {1.1f, 1.2f}, 3040);
    }
  }
  ~DenseSong() {
    look = nullptr;
    FrameLoop::Quit();
  }
};

// Without a display nothing is drawn; all that comes before it is.
void ListAndSort230Draws(benchmark::State& state) {
  DenseSong song;
  for (auto _ : state) song.camera->Render();
}
BENCHMARK(ListAndSort230Draws)->Unit(benchmark::kMicrosecond);

void SongFrame1080x2340(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  auto display = Display::Open("Bench", 1080, 2340);
  Screen::Tell(*display);
  DenseSong song;
  FrameLoop::Tick(0);  // compiles shaders and sends meshes and pictures
  for (auto _ : state) {
    FrameLoop::Tick(1 / 60.0f);
    glFinish();
  }
}
BENCHMARK(SongFrame1080x2340)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace

}  // namespace lumaro
