/*
 * Draws five rings around one centre, blended from faint chalk to their lit colours by the grade.
 * A changed grade only marks the vertices dirty; PopulateMesh then reads it.
 */
#include "game/ui/theme/GradeRings.h"

#include "game/ui/theme/ShapeMesh.h"
#include "game/ui/theme/Theme.h"

namespace lumaro {

void GradeRings::SetGrade(float value) {
  if (value == grade) return;
  grade = value;
  MarkVerticesDirty();
}

void GradeRings::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const float unit = std::min(rect.width, rect.height) / 100;  // the largest ring just fits into the rectangle
  ShapeMesh shape(mesh, *this);
  constexpr Color lit[] = {Rgb(0xfff6dc), Rgb(0xffeab8), Rgb(0xffd887), Rgb(0xf9bd62), Rgb(0xf0a03c)};
  const Color unlit{light::kChalk.r, light::kChalk.g, light::kChalk.b, 0.17f};
  for (int ring = 0; ring < 5; ++ring) {
    // At grade 2.5, rings 0 and 1 are fully lit, ring 2 is half blended and the others stay unlit.
    const Color color = Mixed(unlit, lit[ring], std::clamp(grade - static_cast<float>(ring), 0.0f, 1.0f));
    if (ring == 0) shape.Ring(rect.Center(), 5.25f * unit, 10.5f * unit, color);
    else shape.Ring(rect.Center(), (8 + static_cast<float>(ring) * 9.6f) * unit, 5.6f * unit, color);
  }
}

}  // namespace lumaro
