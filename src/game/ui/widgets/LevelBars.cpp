/*
 * Draws a row of bars, of which the first ones are lit, or a cross. The setters only mark the
 * vertices dirty when a value changes, and PopulateMesh then builds the shapes again.
 */
#include "game/ui/widgets/LevelBars.h"

#include "engine/render/Texture2D.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/ShapeMesh.h"

namespace lumaro {

void LevelBars::SetLevel(int value) {
  if (value == level) return;
  level = value;
  MarkVerticesDirty();
}

void LevelBars::SetInk(Ink value) {
  if (value == ink) return;
  ink = value;
  MarkVerticesDirty();
}

Ref<Texture> LevelBars::MainTexture() const { return GlyphAtlas::Current().Picture(); }

void LevelBars::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  if (count < 1) return;
  ShapeMesh shape(mesh, *this);
  // The gaps are 0.4 bars wide: three bars and two gaps make 3.8 widths, which fill the rect
  // exactly.
  const float bars = static_cast<float>(count), width = rect.width / (bars + (bars - 1) * 0.4f), step = width * 1.4f;
  const Color tint = Tint(), on = Theme::ColorOf(ink);
  // Only equal bars turn into a cross; a rising row at level 0 keeps its bars, all unlit.
  if (!rising && level <= 0) {
    const float side = rect.height * 0.9f;
    return ImageMesh{mesh, on}.Quad(
        {rect.Center().x - side / 2, rect.Center().y - side / 2, side, side}, UvOf(Sign::Close, side, *this));
  }
  for (int i = 0; i < count; ++i) {
    // Three rising bars get 0.56, 0.78 and 1 of the height.
    const float height = rect.height * (rising ? 0.56f + 0.44f * static_cast<float>(i) / std::max(1.0f, bars - 1) : 1);
    Color color = i < level ? Color{on.r * tint.r, on.g * tint.g, on.b * tint.b, on.a * tint.a}
                            : Color{light::kChalk.r, light::kChalk.g, light::kChalk.b, 0.22f};
    shape.Fill({rect.x + step * static_cast<float>(i), rect.y, width, height}, width * 0.3f, color);
  }
  // The texture holds letters, so plain shapes must all sample its white spot. The cross returns
  // earlier because it needs its own place in the texture.
  const Vec2 white = GlyphAtlas::Current().WhiteSpot();
  for (MeshBuilder::Vertex& vertex : mesh.vertices) vertex.uv[0] = {white.x, white.y, 0, 0};
}

}  // namespace lumaro
