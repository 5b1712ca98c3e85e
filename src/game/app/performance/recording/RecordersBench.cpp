#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/app/Application.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Camera.h"
#include "game/app/performance/recording/Runner.h"
#include "game/app/performance/recording/SamplingRecorders.h"

namespace lumaro {

// Runs all recorders in one event for 1000 frames. The limit is 5 ms. No memory may be allocated while the lists have
// capacity.
static void ThousandFramesOfAllRecorders(benchmark::State& state) {
  Application::Start({});
  auto* camera = SceneObject::Create("camera")->AddComponent<Camera>();
  FrameLoop::Tick(0.01f);
  const Ref<Runner> runner = New<Runner>();
  runner->Add(std::make_shared<FrameRateRecorder>(), {});
  runner->Add(std::make_shared<MemoryRecorder>(), {});
  runner->Add(std::make_shared<BatteryLevelRecorder>(/*recordInterval=*/5), {});
  runner->Add(std::make_shared<CameraRecorder>(camera), {});
  runner->Add(std::make_shared<CpuRecorder>(), {});
  std::int64_t allocated = 0;
  constexpr int kFrames = 1000;
  for (auto _ : state) {
    state.PauseTiming();
    runner->WriteAsync();  // clears the lists
    FrameLoop::Tick(0.01f);
    runner->StartEvent("song");
    const std::int64_t before = allocations;
    state.ResumeTiming();
    for (int frame = 0; frame < kFrames; ++frame) runner->Update();
    allocated += allocations - before;
  }
  state.counters["allocations"] = static_cast<double>(allocated);
  FrameLoop::Quit();
}
BENCHMARK(ThousandFramesOfAllRecorders)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
