#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayoutGroup.h"

namespace engine {

static RectTransform& Add(Transform* parent, Vec2 size) {
  auto* rect = SceneObject::Create("box", parent)->AddComponent<RectTransform>();
  rect->SetSizeDelta(size);
  return *rect;
}

// Returns left, top, width and height of each child, from the top left corner.
static std::string Places(const RectTransform& area) {
  std::string places;
  const auto outer = area.WorldCorners();
  for (Transform* child : area.Children()) {
    const auto inner = As<RectTransform>(child)->WorldCorners();
    places += Concat(places.empty() ? "" : " | ", inner[1].x - outer[1].x, " ", outer[1].y - inner[1].y, " ",
                     inner[2].x - inner[1].x, " ", inner[1].y - inner[0].y);
  }
  return places;
}

struct Wish {
  float minimum = -1, preferred = -1, flexible = -1;
  bool ignored = false;
};

TEST(Layout, LinesShareTheirRoom) {
  const struct {
    const char* why;
    float room;
    std::vector<Wish> wishes;
    Vec2 alignment;
    std::string places;
  } cases[] = {
      {"all get what they prefer", 300, {{10, 50}, {10, 100}}, {0, 1}, "10 5 50 90 | 70 5 100 90"},
      {"what is left goes to the alignment", 300, {{10, 50}, {10, 100}}, {1, 1}, "130 5 50 90 | 190 5 100 90"},
      {"between minimum and preferred all give way alike",
       120,
       {{20, 60}, {10, 90}},
       {0, 1},
       "10 5 40 90 | 60 5 50 90"},
      {"never below the minimum", 50, {{40, 60}, {40, 90}}, {0, 1}, "10 5 40 90 | 60 5 40 90"},
      {"flexible ones share the rest",
       300,
       {{0, 50, 1}, {0, 0, 3}, {0, 30}},
       {0, 1},
       "10 5 95 90 | 115 5 135 90 | 260 5 30 90"},
      {"the ignored take no place",
       300,
       {{0, 50}, {0, 20, -1, true}, {0, 70}},
       {0, 1},
       "10 5 50 90 | 140 40 20 20 | 70 5 70 90"}};
  for (auto& c : cases) {
    RectTransform& row = Add(nullptr, {c.room, 100});
    auto* group = row.Owner()->AddComponent<HorizontalLayoutGroup>();
    group->SetBorder({10, 10, 5, 5});
    group->SetSpacing(10);
    group->SetAlignment(c.alignment);
    group->SetExpand(/*width=*/false, /*height=*/true);
    for (const Wish& wish : c.wishes) {
      auto* element = Add(&row, {20, 20}).Owner()->AddComponent<LayoutElement>();
      element->minWidth = wish.minimum;
      element->preferredWidth = wish.preferred;
      element->flexibleWidth = wish.flexible;
      element->ignoreLayout = wish.ignored;
    }
    FrameLoop::Tick(0.02f);
    EXPECT_EQ(Places(row), c.places) << c.why;
  }
}

TEST(Layout, GridsFillLines) {
  RectTransform& area = Add(nullptr, {250, 500});
  auto* grid = area.Owner()->AddComponent<GridLayoutGroup>();
  grid->spacing = {10, 20};
  for (int i = 0; i < 3; ++i) Add(&area, {5, 5});
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Places(area), "0 0 100 100 | 110 0 100 100 | 0 120 100 100");
  grid->columns = 1;
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Places(area), "0 0 100 100 | 0 120 100 100 | 0 240 100 100") << "settings written by animations count, too";
  grid->columns = 0;
  grid->SetAlignment({0.5f, 1});
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Places(area), "20 0 100 100 | 130 0 100 100 | 75 120 100 100") << "a short last row is centred, too";
}

TEST(Layout, ListsGrowWithWhatIsInThem) {
  RectTransform& list = Add(nullptr, {200, 10});
  auto* column = list.Owner()->AddComponent<VerticalLayoutGroup>();
  column->SetControl(/*width=*/true, /*height=*/false);
  column->SetExpand(/*width=*/true, /*height=*/false);
  list.Owner()->AddComponent<ContentSizeFitter>()->verticalFit = FitMode::PreferredSize;
  Add(&list, {5, 40});
  RectTransform& picture = Add(&list, {5, 5});
  auto* aspect = picture.Owner()->AddComponent<AspectRatioFitter>();
  aspect->mode = AspectMode::WidthControlsHeight;
  aspect->aspectRatio = 2;
  FrameLoop::Tick(0.02f);
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(Places(list), "0 0 200 40 | 0 40 200 100");
  EXPECT_EQ(list.Rect().height, 140);

  picture.Owner()->SetActive(false);
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(list.Rect().height, 40);
  Add(&list, {5, 60});
  Layout::RebuildNow(list);
  EXPECT_EQ(list.Rect().height, 100) << "at once when asked";
}

// A widget that requests another size after each change must not block the frame.
class Restless final : public Component {
 public:
  void OnRectChanged() override {
    Layout::RebuildNow(*As<RectTransform>(Placement()));
    ++calls;
  }
  int calls = 0;
  using Authored = Fields<Component>;
};

TEST(Layout, ARebuildWithinARebuildWaits) {
  RectTransform& list = Add(nullptr, {200, 10});
  list.Owner()->AddComponent<VerticalLayoutGroup>()->SetExpand(/*width=*/true, /*height=*/true);
  RectTransform& child = Add(&list, {5, 40});
  child.Owner()->AddComponent<VerticalLayoutGroup>();
  auto* restless = child.Owner()->AddComponent<Restless>();
  FrameLoop::Tick(0.02f);
  EXPECT_EQ(child.Rect().width, 200);
  EXPECT_LT(restless->calls, 20);
}

}  // namespace engine
