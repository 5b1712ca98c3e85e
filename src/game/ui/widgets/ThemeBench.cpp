#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "game/app/GameObjectUtils.h"
#include "game/ui/Widgets.h"
#include "game/ui/testing/WidgetStages.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/SongRow.h"

namespace lumaro {

// Measures a frame of a full screen in which nothing changes. It has twelve songs, currencies and tabs. This time
// decides how much battery a menu uses.
static void RestingScreen(benchmark::State& state) {
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
  canvas->AddComponent<CanvasScaler>();
  UseWidgets();
  Transform* column = FindInChildren(*Widgets::Add("ListPage", canvas->Transform()), "Page")->Transform();
  Widgets::Add("CoinChip", column, "12,480");
  for (int i = 0; i < 12; ++i)
    Widgets::Add("SongRow", column, "Lanterns for Ibbet")->GetComponent<Face>()->SetDetail("Wenna Orrel");
  Transform* tabs = Widgets::Add("Tabs", column->Parent())->Transform();
  for (int i = 0; i < 5; ++i) Widgets::Add("Tab", tabs, "Songs", Sign::Songs);
  for (int i = 0; i < 60; ++i) FrameLoop::Tick(0.016f);
  DrawList drawn;
  for (auto _ : state) {
    FrameLoop::Tick(0.016f);
    drawn.Begin(nullptr);
    DrawList::Collecting().Dispatch(drawn);
  }
  state.counters["draw calls"] = static_cast<double>(drawn.Size());
  DestroyImmediate(canvas);
  FrameLoop::Tick(0.016f);
}
BENCHMARK(RestingScreen)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
