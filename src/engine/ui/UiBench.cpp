#include <benchmark/benchmark.h>

#include "core/testing/CountAllocations.h"
#include "engine/app/FrameTurns.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayoutGroup.h"

namespace engine {

// Measures a score that changes in every frame of a song. It must allocate no memory.
static void CounterThatChangesEveryFrame(benchmark::State& state) {
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
  auto* label = SceneObject::Create("score", canvas->Transform())->AddComponent<Label>();
  label->SetLines({.evenDigits = true});
  DrawList list;
  int score = 100000;
  auto frame = [&] {
    char16_t digits[6];
    for (int i = 5, rest = score++ % 900000 + 100000; i >= 0; --i, rest /= 10)
      digits[i] = static_cast<char16_t>(u'0' + rest % 10);
    label->SetCharacters(digits);
    FrameTurns::At(Turn::Layout).Dispatch();
    list.Begin(nullptr);
    DrawList::Collecting().Dispatch(list);
  };
  for (int i = 0; i < 100; ++i) frame();
  const std::int64_t before = allocations;
  for (auto _ : state) frame();
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
  DestroyImmediate(canvas);
}
BENCHMARK(CounterThatChangesEveryFrame)->Unit(benchmark::kMicrosecond);

// Measures a complete new layout of a screen: 60 rows with a picture, two texts and a number. The limit is 1 ms.
static void ScreenOf300Elements(benchmark::State& state) {
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
  auto* column = SceneObject::Create("screen", canvas->Transform())->AddComponent<VerticalLayoutGroup>();
  column->SetExpand(/*width=*/true, /*height=*/false);
  auto& area = *As<RectTransform>(column->Placement());
  for (int i = 0; i < 60; ++i) {
    auto* row = SceneObject::Create("row", &area)->AddComponent<HorizontalLayoutGroup>();
    row->SetSpacing(24);
    auto* picture = SceneObject::Create("picture", row->Placement())->AddComponent<LayoutElement>();
    picture->preferredWidth = picture->preferredHeight = 136;
    for (const char* text : {"Lanterns for Ibbet", "Wenna Orrel", "812,440"})
      SceneObject::Create("text", row->Placement())->AddComponent<Label>()->SetText(text);
  }
  FrameLoop::Tick(0.02f);
  float width = 900;
  for (auto _ : state) {
    area.SetSizeDelta({width = 1800 - width + 1, 1900});
    Layout::RebuildNow(area);
  }
  DestroyImmediate(canvas);
}
BENCHMARK(ScreenOf300Elements)->Unit(benchmark::kMillisecond);

}  // namespace engine
