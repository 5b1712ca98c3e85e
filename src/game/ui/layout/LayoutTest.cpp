#include <gtest/gtest.h>
#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GridLayoutGroup.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/widgets/ChildRearranger.h"
#include "game/componentlibrary/widgets/ResponsiveToKeyboard.h"
#include "game/ui/UiFeature.h"
#include "game/ui/layout/KeyboardLayout.h"
#include "game/ui/layout/ScreenPlacement.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

class Layouts : public testing::Test {
 protected:
  void Show(std::string_view children) {
    UiFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    page = &ShowWidgets(*stage, Concat(R"({"name": "Room", "rect": {}, "children": [)", children, "]}"));
    Frames(2);
  }
  static void Frames(int count) {
    for (; count > 0; --count) FrameLoop::Tick(0.1f);
  }
  RectTransform& Part(const char* name) { return *PartOf<RectTransform>(*page, name); }
  Ref<Stage> stage = New<Stage>();
  SceneObject* page = nullptr;
};

TEST_F(Layouts, AnItemMovesAndTheOthersMakeRoom) {
  Show(
      R"({"name": "Items", "rect": {"sizeDelta": [100, 400]}, "components": [{"type": "GridLayoutGroup", "fields": {"columns": 1}},
      {"type": "ChildRearranger", "fields": {"prefabIsFirstItem": true}}], "children": [{"name": "-", "rect": {}, "active": false},
      {"name": "a", "rect": {}}, {"name": "b", "rect": {}}, {"name": "c", "rect": {}}, {"name": "d", "rect": {}}]})");
  auto* items = PartOf<ChildRearranger>(*page, "Items");
  auto order = [&] {
    std::string names;
    for (Transform* item : items->Placement()->Children()) names += item->Name();
    return names;
  };
  const float first = Part("a").LocalPosition().y;
  items->StartCoroutine(items->MoveChildAtIndexCoroutine(0, 2, /*moveTime=*/1));
  Frames(5);
  EXPECT_GT(Part("a").LocalPosition().y, first - 200) << "on its way";
  EXPECT_NEAR(Part("b").LocalPosition().y - (first - 100), (first - Part("a").LocalPosition().y) / 2, 0.01f);
  Frames(7);
  EXPECT_EQ(order(), "-bcad");
  EXPECT_FLOAT_EQ(Part("a").LocalPosition().y, first - 200);
  EXPECT_TRUE(items->GetComponent<GridLayoutGroup>()->Enabled());
  items->StartCoroutine(items->MoveChildAtIndexCoroutine(2, 0, /*moveTime=*/1));
  Frames(5);
  EXPECT_EQ(order(), "-bcad") << "until the item has arrived";
  Frames(7);
  EXPECT_EQ(order(), "-abcd");
  items->StartCoroutine(items->MoveChildAtIndexCoroutine(1, 1, /*moveTime=*/1));
  EXPECT_FALSE(items->GetComponent<GridLayoutGroup>()->Enabled());
  Frames(2);
  EXPECT_TRUE(items->GetComponent<GridLayoutGroup>()->Enabled()) << "after a move to the same place, too";
  items->MoveChildAtIndex(3, 0);
  items->MoveChildAtIndex(0, 4);
  EXPECT_EQ(order(), "-dabc");
}

TEST_F(Layouts, CellsFillTheWidthOfTheirGrid) {
  Show(R"({"name": "Grid", "rect": {}, "components": [{"type": "LayoutGridCellStretch", "fields": {"minWidth": 200}},
      {"type": "GridLayoutGroup", "fields": {"cellSize": [100, 50], "spacing": [10, 0], "padding": {"left": 10, "right": 10}}}]})");
  auto* grid = PartOf<GridLayoutGroup>(*page, "Grid");
  const struct {
    float width;
    int columns;
    float cell;
  } cases[] = {{1000, 3, 320}, {500, 2, 235}, {15, 2, 235}, {120, 1, 100}};
  for (auto& c : cases) {
    Part("Grid").SetSizeDelta({c.width, 100});
    EXPECT_EQ(grid->columns, c.columns) << c.width;
    EXPECT_FLOAT_EQ(grid->cellSize.y, c.cell / 2) << c.width;
  }
}

TEST_F(Layouts, FollowersGoWhereTheirTargetsGo) {
  Show(R"({"name": "Targets", "rect": {}, "children": [{"rect": {}, "active": false}, {"name": "Target", "rect": {}}]},
      {"name": "Layer", "rect": {"anchoredPosition": [7, 7, 0]}, "components": [{"type": "FixedLayout", "fields": {"targetsParent": "@Room/Targets"}}],
       "children": [{"name": "Over", "rect": {}}, {"name": "Spare", "rect": {}}]},
      {"name": "Wide", "rect": {"sizeDelta": [5, 5]}, "components": [{"type": "MatchRectTransformElement", "fields": {
        "source": "@Room/Targets/Target", "toMatch": "@Room/Wide", "onChanged": true, "matchHeight": false}}]})");
  Part("Target").SetAnchoredPosition({200, 30});
  Part("Target").SetSizeDelta({64, 48});
  Frames(1);
  for (const char* name : {"Over", "Wide"})
    EXPECT_NEAR((Part(name).Position() - Part("Target").Position()).Length(), 0, 0.01f) << name;
  EXPECT_EQ(Part("Over").SizeDelta(), (Vec2{64, 48}));
  EXPECT_EQ(Part("Wide").SizeDelta(), (Vec2{64, 5}));
  EXPECT_EQ(Part("Spare").AnchoredPosition(), Vec2{});
}

TEST_F(Layouts, WhatLeavesItsMaskSleepsAndTakesItsHeadingAlong) {
  Show(R"({"name": "Mask", "rect": {"sizeDelta": [100, 100]}}, {"name": "Glow"}, {"name": "Heading"},
      {"name": "Card", "rect": {"sizeDelta": [100, 100]}, "components": [
        {"type": "VisibilityEnabler", "fields": {"maskRect": "@Room/Mask", "objectsToEnable": ["@Room/Glow"]}},
        {"type": "ParentHider", "fields": {"ToMonitor": ["@Room/Glow"], "ToToggle": ["@Room/Heading"]}}]})");
  for (float x : {99.0f, 101.0f, -50.0f}) {
    Part("Card").SetAnchoredPosition({x, 0});
    Frames(2);
    EXPECT_EQ(FindInChildren(*page, "Heading")->ActiveSelf(), x < 100) << x;
  }
}

TEST_F(Layouts, TheScreensShapeChoosesThePlace) {
  Show(R"({"name": "Card", "rect": {}, "components": [{"type": "OrientationLayout", "fields": {
      "portrait": {"saved": true, "sizeDelta": [1, 2]}, "landscape": {"saved": true, "sizeDelta": [2, 1]}}}]})");
  EXPECT_EQ(Part("Card").SizeDelta(), (Screen::Width() < Screen::Height() ? Vec2{1, 2} : Vec2{2, 1}));
}

TEST_F(Layouts, ARectangleKnowsHowFarItIsFromTheScreensEdges) {
  Show(R"({"name": "Card", "rect": {"sizeDelta": [200, 100], "anchoredPosition": [40, 10, 0]}})");
  const auto& canvas = *stage->Canvas()->GetComponent<RectTransform>();
  const Ref<Camera> camera = CanvasOf(canvas)->PointerCamera();
  const UIOffsets offsets = GetOffsetsToScreen(Part("Card"), canvas, camera);
  EXPECT_NEAR(offsets.Left - offsets.Right, 80, 0.1f);
  EXPECT_NEAR(offsets.Top + offsets.Bottom, canvas.Rect().height - 100, 0.1f);
  EXPECT_TRUE(VisibilityUtils::IsFullyVisibleFrom(Part("Card"), camera));
  Part("Card").SetAnchoredPosition({canvas.Rect().width / 2, 0});
  EXPECT_EQ(VisibilityUtils::CountCornersVisibleFrom(Part("Card"), camera), 2);
}

static void CoverWithKeyboard(float shareOfScreen) {
  static_cast<ScriptedSoftKeyboard&>(*PlatformServices::Current().softKeyboard).coveredHeight =
      TruncToInt(Screen::Whole().height * shareOfScreen);
}

TEST_F(Layouts, ASpacerFollowsTheKeyboardForAMomentAfterTheFocusHasChanged) {
  Show(R"({"name": "Spacer", "rect": {}, "components": [{"type": "LayoutElement"}]},
      {"name": "Field", "rect": {"sizeDelta": [200, 100]}, "components": [{"type": "InputField"},
        {"type": "AdjustRectToKeyboardHeightAnim", "fields": {"toChange": "@Room/Spacer", "inputField": "@Room/Field"}}]})");
  const float& height = PartOf<LayoutElement>(*page, "Spacer")->minHeight;
  CoverWithKeyboard(0.5f);
  Frames(10);
  EXPECT_EQ(height, 0) << "another field's keyboard";
  PartOf<InputField>(*page, "Field")->Select();
  Frames(3);
  EXPECT_GT(height, 0);
  EXPECT_LT(height, 40);
  Frames(15);
  EXPECT_NEAR(height, 50, 0.5f) << "the keyboard reaches the field's middle";
  CoverWithKeyboard(0);
  Frames(10);
  EXPECT_NEAR(height, 50, 0.5f);
}

namespace {
class RisingCard final : public ResponsiveToKeyboard {
  RectTransform* GetRootUiTransform() override {
    keyboardOffsetContent = GetComponent<RectTransform>();
    return CanvasOf(*this)->GetComponent<RectTransform>();
  }
};
}  // namespace

TEST_F(Layouts, ContentRisesClearOfTheKeyboardAndComesBack) {
  Show(R"({"name": "Card", "rect": {"sizeDelta": [200, 1200]}})");
  Part("Card").Owner()->AddComponent<RisingCard>();
  CoverWithKeyboard(0.5f);
  Frames(3);
  EXPECT_NEAR(Part("Card").AnchoredPosition().y, 300, 130) << "1,200 units a second";
  Frames(4);
  EXPECT_NEAR(Part("Card").AnchoredPosition().y, 600, 0.5f);
  CoverWithKeyboard(0);
  Frames(7);
  EXPECT_EQ(Part("Card").AnchoredPosition().y, 0);
}

}  // namespace lumaro
