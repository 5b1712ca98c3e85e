#include "game/componentlibrary/song/RenderTestScene.h"

#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"

namespace lumaro {

TEST(RenderTestScene, TheSliderPicksAVariantAndTheFaceChangesItsMood) {
  RegisterEngineComponents();
  RegisterComponents<RenderTest>();
  std::vector<TemplateProblem> problems;
  SceneObject* scene = Instantiate(*ObjectTemplate::Read(
      R"({"components": [{"type": "SkinnedMeshRenderer"},
    {"type": "RenderTest", "fields": {"scenes": ["@A", "@B", "@C"], "blendshapeB": "@."}}], "children": [{"name": "A"}, {"name": "B"}, {"name": "C"}]})",
      "test", problems));
  const struct {
    float slider;
    const char* shown;
    int shape;
  } cases[] = {{0.75f, "A", 6}, {0.25f, "C", 3}, {0.5f, "B", 5}, {-1, "C", 4}};
  for (auto& c : cases) {
    scene->GetComponent<RenderTest>()->ThreeDSlider = c.slider;
    for (int frame = 0; frame < (&c == cases ? 5 : 14); ++frame) FrameLoop::Tick(0.2f);
    std::string shown;
    for (int i = 0; i < 3; ++i)
      if (const SceneObject& variant = *scene->Transform()->Child(i)->Owner(); variant.ActiveSelf())
        shown += variant.Name();
    EXPECT_EQ(shown, c.shown);
    const std::vector<float>& weights = scene->GetComponent<SkinnedMeshRenderer>()->blendShapeWeights;
    EXPECT_EQ(std::ranges::find(weights, 100) - weights.begin(), c.shape) << "6: none";
  }
}

}  // namespace lumaro
