#include <gtest/gtest.h>
#include "engine/loop/FrameLoop.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/shapes/AnimatedExtension.h"
#include "game/componentlibrary/shapes/BlurExtension.h"
#include "game/componentlibrary/shapes/TintGroup.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/shapes/EqualizerCore.h"
#include "game/ui/shapes/ShapeGrid.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

class Shapes : public testing::Test {
 protected:
  // Creates an image of 200 by 100 with a sprite of 40 by 40, whose borders are 10 wide.
  FlowImage* Make(std::string_view imageFields, std::string_view part, std::string_view fields) {
    ImagesFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    std::vector<TemplateProblem> problems;
    const bool isCore = part.ends_with("Core");
    SceneObject* made = ObjectTemplate::Read(
        Concat(R"({"rect": {"sizeDelta": [200, 100]}, "components": [{"type": "FlowImage", "fields": {)",
               isCore ? R"("flowImageCore": "@.")" : R"("flowImageMutators": ["@."])", imageFields, R"(}}, {"type": ")",
               part, R"(", "fields": {)", fields, "}}]}"),
        "shape", problems);
    for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.message;
    auto* image = Instantiate(*made)->GetComponent<FlowImage>();
    image->SetPicture(NewSprite());
    return image;
  }
  static Ref<Sprite> NewSprite() {
    return Sprite::Create(Texture2D::Create(40, 40), {0, 0, 40, 40}, {0.5f, 0.5f}, 100, {10, 10, 10, 10});
  }
  static MeshBuilder MeshOf(Graphic* image) {
    MeshBuilder mesh;
    image->PopulateMesh(mesh);
    return mesh;
  }
  static std::string Covers(const MeshBuilder& mesh) {  // returns left, bottom, right, top
    const Rect all = BoundsOf(mesh);
    auto whole = [](float value) { return static_cast<int>(std::nearbyint(value)); };
    return Concat(whole(all.x), " ", whole(all.y), " ", whole(all.Max().x), " ", whole(all.Max().y));
  }
  static float RightmostU(const MeshBuilder& mesh) {
    return std::ranges::max(mesh.vertices, {}, [](auto& v) { return v.position.x; }).uv[0].x;
  }
  Ref<Stage> stage = New<Stage>();
};

TEST_F(Shapes, CoverWhatTheyAreTold) {
  const struct {
    const char *image, *part, *fields, *covers;
  } cases[] = {
      {"", "CircleCore", R"("segments": 32)", "-100 -50 100 50"},
      {"", "CircleCore", R"("segments": 32, "innerOffset": 10)", "-110 -50 90 50"},
      {R"(, "type": "Sliced")", "CircleCore", R"("segments": 32, "innerOffset": 10)", "-100 -50 100 50"},
      {R"(, "fillAmount": 0.25)", "CircleCore", R"("observeFillAmount": true)", "0 0 100 50"},
      {"", "CircleCore", R"("segmentSize": 90, "anticlockwise": true, "innerOffset": 14.14)", "10 -60 110 -10"},
      {R"(, "type": "Sliced")", "CircleCore", R"("segmentSize": 2, "innerRadius": 0.5)",
       "50 0 100 2"},  // its ends are longer than the shape
      {"", "BendCore", R"("padding": {"left": 10, "top": 20})", "-90 -50 100 30"},
      {"", "BendCore", R"("segments": 1)", "0 0 0 0"},
      {"", "StarburstCore", R"("stripeCount": 0)", "-50 -50 50 50"},
      {R"(, "fillAmount": 0)", "ProgressBarCore", R"("minPercent": 0.2, "maxPercent": 0.8)", "-100 -50 -60 50"},
      {R"(, "fillAmount": 0)", "ProgressBarCore", R"("minPixelSize": 10)", "-100 -50 -90 50"},
      {R"(, "fillAmount": 0.3)", "ProgressBarCore", R"("flip": true)", "40 -50 100 50"},
      {R"(, "fillAmount": 0.3, "type": "Sliced")", "ProgressBarCore",
       R"("flip": true, "cutOff": false, "direction": "Vertical")", "-100 20 100 50"},
      {R"(, "fillAmount": 0.05, "type": "Sliced")", "PercentileCore", R"("sizePercent": 0.2)", "-100 -50 -70 50"},
      {"", "LineCore", R"("width": 20, "nodeLocations": [[0, 0, 0], [100, 0, 0], [110, 0, 0], [100, 100, 0]])",
       "0 -10 110 100"},
      {"", "LineCore", R"("width": 20, "nodeLocations": [[0, 0, 0], [10, 0, 0]])", "0 -10 10 10"},
      {R"(, "fillAmount": 0.25)", "LineCore",
       R"("width": 20, "observeFillAmount": true, "nodeLocations": [[0, 0, 0], [100, 0, 0], [100, 100, 0]])",
       "0 -10 50 10"},
      {"", "ClipCore", R"("ClipLeft": 0.25, "ClipTop": 0.5)", "-50 -50 100 0"},
      {"", "ExtrusionCore",
       R"("extrusionInfos": [{"MinPos": 0.25, "MaxPos": 0.75, "Distance": 20}, {"Side": "Top", "MaxPos": 1, "Distance": 9, "Visible": false}])",
       "-120 -50 100 50"},
      {"", "SpotlightCore", "", "-200 -150 200 150"},
      {"", "FrameCore", "", "-100 -50 100 50"},
      {"", "WonkyExtension", R"("topRightOffset": [10, 0])", "-100 -50 110 50"}};
  for (auto& c : cases)
    EXPECT_EQ(Covers(MeshOf(Make(c.image, c.part, c.fields))), c.covers) << c.part << " " << c.fields;
}

TEST_F(Shapes, ABarIsCutOffOrKeepsItsEnd) {
  EXPECT_FLOAT_EQ(RightmostU(MeshOf(Make(R"(, "fillAmount": 0.5)", "ProgressBarCore", ""))), 0.5f);
  EXPECT_FLOAT_EQ(
      RightmostU(MeshOf(Make(R"(, "fillAmount": 0.5, "type": "Sliced")", "ProgressBarCore", R"("cutOff": false)"))), 1);
}

TEST_F(Shapes, AGradientHasItsColoursAtItsKeys) {
  FlowImage* image =
      Make(R"(, "color": "#FFFFFF00")", "GradientCore", R"("gradientReversed": true, "gradient": {"colors": [
      {"color": "#FF0000FF", "time": 0}, {"color": "#00FF00FF", "time": 0.25}, {"color": "#0000FFFF", "time": 1}]})");
  const MeshBuilder mesh = MeshOf(image);
  ASSERT_EQ(mesh.vertices.size(), 6u);
  for (const MeshBuilder::Vertex& vertex : mesh.vertices) {
    const float x = vertex.position.x;
    EXPECT_EQ(vertex.color, (Color{float(x == 100), float(x == 50), float(x == -100), 0})) << x;
  }
  const MeshBuilder sliced = MeshOf(Make(R"(, "color": "#FFFFFF00", "type": "Sliced")", "GradientCore", ""));
  EXPECT_EQ(sliced.vertices[0].color.a, 1) << "the tint does not change it";
  DestroyImmediate(image->GetComponent<FlowImageCore>());
  EXPECT_EQ(MeshOf(image).vertices.size(), 4u) << "without its core it is a plain image";
}

TEST_F(Shapes, MutatorsWorkInTheirOrderAndATintFollowsItsGroup) {
  FlowImage* image = Make("", "GradientExtension", R"("bottomLeft": "#FFFF00FF")");
  image->AddMutator(image->Owner()->AddComponent<TintExtension>());
  auto* group = SceneObject::Create("group")->AddComponent<TintGroup>();
  group->SetTint({0, 1, 1, 1});
  EXPECT_EQ(MeshOf(image).vertices[0].color, (Color{1, 1, 0, 1}));
  image->Placement()->SetParent(group->Placement());
  EXPECT_EQ(MeshOf(image).vertices[0].color, (Color{0, 1, 0, 1}));
}

TEST_F(Shapes, ASharedGradientGoesBeforeTheImagesOwnColours) {
  ImagesFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  ObjectTemplate::Provide(
      "gradients/Sea", R"({"components": [{"type": "GradientAsset", "fields": {"bottomLeft": "#0000FFFF"}}]})");
  FlowImage* image = Make("", "GradientExtension", R"("bottomLeft": "#FFFF00FF", "gradientAsset": "gradients/Sea")");
  EXPECT_EQ(MeshOf(image).vertices[0].color, (Color{0, 0, 1, 1}));
  image->GetComponent<GradientExtension>()->SetGradientAsset(nullptr);
  EXPECT_EQ(MeshOf(image).vertices[0].color, (Color{1, 1, 0, 1}));
}

TEST_F(Shapes, EqualiserBarsGoRoundClockwiseFromTheTop) {
  FlowImage* image = Make("", "AudioEqualizerCore",
                          R"("equalizerInfo": {"shape": "Circle", "gapFraction": 0.9, "shapeOffsetMultiplier": 1})");
  image->GetImageComponent<EqualizerCore>()->SetSamples(std::vector{1.0f, 0.5f, 0.2f, 0.0f});
  EXPECT_EQ(Covers(MeshOf(image)), "-50 -60 75 100");
}

TEST_F(Shapes, AFlipBookEndsOnItsLastSprite) {
  FlowImage* image = Make("", "AnimatedExtension", R"("loop": false, "framesPerSecond": 10)");
  const std::vector sprites{NewSprite(), NewSprite(), NewSprite()};
  image->GetImageComponent<AnimatedExtension>()->SetSprites(sprites);
  for (int shown : {0, 1, 1, 2, 2, 2, 2}) {
    FrameLoop::Tick(0.06f);
    EXPECT_EQ(image->Picture(), sprites[shown]);
  }
}

TEST_F(Shapes, WhatMovesLeavesAFadingTrail) {
  FlowImage* image = Make("", "BlurExtension", R"("history": 2)");
  for (float x : {10.0f, 20.0f, 50.0f}) {
    As<RectTransform>(image->Placement())->SetAnchoredPosition({x, 0});
    FrameLoop::Tick(0.01f);
  }
  const MeshBuilder mesh = MeshOf(image);
  EXPECT_EQ(Covers(mesh), "-130 -50 100 50");
  EXPECT_EQ(std::ranges::min(mesh.vertices, {}, [](auto& v) { return v.position.x; }).color.a, 0.25f);
  auto* blur = image->GetImageComponent<BlurExtension>();
  blur->SetEnabled(false);
  blur->SetEnabled(true);
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(MeshOf(image).vertices.size(), 6u) << "it rests, and is drawn once";
}

}  // namespace lumaro
