#include "engine/render/MeshCollider.h"

#include <gtest/gtest.h>

#include "engine/render/Mesh.h"

namespace engine {

// A floor of one triangle at that height.
static MeshCollider* Floor(float height) {
  auto* floor = SceneObject::Create("Floor")->AddComponent<MeshCollider>();
  floor->sharedMesh = Mesh::Create();
  floor->sharedMesh->SetVertices(std::vector<Vec3>{{-5, 0, -5}, {0, 0, 5}, {5, 0, -5}});
  floor->sharedMesh->SetTriangles(std::vector<int>{0, 1, 2});
  floor->Placement()->SetPosition({0, height, 0});
  return floor;
}

TEST(MeshCollider, ARayHitsTheNearestThatIsThere) {
  MeshCollider* low = Floor(0);
  MeshCollider* high = Floor(2);
  const Ray down{{0, 10, 0}, {0, -3, 0}};  // the direction may have any length
  std::optional<RayHit> hit = Raycast(down);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->collider, high);
  EXPECT_NEAR(hit->distance, 8, 1e-4f);
  EXPECT_NEAR(hit->point.y, 2, 1e-4f);
  EXPECT_NEAR(hit->normal.y, 1, 1e-4f);
  EXPECT_EQ(Raycast({{0, 1, 0}, {0, 1, 0}})->collider, high) << "from below too";

  high->Owner()->SetActive(false);
  EXPECT_EQ(Raycast(down)->collider, low);
  EXPECT_FALSE(Raycast(down, 9)) << "too far";
  EXPECT_FALSE(Raycast({{4, 10, 4}, {0, -1, 0}})) << "beside it";
}

}  // namespace engine
