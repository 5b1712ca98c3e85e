/*
 * Checks the geometry of the radial gradient mesh and the colour correction of a camera's picture.
 * The first test needs only a mesh builder; the second opens a small display, renders frames and
 * compares one pixel before and after each change of the effect.
 */
#include <gtest/gtest.h>

#include "art/SongArt.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/song/PostEffects.h"
#include "game/ui/shapes/RadialGradient.h"

namespace lumaro {

TEST(RadialGradient, FillsItsRectangleAndReachesTheFarthestCornerLast) {
  MeshBuilder mesh;
  const Gradient gradient{{{{1, 0, 0, 1}, 0}, {{0, 1, 0, 1}, 0.5f}, {{0, 0, 1, 1}, 1}}};
  PopulateRadialMesh(mesh, {4, 2}, {0.25f, 0.5f}, 5, gradient);
  float area = 0;
  for (std::size_t i = 0; i < mesh.triangles.size(); i += 3) {
    auto at = [&](std::size_t corner) { return mesh.vertices[mesh.triangles[i + corner]].position; };
    area -= Cross(at(1) - at(0), at(2) - at(0)).z / 2;  // clockwise triangles have a positive area
  }
  // A 4 by 2 rectangle has an area of 8. A gap would make the sum smaller, and an overlap would
  // make it larger.
  EXPECT_NEAR(area, 8, 1e-3f) << "no gap, nothing twice";
  // The first vertex is the centre of the gradient: (0.25 - 0.5) * 4 = -1 across and (0.5 - 0.5) *
  // 2 = 0 up.
  EXPECT_EQ(mesh.vertices[0].position, (Vec3{-1, 0, 0}));
  // The centre lies left of the middle, so the right corners are the farthest and must have the
  // last colour, blue.
  for (const MeshBuilder::Vertex& vertex : mesh.vertices)
    if (vertex.position == Vec3{2, 1, 0}) EXPECT_NEAR(vertex.color.b, 1, 1e-4f);
}

TEST(PostEffects, CorrectTheColoursOfACamerasPicture) {
  auto display = Display::Open("Test", 16, 16);
  Screen::Tell(*display);
  ProvideSongArt();
  auto* camera = SceneObject::Create("Camera")->AddComponent<Camera>();
  camera->background = {0.25f, 0.5f, 1, 1};
  auto* effects = camera->Owner()->AddComponent<PostEffects>();
  auto pixel = [&] {
    FrameLoop::Tick(0.1f);
    FrameLoop::Tick(0.1f);
    // The mask removes the highest byte, so only the three colour bytes are compared.
    return display->ReadPixels()[100] & 0xffffff;
  };
  const std::uint32_t before = pixel();
  effects->UseShader(Shader::Find("Lumaro/Colour Correction"));
  EXPECT_EQ(pixel(), before) << "curves that change nothing";
  camera->Owner()->SetActive(false);
  // The first curve falls from 1 to 0, so a red byte of 64 should become 191. The tolerance of 2
  // allows for rounding.
  effects->SetCurves({{{0, 1, -1, -1}, {1, 0, -1, -1}}}, {}, {});
  camera->Owner()->SetActive(true);
  EXPECT_NEAR(static_cast<int>(pixel() & 255), 255 - static_cast<int>(before & 255), 2) << "red turned round";
  // A table with a single white pixel has to turn every colour into white.
  const Ref<Texture2D> white = Texture2D::Create(1, 1);
  white->Pixels()[0] = 0xffffffff;
  white->Apply();
  effects->SetTexture(white);
  EXPECT_EQ(pixel(), 0xffffffu) << "a colour table of the caller";
}

}  // namespace lumaro
