/*
 * Draws a sign once or several times in a row, as quads that take their picture from the shared
 * glyph atlas. The setters mark only what their value affects. PopulateMesh asks UvOf for the
 * picture's place, and UvOf rasterises the outline at the pixel size that the canvas needs.
 */
#include "game/ui/theme/Icon.h"

#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/theme/SignShapes.h"

namespace lumaro {

static constexpr int kSignFamily = -1;

void Icon::SetShown(Sign value) {
  if (value == sign) return;
  sign = value;
  MarkLayoutDirty();
  MarkVerticesDirty();
}

void Icon::SetInk(Ink value) {
  if (value == ink) return;
  ink = value;
  MarkVerticesDirty();
}

// PopulateMesh reads the rectangle and not this size, so marking the layout is enough.
void Icon::SetSize(float units) {
  if (units == size) return;
  size = units;
  MarkLayoutDirty();
}

void Icon::SetLit(int number) {
  if (number == lit) return;
  lit = number;
  MarkVerticesDirty();
}

Ref<Texture> Icon::MainTexture() const { return GlyphAtlas::Current().Picture(); }

core::Rect UvOf(Sign sign, float side, const Graphic& on) {
  const Canvas* canvas = CanvasOf(on);
  // Whole pixels between 8 and 256: a side of 43 at a scale of 1.2 gives 51.6, so 52.
  const int pixels =
      static_cast<int>(std::clamp(std::nearbyint(side * (canvas ? canvas->ScaleFactor() : 1)), 8.0f, 256.0f));
  const float step = kSignSide / static_cast<float>(pixels);
  const Outline& outline = OutlineOf(sign);
  return GlyphAtlas::Current()
      .FindShape(kSignFamily, static_cast<std::uint32_t>(sign), pixels,
                 [&](int y) {
                   // Samples lie in pixel centres. Row 0 is the lowest row of the sign, because y
                   // runs down in outlines.
                   const Vec2 first{step / 2, kSignSide - (static_cast<float>(y) + 0.5f) * step};
                   std::vector<float> coverage = outline.CoverageOfRow(first, step, pixels);
                   if (sign == Sign::Gem && first.y > 17)  // the lower half of a gem is darker
                     for (float& covered : coverage) covered *= 0.78f;
                   return coverage;
                 })
      .uv;
}

void Icon::PopulateMesh(MeshBuilder& mesh) {
  if (sign == Sign::None) return;
  const core::Rect rect = Area().Rect();
  // The length counts in sides: three signs with a Step of 1.2 need 3.4.
  const float length = 1 + Step() * static_cast<float>(count - 1), side = std::min(rect.width / length, rect.height);
  const Color tint = Tint();
  for (int i = 0; i < count; ++i) {
    const Color color = i < lit ? Theme::ColorOf(ink) : Color{light::kChalk.r, light::kChalk.g, light::kChalk.b, 0.22f};
    const float left = rect.Center().x + side * (Step() * static_cast<float>(i) - length / 2);
    ImageMesh{mesh, {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a}}.Quad(
        {left, rect.Center().y - side / 2, side, side}, UvOf(sign, side, *this));
  }
}

}  // namespace lumaro
