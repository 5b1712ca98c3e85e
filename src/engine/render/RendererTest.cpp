#include <gtest/gtest.h>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Shader.h"

namespace engine {

TEST(Renderer, WhatIsAskedForAsOwnIsCopiedOnce) {
  Ref<Material> shared = Material::Create(Shader::Find("Sprites/Default"));
  shared->SetColor({1, 0, 0, 1});
  Ref<Mesh> square = Mesh::Create("Square");
  MeshRenderer* renderers[2];
  for (MeshRenderer*& renderer : renderers) {
    renderer = SceneObject::Create("Note")->AddComponent<MeshRenderer>();
    renderer->SetSharedMaterial(shared);
    renderer->GetComponent<MeshHolder>()->SetSharedMesh(square);
  }
  Ref<Material> own = renderers[0]->OwnMaterial();
  EXPECT_NE(own, shared);
  EXPECT_EQ(own->Color(), shared->Color());
  EXPECT_EQ(renderers[0]->OwnMaterial(), own);
  EXPECT_EQ(renderers[0]->SharedMaterial(), own) << "it is drawn with it from then on";
  EXPECT_EQ(renderers[1]->SharedMaterial(), shared);

  auto* holder = renderers[0]->GetComponent<MeshHolder>();
  Ref<Mesh> ownMesh = holder->OwnMesh();
  EXPECT_NE(ownMesh, square);
  EXPECT_EQ(holder->OwnMesh(), ownMesh);
  EXPECT_EQ(holder->SharedMesh(), ownMesh);
}

TEST(Mesh, NormalsJoinWhatSharesAVertex) {
  Ref<Mesh> roof = Mesh::Create();
  roof->SetVertices(std::vector<Vec3>{{0, 1, 0}, {0, 1, 1}, {-1, 0, 0}, {-1, 0, 1}, {1, 0, 0}, {1, 0, 1}});
  roof->SetTriangles(std::vector<int>{0, 2, 3, 3, 1, 0, 0, 1, 5, 5, 4, 0});
  roof->RecalculateNormals();
  EXPECT_NEAR(roof->Normals()[0].y, 1, 1e-4f) << "on the ridge both sides count alike";
  EXPECT_NEAR(roof->Normals()[2].x, -std::sqrt(0.5f), 1e-4f);
  EXPECT_NEAR(roof->Normals()[4].x, std::sqrt(0.5f), 1e-4f);
}

}  // namespace engine
