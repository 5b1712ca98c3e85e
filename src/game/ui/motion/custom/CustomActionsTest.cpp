#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/motion/FlowCurveMaths.h"
#include "game/componentlibrary/motion/FlowCustomTransformPathAction.h"
#include "game/componentlibrary/motion/FunctionCustomActions.h"
#include "game/componentlibrary/motion/PlaceCustomActions.h"
#include "game/componentlibrary/song/AnimatePerfectZoneIndentCustomAction.h"
#include "game/rhythmgame/hud/HookCustomActions.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/custom/NumberCustomActions.h"

namespace lumaro {

// An object of 120 by 80 at (10, 20), and others at (0, 0), (0, 100) and (300, 0).
class CustomActionsTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    RegisterComponents<SwayText, TriggerActionCustomAction, AnimatePerfectZoneCustomAction,
                       AnimatePerfectZoneIndentCustomAction>();
  }
  UIAnimCustomActionComponent* Author(std::string_view type, std::string_view fields) {
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(R"({"rect": {"sizeDelta": [1000, 1000]}, "components": [{"type": ")", type, R"(", "fields": {)", fields,
               R"(}}], "children": [
        {"name": "Piece", "rect": {"sizeDelta": [120, 80], "anchoredPosition": [10, 20, 5]}, "components": [{"type": "Image", "fields": {"type": "Filled"}}, {"type": "CanvasGroup"}, {"type": "LayoutElement"}]},
        {"name": "Text", "rect": {}, "components": [{"type": "SwayText"}]},
        {"name": "Zero", "rect": {"sizeDelta": [0, 0]}}, {"name": "Up", "rect": {"sizeDelta": [0, 100], "anchoredPosition": [0, 100, 0]}},
        {"name": "Right", "rect": {"sizeDelta": [300, 0], "anchoredPosition": [300, 0, 0]}}]})"),
        "custom", problems);
    for (auto& problem : problems) ADD_FAILURE() << type << ": " << problem.message;
    root = Instantiate(*text);
    return root->GetComponent<UIAnimCustomActionComponent>();
  }
  SceneObject& Part(const char* name) { return *FindInChildren(*root, name); }
  float Look(std::string_view what) {
    auto& place = *As<RectTransform>(Part("Piece").Transform());
    if (what == "x") return place.LocalPosition().x;
    if (what == "y") return place.LocalPosition().y;
    if (what == "width") return place.SizeDelta().x;
    if (what == "height") return place.SizeDelta().y;
    if (what == "angle") return place.LocalRotation().EulerAngles().z;
    if (what == "scale") return place.LocalScale().x;
    if (what == "pivot") return place.Pivot().x;
    if (what == "fill") return Part("Piece").GetComponent<Image>()->FillAmount();
    if (what == "red") return Part("Piece").GetComponent<Image>()->Tint().r;
    if (what == "alpha") return Part("Piece").GetComponent<CanvasGroup>()->Alpha();
    if (what == "room") return Part("Piece").GetComponent<LayoutElement>()->preferredWidth;
    throw OutOfRangeError(std::string(what));
  }
  SceneObject* root = nullptr;
};

TEST_F(CustomActionsTest, ShowHowFarTheirStepIs) {
  const struct {
    const char *type, *fields, *look;
    float start, half, beyond, putBack;
  } cases[] = {
      {"LerpPivotCustomAction", R"("target": "@Piece", "to": [1, 1])", "pivot", 0, 0.5f, 1, 0},
      {"LerpScaleCustomAction", R"("scaleTransform": "@Piece", "from": [1, 1, 1], "to": [3, 3, 3])", "scale", 1, 2, 3,
       1},
      {"MoveTransformCustomAction", R"("target": "@Piece", "to": [100, 0, 0])", "x", 0, 50, 100, 0},
      {"MoveToTransformCustomAction",
       R"("target": "@Piece", "from": "@Zero", "to": "@Right", "UseLocalPosition": true)", "x", 0, 150, 300, 0},
      {"MoveCurveCustomAction", R"("target": "@Piece", "from": "@Zero", "to": "@Right")", "y", 0, 90, 0, 20},
      {"MoveRelativeCustomAction", R"("target": "@Piece", "fromRect": "@Zero", "toRect": "@Up")", "y", -80, -30, 20,
       20},
      {"MoveRelativeCustomAction", R"("target": "@Piece", "fromRect": "@Zero", "toRect": "@Up", "animateOut": true)",
       "y", 20, 70, 120, 120},
      {"RotateCustomAction", R"("target": "@Piece", "offset": [0, 0, 90])", "angle", 0, 45, 90, 0},
      {"LerpToRectTransform", R"("target": "@Piece", "from": "@Zero", "to": "@Right")", "width", 0, 150, 300, 0},
      {"ResizeRectCustomAction", R"("target": "@Piece", "from": [-1, 50], "to": [20, 50])", "width", 120, 70, 20, 120},
      {"ResizeRectCustomAction",
       R"("target": "@Piece", "from": [100, 100], "toRectTransform": "@Right", "scaleWithCurve": true)", "width", 0, 60,
       0, 100},
      {"ResizeLayoutElementCustomAction", R"("target": "@Piece", "useRectSize": true, "widthTo": 0)", "room", 120, 60,
       0, 120},
      {"ImageFillCustomAction", R"("image": "@Piece", "to": 1)", "fill", 0, 0.5f, 1, 0},
      {"StyleLevelFillCustomAction", R"("fill": "@Piece", "to": 3, "fillFractionPerLevel": [0, 0.3, 0.7, 1])", "fill",
       0, 0.5f, 1, 0},
      {"CanvasGroupFadeCustomAction", R"("canvasGroup": "@Piece", "to": 1)", "alpha", 0, 0.5f, 1, 0},
      {"ChangeColorCustomAction", R"("image": "@Piece", "from": "#000000FF")", "red", 0, 0.5f, 1, 0}};
  for (auto& c : cases) {
    auto* action = Author(c.type, c.fields);
    action->CacheValues();
    action->PrepareState();
    action->PerformAction(0);
    EXPECT_NEAR(Look(c.look), c.start, 0.01f) << c.type;
    action->PerformAction(0.5f);
    EXPECT_NEAR(Look(c.look), c.half, 0.01f) << c.type;
    action->PerformAction(2);
    EXPECT_NEAR(Look(c.look), c.beyond, 0.01f) << c.type << " beyond its end";
    action->ResetToCache();
    EXPECT_NEAR(Look(c.look), c.putBack, 0.01f) << c.type << " put back";
  }
}

TEST_F(CustomActionsTest, NumbersCount) {
  const struct {
    const char *type, *fields;
    float at;
    const char* text;
  } cases[] = {
      {"InterpolateNumberCustomAction", R"("to": 1000)", 0.5f, "500"},
      {"InterpolateNumberCustomAction", R"("to": 1000)", 0.0025f, "2"},
      {"InterpolateNumberCustomAction", R"("to": 1000)", 7, "1,000"},
      {"SetStyleValueCustomAction", R"("valueFrom": 5, "valueTo": 9, "min": 5, "max": 15)", 0.5f, "2/10"}};
  for (auto& c : cases) {
    auto* action = Author(c.type, Concat(R"("text": "@Text", )", c.fields));
    action->PrepareState();
    action->PerformAction(c.at);
    EXPECT_EQ(Part("Text").GetComponent<SwayText>()->Text(), c.text) << c.type << " at " << c.at;
  }
}

TEST_F(CustomActionsTest, PathsPassTheirNodes) {
  const struct {
    const char* settings;
    float at;
    Vec2 place;
  } cases[] = {
      {"", 0, {0, 0}},
      {"", 1, {300, 0}},
      {"", 100 / (100 + std::sqrt(100000.0f)), {0, 100}},
      {R"("distanceCalc": "None")", 0.5f, {0, 100}},
      {R"("curveType": "Bezier")", 0.5f, {75, 50}}};
  for (auto& c : cases) {
    auto* path = As<FlowCustomTransformPathAction>(Author(
        "FlowCustomTransformPathAction",
        Concat(
            R"("target": "@Piece", "settings": {)", c.settings,
            R"(}, "pathTargets": [{"targetTransform": "@Zero"}, {"targetTransform": "@Up"}, {"targetTransform": "@Right"}])")));
    path->CacheValues();
    path->PerformAction(c.at);
    EXPECT_NEAR(Look("x"), c.place.x, 0.01f) << c.settings << c.at;
    EXPECT_NEAR(Look("y"), c.place.y, 0.01f) << c.settings << c.at;
    path->ResetToCache();
    EXPECT_NEAR(Look("x"), 10, 0.01f);
  }
  const std::vector<Vec3> bend{{0, 0, 0}, {1, 1, 0}, {2, 0, 0}};
  EXPECT_EQ(FlowCurveMaths::CatmullRom(bend, 4, /*closeLoop=*/false).size(), 9u);
  EXPECT_EQ(FlowCurveMaths::CatmullRom(bend, 4, /*closeLoop=*/true).back(), bend.front());
  std::vector<Vec3> samples(4);
  FlowCurveMaths::CatmullRom(bend, /*offset=*/1, /*stride=*/2, samples, /*resultsOffset=*/1, /*interval=*/3);
  EXPECT_EQ(samples[1], bend[1]);
  EXPECT_EQ(samples[3], bend[2]) << "both ends of a stretch are sampled";
}

TEST_F(CustomActionsTest, ThePerfectZoneRisesOrSinksOnceTheSongHasGivenItsTarget) {
  struct Target final : Object, IRhythmGameAccuracyTarget {
    void Tick(double) override {}
    float PerfectZoneBarHeightInSeconds() const override { return 0; }
    void SetPerfectZoneLerpValue(float value) override { height = value; }
    void SetPerfectZoneIndentLerpValue(float value) override { indent = value; }
    float height = -1;
    float indent = -1;
  };
  const struct {
    const char* type;
    const char* fields;
    float easedValue;
    float height;
    float indent;
  } cases[] = {
      {"AnimatePerfectZoneCustomAction", "", 0.25f, 0.25f, -1},
      {"AnimatePerfectZoneCustomAction", "", 1.5f, 1, -1},
      {"AnimatePerfectZoneCustomAction", R"("animateIn": false)", 0.25f, 0.75f, -1},
      {"AnimatePerfectZoneIndentCustomAction", "", 0.25f, -1, 0.25f}};
  for (const auto& row : cases) {
    auto* action = As<AnimatePerfectZoneCustomAction>(Author(row.type, row.fields));
    action->PerformAction(0.5f);  // before the song exists
    const auto target = New<Target>();
    action->SetTrackAccuracyTargetView(target);
    action->PerformAction(row.easedValue);
    EXPECT_EQ(target->height, row.height) << row.type << row.fields;
    EXPECT_EQ(target->indent, row.indent) << row.type << row.fields;
  }
}

TEST_F(CustomActionsTest, ATriggerFiresOnceInEachPlay) {
  auto* trigger = As<TriggerActionCustomAction>(Author("TriggerActionCustomAction", ""));
  int fired = 0;
  trigger->Action = {trigger, [&] { ++fired; }};
  for (float at : {0.1f, 0.2f, 1.0f}) trigger->PerformAction(at);
  EXPECT_EQ(fired, 1);
  trigger->ResetToCache();
  trigger->PerformAction(0.1f);
  EXPECT_EQ(fired, 2);
}

}  // namespace lumaro
