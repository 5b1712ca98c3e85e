#include "game/ui/widgets/Cover.h"

#include "engine/render/Texture.h"
#include "engine/tween/Tweens.h"
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

static constexpr float kPlaceholderLight = 0.25f;

void Cover::Show(const Ref<engine::Texture>& picture, bool lightsUp) {
  if (picture == Picture()) return;
  fadesIn = !Picture();
  SetPicture(picture);
  Tweens::KillAll(this);
  const float first = fadesIn ? 0 : kPlaceholderLight;
  SetLight(lightsUp ? first : 1);
  if (!lightsUp) return;
  ValueTo({this, &Cover::Light}, {this, &Cover::SetLight}, 1.0f, Motion::kLampOn.seconds)
      .Ease(Motion::kLampOn.ease)
      .Target(this)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

void Cover::SetLight(float share) {
  if (share == light) return;
  light = share;
  MarkVerticesDirty();
}

void Cover::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  core::Rect uv = UvRect();
  if (rect.width <= 0 || rect.height <= 0) return;
  // the picture is not loaded yet
  if (!MainTexture()) return ShapeMesh(mesh, *this).Fill(rect, radius, Theme::Raised());
  if (keepsRightPart) {
    const float fullWidth =
        rect.height * static_cast<float>(MainTexture()->Width()) / static_cast<float>(MainTexture()->Height());
    const float shown = std::min(1.0f, rect.width / fullWidth);
    uv = {uv.x + uv.width * (1 - shown), uv.y, uv.width * shown, uv.height};
  }
  const Color tint = Tint();
  const float brightness = fadesIn ? 1 : light, opacity = fadesIn ? light : 1;
  ShapeMesh(mesh, *this)
      .Fill(rect, radius, {tint.r * brightness, tint.g * brightness, tint.b * brightness, tint.a * opacity});
  for (MeshBuilder::Vertex& vertex : mesh.vertices)
    vertex.uv[0] = {uv.x + uv.width * (vertex.position.x - rect.x) / rect.width,
                    uv.y + uv.height * (vertex.position.y - rect.y) / rect.height, 0, 0};
}

}  // namespace lumaro
