#include <benchmark/benchmark.h>

#include "engine/app/FrameTurns.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

namespace engine {

// The limit for one frame with a thousand tweens is 0.2 ms.
static void ThousandRunningTweens(benchmark::State& state) {
  std::vector<SceneObject*> objects;
  for (int i = 0; i < 1000; ++i) {
    objects.push_back(SceneObject::Create("Lamp"));
    LocalMoveTo(*objects.back()->Transform(), {100, 100, 0}, 1).Loops(-1, LoopType::Yoyo);
  }
  FrameLoop::Tick(0.01f);
  for (auto _ : state) FrameTurns::At(Turn::Tweens).Dispatch();
  for (SceneObject* each : objects) Destroy(each);
  FrameLoop::Tick(0.01f);
}
BENCHMARK(ThousandRunningTweens)->Unit(benchmark::kMillisecond);

}  // namespace engine
