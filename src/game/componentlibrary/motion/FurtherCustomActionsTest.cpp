#include "game/componentlibrary/motion/FlowCurveMaths.h"
#include "game/componentlibrary/motion/FlowCustomTransformPathAction.h"
#include "game/componentlibrary/motion/FunctionCustomActions.h"
#include "game/componentlibrary/song/AnimatePerfectZoneIndentCustomAction.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/ui/motion/custom/CustomActionsForTests.h"

namespace lumaro {

TEST_F(CustomActionsTest, ShowHowFarTheirStepIs) {
  CheckProgress(
      {{"LerpPivotCustomAction", R"("target": "@Piece", "to": [1, 1])", "pivot", 0, 0.5f, 1, 0},
       {"LerpScaleCustomAction", R"("scaleTransform": "@Piece", "from": [1, 1, 1], "to": [3, 3, 3])", "scale", 1, 2, 3,
        1},
       {"MoveTransformCustomAction", R"("target": "@Piece", "to": [100, 0, 0])", "x", 0, 50, 100, 0},
       {"MoveToTransformCustomAction",
        R"("target": "@Piece", "from": "@Zero", "to": "@Right", "UseLocalPosition": true)", "x", 0, 150, 300, 0},
       {"MoveRelativeCustomAction", R"("target": "@Piece", "fromRect": "@Zero", "toRect": "@Up")", "y", -80, -30, 20,
        20},
       {"MoveRelativeCustomAction", R"("target": "@Piece", "fromRect": "@Zero", "toRect": "@Up", "animateOut": true)",
        "y", 20, 70, 120, 120},
       {"RotateCustomAction", R"("target": "@Piece", "offset": [0, 0, 90])", "angle", 0, 45, 90, 0},
       {"LerpToRectTransform", R"("target": "@Piece", "from": "@Zero", "to": "@Right")", "width", 0, 150, 300, 0},
       {"ResizeRectCustomAction", R"("target": "@Piece", "from": [-1, 50], "to": [20, 50])", "width", 120, 70, 20, 120},
       {"ResizeRectCustomAction",
        R"("target": "@Piece", "from": [100, 100], "toRectTransform": "@Right", "scaleWithCurve": true)", "width", 0,
        60, 0, 100},
       {"ResizeLayoutElementCustomAction", R"("target": "@Piece", "useRectSize": true, "widthTo": 0)", "room", 120, 60,
        0, 120},
       {"StyleLevelFillCustomAction", R"("fill": "@Piece", "levelTo": 3, "fillFractionPerLevel": [0, 0.3, 0.7, 1])",
        "fill", 0, 0.5f, 1, 0},
       {"CanvasGroupFadeCustomAction", R"("canvasGroup": "@Piece", "to": 1)", "alpha", 0, 0.5f, 1, 0},
       {"ChangeColorCustomAction", R"("image": "@Piece", "from": "#000000FF")", "red", 0, 0.5f, 1, 0}});
}

TEST_F(CustomActionsTest, NumbersCount) {
  CheckNumbers({{"SetStyleValueCustomAction", R"("valueFrom": 5, "valueTo": 9, "min": 5, "max": 15)", 0.5f, "2/10"}});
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
  EXPECT_EQ(FlowCurveMaths::Bezier(bend[0], bend[1], bend[2], 0.5f), Vec3(1, 0.5f, 0));
  EXPECT_EQ(FlowCurveMaths::Bezier(bend[0], bend[1], bend[1], bend[2], 0.5f), Vec3(1, 0.75f, 0));
}

TEST_F(CustomActionsTest, ThePerfectZoneRisesOrSinksOnceTheSongHasGivenItsTarget) {
  RegisterComponents<AnimatePerfectZoneCustomAction>();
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
