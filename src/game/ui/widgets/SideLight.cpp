#include "game/ui/widgets/SideLight.h"

#include "art/SongArt.h"
#include "engine/render/Display.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/ui/Canvas.h"
#include "game/ui/widgets/PageFrame.h"

namespace lumaro {

void SideLight::DrawAgain() {
  picture = nullptr;
  MarkVerticesDirty();
}

// The graphics driver can take the picture away while the game is in the background.
void SideLight::OnUpdate() {
  if (picture && picture->ContentsLost()) DrawAgain();
}

void SideLight::OnDisabled() {
  Graphic::OnDisabled();
  picture = nullptr;
}

Ref<Texture> SideLight::MainTexture() const { return picture; }

void SideLight::PopulateMesh(MeshBuilder& mesh) {
  constexpr float kLeastRoom = 100;                      // units on each side
  constexpr float kBrightness = 0.9f, kFadeFrom = 0.7f;  // of the way to the page
  const core::Rect rect = Area().Rect();
  const float room = (rect.width - PageFrame::WidthIn(rect.Size())) / 2;
  if (room < kLeastRoom || !Display::Current()) return;
  const Canvas* canvas = CanvasOf(*this);
  const float scale = (canvas ? canvas->ScaleFactor() : 1) / 2;  // half of the resolution is enough for soft shapes
  const int width = std::max(static_cast<int>(rect.width * scale), 1),
            height = std::max(static_cast<int>(rect.height * scale), 1);
  if (!picture || picture->Width() != width || picture->Height() != height) {
    if (!Shader::Find("Lumaro/Light Box")) ProvideSongArt();
    LightBox box = Theme::SelectedBox();
    box.x = 0.5f;
    box.y = 0.4f;
    box.figure = LightBox::Figure::None;
    picture = DrawBox(box, width, height);
  }
  const Color tint = Tint();
  auto corner = [&](float x, float y, float light) {
    const Vec2 at{rect.x + x, rect.y + y * rect.height};
    return mesh.AddVertex(Vec3{at.x, at.y, 0}, Color{tint.r, tint.g, tint.b, tint.a * light}, {x / rect.width, y});
  };
  auto strip = [&](float from, float to, float light, float lightAtTheEnd) {
    const int below = corner(from, 0, light), above = corner(from, 1, light);
    const int endAbove = corner(to, 1, lightAtTheEnd), endBelow = corner(to, 0, lightAtTheEnd);
    mesh.AddTriangle(below, above, endAbove);
    mesh.AddTriangle(endAbove, endBelow, below);
  };
  for (const bool isLeft : {true, false}) {
    auto across = [&](float part) { return isLeft ? room * part : rect.width - room * part; };
    strip(across(0), across(kFadeFrom), kBrightness, kBrightness);
    strip(across(kFadeFrom), across(1), kBrightness, 0);
  }
}

}  // namespace lumaro
