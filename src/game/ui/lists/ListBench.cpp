/*
 * Builds a list of numbered rows under a canvas, lets it settle, and then times frames in which
 * the content moves by a fixed step. The direction turns at both ends, so the list keeps moving
 * for as many iterations as the benchmark asks for. Each timed iteration covers the move, the
 * frame tick and the collection of the draw list.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/FrameLoop.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectMask.h"
#include "game/ui/lists/BaseListFiller.h"
#include "game/ui/lists/BaseListItem.h"
#include "game/ui/lists/FlowListScroll.h"

namespace lumaro {

namespace {

class NumberRow final : public BaseListItem<int> {
 public:
  void Refresh() override {
    GetComponentInChildren<Label>(/*includeInactive=*/true)->SetText(Concat("Row ", Config()));
  }
  using Authored = Fields<BaseListItem<int>>;
};

class Numbers final : public BaseListFiller<NumberRow> {
 public:
  int count = 0;
  void Use(NumberRow& row) { prefab = &row; }
  int GetItemCount() override { return count; }
  // The first row gets 1, so it reads "Row 1".
  void FillItem(int index, NumberRow* row) override { row->SetConfig(index + 1); }
  using Authored = Fields<BaseListFiller<NumberRow>>;
};

SceneObject* Rectangle(Transform* parent, Vec2 size) {
  SceneObject* object = SceneObject::Create("rect", parent);
  object->AddComponent<RectTransform>()->SetSizeDelta(size);
  return object;
}

}  // namespace

// Measures one frame while a list scrolls on a phone's screen. Ten thousand rows must take as long as a hundred.
static void ScrollThroughRows(benchmark::State& state) {
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
  SceneObject* view = Rectangle(canvas->Transform(), {1000, 1900});
  view->AddComponent<RectMask>();
  Transform* content = Rectangle(view->Transform(), {1000, 1900})->Transform();
  SceneObject* row = Rectangle(view->Transform(), {1000, 176});
  for (int i = 0; i < 3; ++i) SceneObject::Create("text", row->Transform())->AddComponent<Label>();
  // The view stays inactive until filler, template, row count and content are set, because the
  // list needs them all when it starts.
  view->SetActive(false);
  auto* filler = view->AddComponent<Numbers>();
  filler->Use(*row->AddComponent<NumberRow>());
  filler->count = static_cast<int>(state.range(0));
  auto* list = view->AddComponent<FlowListScroll>();
  list->content = As<RectTransform>(content);
  view->SetActive(true);
  // These frames are outside the timed loop, so the creation of the first rows does not distort
  // the result.
  for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.016f);
  DrawList drawn;
  float direction = 1;
  for (auto _ : state) {
    // A hundred rows of 176 are 17600 high. With a window of 1900, one pass takes about 393 steps
    // of 40 before it turns.
    if (list->IsAtEnd()) direction = -1;
    if (list->IsAtStart()) direction = 1;
    list->content->SetAnchoredPosition(list->content->AnchoredPosition() + Vec2{0, direction * 40});  // a fast swipe
    FrameLoop::Tick(0.016f);
    drawn.Begin(nullptr);
    DrawList::Collecting().Dispatch(drawn);
  }
  state.counters["rows made"] = list->GetVisibleListItemCount();
  DestroyImmediate(canvas);
  FrameLoop::Tick(0.016f);
}
BENCHMARK(ScrollThroughRows)->Arg(100)->Arg(10000)->Unit(benchmark::kMillisecond);

}  // namespace lumaro
