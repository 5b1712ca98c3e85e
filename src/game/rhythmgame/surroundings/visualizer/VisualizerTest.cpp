/*
 * Tests the pool of effects, the frequency scaler and the equaliser on small scenes that are read
 * from JSON text. The equaliser's callbacks are called by hand, in the order that real data needs:
 * first the calculation, then the copy into the mesh.
 */
#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshHolder.h"
#include "game/config/DeviceSettings.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/VisualizerFrequency.h"
#include "game/rhythmgame/surroundings/visualizer/StraightEqualizer.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"

namespace lumaro {

namespace {
// Counts its starts and never ends by itself, so the test decides when OnComplete is called.
class Spark final : public VisualizerAction {
 public:
  void Fire() override { ++fired; }
  int fired = 0;
  using Authored = Fields<VisualizerAction>;
};

SceneObject* Read(const char* text) {
  std::vector<TemplateProblem> problems;
  SceneObject* made = ObjectTemplate::Read(text, "test", problems);
  // Each problem in the template fails the test with its message, but does not stop it.
  for (const TemplateProblem& problem : problems) ADD_FAILURE() << problem.message;
  return engine::Instantiate(*made);
}
}  // namespace

TEST(VisualizerActionPool, PlaysWhatItHasAndMakesMoreWhenAllPlay) {
  RegisterComponents<Spark, VisualizerActionPool, Transform>();
  SceneObject* root = Read(R"({"name": "Impact", "components": [{"type": "VisualizerActionPool", "fields":
    {"actionToPool": "@Spark", "activeParent": "@Playing", "numObjectsInPool": 1}}], "children": [
    {"name": "Spark", "components": [{"type": "Spark"}]}, {"name": "Playing"}]})");
  auto* pool = root->GetComponent<VisualizerActionPool>();
  const Ref<Transform> playing = root->Transform()->Child(1);
  EXPECT_EQ(pool->PooledCount(), 1u);
  pool->TriggerActions();
  // The pool holds one copy, so the second call has to create another.
  pool->TriggerActions();
  ASSERT_EQ(playing->ChildCount(), 2);
  auto* first = playing->Child(0)->GetComponent<Spark>();
  EXPECT_EQ(first->fired, 1);
  // The second call must have no effect; otherwise the same copy would wait in the pool twice.
  for (int i = 0; i < 2; ++i) first->OnComplete();
  EXPECT_EQ(pool->PooledCount(), 1u);
  EXPECT_EQ(playing->ChildCount(), 1);
  EXPECT_FALSE(first->Owner()->ActiveInHierarchy());
  pool->TriggerActions();
  EXPECT_EQ(first->fired, 2) << "it is used again";
}

TEST(VisualizerFrequency, GrowsWithinItsLimits) {
  auto* scaler = SceneObject::Create("Cone")->AddComponent<VisualizerFrequencyScaler>();
  scaler->Placement()->SetLocalScale({3, 3, 1});
  // From a scale of 3, a value of 0.5 gives 3 * 1.5. The other two values reach the limits, twice
  // the original scale and the original scale itself.
  for (auto [value, expected] : {std::pair(0.5f, 4.5f), std::pair(1.5f, 6.0f), std::pair(-1.0f, 3.0f)}) {
    scaler->UpdateFrequencyValue(value);
    EXPECT_EQ(scaler->Placement()->LocalScale(), (Vec3{expected, expected, 1})) << value;
  }
}

TEST(StraightEqualizer, ItsBarsFollowTheMusic) {
  RegisterComponents<StraightEqualizer, MeshHolder>();
  SceneObject* root =
      Read(R"({"name": "Equaliser", "components": [{"type": "MeshHolder"}, {"type": "StraightEqualizer", "fields":
    {"meshFilter": "@.", "maxHeight": 1, "minHeightRatio": 0.5, "widthPerBar": 0.2, "smoothSamples": false, "sampleNoisePercentage": 0}}]})");
  DiContainer services;
  services.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>())).And<DeveloperSettings>();
  services.Bind<VantorFeatureScaling>();
  services.Initialize();
  // No music controller is bound. It is optional, so the equaliser builds its mesh without
  // registering as a listener.
  services.Inject(*root->GetComponent<StraightEqualizer>());
  FrameLoop::Tick(0.1f);
  auto* equaliser = root->GetComponent<StraightEqualizer>();
  const Ref<Mesh> mesh = root->GetComponent<MeshHolder>()->SharedMesh();
  ASSERT_TRUE(mesh);
  // Of the eight vertices of a bar, 0 is at the bottom left and 6 at the top left.
  auto height = [&](int bar) { return mesh->Vertices()[bar * 8 + 6].y - mesh->Vertices()[bar * 8].y; };
  // Silence gives the least height, 0.2 * 0.5.
  EXPECT_NEAR(height(3), 0.1f, 1e-5f);
  std::vector<float> loud(16);
  loud[3] = 0.5f;
  equaliser->Thread_EqDataUpdated(loud);
  EXPECT_NEAR(height(3), 0.1f, 1e-5f) << "not before a frame shows it";
  equaliser->MusicEQChanged(loud);
  // 0.1 + (1 - 0.1) * 0.5 = 0.55. Smoothing and noise are off in the template, so the result is
  // exact and the neighbouring bar stays at 0.1.
  EXPECT_NEAR(height(3), 0.55f, 1e-5f);
  EXPECT_NEAR(height(4), 0.1f, 1e-5f);
  EXPECT_EQ(mesh->Colors()[15 * 8].a, 0) << "the row fades out";
}

}  // namespace lumaro
