#include "game/ui/widgets/GradeLight.h"

#include "art/Drawings.h"
#include "engine/render/Texture2D.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void GradeLight::SetGrade(float value) {
  if (value == grade && shown == 0) return;
  grade = value;
  shown = 0;
  MarkVerticesDirty();
}

void GradeLight::ShowUnlit(int nextGrade) {
  grade = static_cast<float>(nextGrade - 1);
  shown = nextGrade;
  MarkVerticesDirty();
}

void GradeLight::Flare(float size) {
  Placement()->SetLocalScale({size, size, 1});
  ScaleTo(*Placement(), {1, 1, 1}, Motion::kLampOn.seconds).Ease(Motion::kLampOn.ease);
}

Ref<Texture> GradeLight::MainTexture() const { return GlyphAtlas::Current().Picture(); }

void GradeLight::PopulateMesh(MeshBuilder& mesh) {
  constexpr Drawing kLights[] = {Drawing::Spark, Drawing::Candle, Drawing::Lantern, Drawing::Beacon, Drawing::Sun};
  constexpr Color kUnlit{.36f, .36f, .5f, .6f};
  const int drawing = std::clamp(shown > 0 ? shown : static_cast<int>(std::ceil(grade)), 1, 5);
  const Color light = Mixed(kUnlit, {1, 1, 1, 1}, std::clamp(grade - static_cast<float>(drawing - 1), 0.0f, 1.0f));
  const core::Rect rect = Area().Rect();
  const float side = std::min(rect.width, rect.height);
  const Color tint = Tint();
  ImageMesh{mesh, {light.r * tint.r, light.g * tint.g, light.b * tint.b, light.a * tint.a}}.Quad(
      {rect.Center().x - side / 2, rect.Center().y - side / 2, side, side}, UvOf(kLights[drawing - 1], side, *this));
}

}  // namespace lumaro
