#include "engine/render/ParticleSystem.h"

#include <gtest/gtest.h>

#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"

namespace engine {

// Sparks for one second: ten at once, then twenty per second. A child system adds one particle of smoke.
class ParticleSystemTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterComponents<ParticleSystem>();
    std::vector<TemplateProblem> problems;
    SceneObject* made = ObjectTemplate::Read(
        R"({"name": "Sparks", "components": [{"type": "ParticleSystem", "fields":
        {"burst": 10, "rate": 20, "lifetime": 0.5, "duration": 1, "loops": false, "playsOnStart": false}}],
      "children": [{"name": "Smoke", "components": [{"type": "ParticleSystem", "fields":
        {"burst": 1, "rate": 0, "lifetime": 3, "duration": 1, "loops": false, "playsOnStart": false}}]}]})",
        "sparks", problems);
    ASSERT_TRUE(problems.empty());
    sparks = Instantiate(*made)->GetComponent<ParticleSystem>();
    smoke = sparks->Owner()->GetComponentsInChildren<ParticleSystem>().back();
  }
  // Returns the number of particles that a camera would draw.
  std::size_t Seen(ParticleSystem& system) {
    auto* camera =
        sparks->GetComponent<Camera>() ? sparks->GetComponent<Camera>() : sparks->Owner()->AddComponent<Camera>();
    DrawList list;
    list.Begin(camera);
    system.AddTo(list);
    list.Sort();
    std::size_t quads = 0;
    list.InOrder([&](const DrawItem& item) {
      std::span<const Vec3> corners = item.mesh->Vertices();
      for (std::size_t i = 0; i < corners.size(); i += 4) quads += corners[i] != corners[i + 2];
    });
    return quads;
  }
  ParticleSystem* sparks = nullptr;
  ParticleSystem* smoke = nullptr;
};

TEST_F(ParticleSystemTest, BurstsEmitsAndPlaysOut) {
  EXPECT_FALSE(sparks->IsAlive());
  sparks->Play();
  EXPECT_EQ(Seen(*sparks), 10u);
  sparks->Simulate(0.25f);
  EXPECT_EQ(Seen(*sparks), 15u);
  sparks->Simulate(0.25f);
  EXPECT_EQ(Seen(*sparks), 10u) << "the burst has burnt out";
  sparks->Stop();
  sparks->Simulate(0.4f);
  EXPECT_FALSE(sparks->IsPlaying());
  EXPECT_TRUE(sparks->IsAlive(/*withChildren=*/false)) << "what flies plays out";
  sparks->Simulate(0.2f);
  EXPECT_FALSE(sparks->IsAlive(/*withChildren=*/false));
  EXPECT_TRUE(sparks->IsAlive()) << "there is still smoke";
  sparks->Clear();
  EXPECT_EQ(Seen(*smoke), 0u);

  sparks->Play();
  for (const float seconds : {1.0f, 0.6f}) sparks->Simulate(seconds);
  EXPECT_FALSE(sparks->IsAlive(/*withChildren=*/false)) << "it ends by itself";
}

TEST_F(ParticleSystemTest, ChildrenAreLeftAloneWhenAsked) {
  sparks->Play(/*withChildren=*/false);
  EXPECT_FALSE(smoke->IsPlaying());
  smoke->Emit(3);
  sparks->Stop(/*withChildren=*/false, /*clear=*/true);
  EXPECT_EQ(Seen(*sparks), 0u);
  EXPECT_EQ(Seen(*smoke), 3u);
}

}  // namespace engine
