/*
 * Draws a row of bars, those below the level in the ink and the others in faint chalk.
 */
#include "game/ui/theme/LevelBars.h"

#include "game/ui/theme/ShapeMesh.h"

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

void LevelBars::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  if (count < 1) return;
  ShapeMesh shape(mesh, *this);
  // A gap is 0.4 of a bar. Four bars and three gaps make 5.2 widths, so 76 units give bars of
  // about 14.6.
  const float bars = static_cast<float>(count), width = rect.width / (bars + (bars - 1) * 0.4f), step = width * 1.4f;
  const Color tint = Tint(), on = Theme::ColorOf(ink);
  for (int i = 0; i < count; ++i) {
    // The maximum keeps a single bar from dividing zero by zero.
    const float height = rect.height * (rising ? 0.56f + 0.44f * static_cast<float>(i) / std::max(1.0f, bars - 1) : 1);
    Color color = i < level ? Color{on.r * tint.r, on.g * tint.g, on.b * tint.b, on.a * tint.a} : Color{light::kChalk.r, light::kChalk.g, light::kChalk.b, 0.22f};
    shape.Fill({rect.x + step * static_cast<float>(i), rect.y, width, height}, width * 0.3f, color);
  }
}

}  // namespace lumaro
