#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/EngineComponents.h"
#include "engine/app/FrameTurns.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"

namespace lumaro {

// Measures one frame with a hundred widgets. Each has an endless animation that moves, fades or scales ten objects. The
// goal is less than 0.2 ms.
static void ThousandActionsInAnimations(benchmark::State& state) {
  RegisterEngineComponents();
  MotionFeature::RegisterTypes();
  std::string steps, children;
  for (int i = 0; i < 10; ++i) {
    const char* const actions[] = {
        R"({"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [0, 60, 0]}})",
        R"({"type": "UIAnimFadeAction"})", R"({"type": "UIAnimScaleAction"})"};
    steps +=
        Concat(i ? "," : "", R"({"Flow": "Join", "Target": "@Part)", i, R"(", "actions": [)", actions[i % 3], "]}");
    children +=
        Concat(i ? "," : "", R"({"name": "Part)", i, R"(", "rect": {}, "components": [{"type": "CanvasGroup"}]})");
  }
  std::vector<TemplateProblem> problems;
  const SceneObject* widget = ObjectTemplate::Read(
      Concat(
          R"({"components": [{"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopCount": -1,
    "LoopType": "Yoyo"}}, "Steps": [)",
          steps, R"(]}}], "children": [)", children, "]}"),
      "bench", problems);
  if (!widget || !problems.empty()) return state.SkipWithError("the template is wrong");
  std::vector<SceneObject*> widgets;
  for (int i = 0; i < 100; ++i) widgets.push_back(Instantiate(*widget));
  for (int i = 0; i < 10; ++i) FrameLoop::Tick(0.01f);
  const std::int64_t before = allocations;
  for (auto _ : state) FrameTurns::At(Turn::Tweens).Dispatch();
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
  for (SceneObject* each : widgets) Destroy(each);
  FrameLoop::Tick(0.01f);
}
BENCHMARK(ThousandActionsInAnimations)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
