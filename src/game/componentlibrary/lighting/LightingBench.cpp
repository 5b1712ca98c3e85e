/*
 * Measures how long a frame of the test scene takes with its effects switched on, and how many
 * allocations it makes on average.
 */
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/EngineComponents.h"
#include "engine/loop/FrameLoop.h"
#include "game/componentlibrary/lighting/LightingSceneForTests.h"

namespace lumaro {

// Draws fog, shadows, shafts, colour grading and a second camera. This must not allocate any memory.
static void FrameWithAllEffects(benchmark::State& state) {
  // A zero for `replace` keeps a video driver that the environment already names.
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const auto display = Display::Open("Bench", 540, 960);
  Screen::Tell(*display);
  RegisterEngineComponents();
  auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  // This must be set before the shafts start, because they look for the main camera then.
  camera->isMain = true;
  const Ref<LightingScene> scene = New<LightingScene>(*camera);
  scene->SetFog(ubershader::FogSettings::FogType::ExpHeight);
  scene->uberShadows->SetEnabled(true);
  scene->shafts->Owner()->SetActive(true);
  scene->rays->SetEnabled(true);
  scene->uberGrading = SceneObject::Create("Grading")->AddComponent<ubershader::ShaderColorCorrection>();
  scene->uberGrading->lutTexture = scene->GreyStrip();
  scene->uberGrading->SetupKeywords();
  // These frames let first-time work and its allocations happen before the count starts.
  for (int i = 0; i < 10; ++i) FrameLoop::Tick(0.1f);
  const std::int64_t before = allocations;
  for (auto _ : state) {
    FrameLoop::Tick(1 / 60.0f);
    // Waits for the graphics processor; otherwise the time could end before the drawing does.
    glFinish();
  }
  // The average divides by the iterations: 200 allocations in 100 frames would show as 2.
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  FrameLoop::Quit();
}
BENCHMARK(FrameWithAllEffects)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace lumaro
