#include "game/frontend/rewardinfo/effects/SoftLight.h"

#include <numbers>

#include "engine/scene/RectTransform.h"

namespace lumaro {

void SoftLight::SetGradient(const Gradient& value) {
  gradient = value;
  MarkVerticesDirty();
}

void SoftLight::PopulateMesh(MeshBuilder& mesh) {
  if (gradient.colors.empty()) return;  // no box is shown yet
  constexpr int kRings = 6, kSides = 32;
  const core::Rect rect = Area().Rect();
  const Vec2 middle = rect.Center(), reach = rect.Size() * 0.5f;
  const auto colorAt = [this](float fromEdge) {
    const Color color = gradient.Evaluate(0.5f + 0.5f * fromEdge), tint = Tint();  // the first half is too dark
    const float strength = fromEdge * fromEdge * (3 - 2 * fromEdge);
    return Color{color.r * tint.r, color.g * tint.g, color.b * tint.b, tint.a * strength};
  };
  int inner = mesh.AddVertex(middle, colorAt(1), {});
  for (int ring = 1; ring <= kRings; ++ring) {
    const float share = static_cast<float>(ring) / kRings;
    const int outer = static_cast<int>(mesh.vertices.size());
    for (int side = 0; side < kSides; ++side) {
      const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(side) / kSides;
      mesh.AddVertex(middle + Vec2{std::sin(angle), std::cos(angle)} * reach * share, colorAt(1 - share), {});
    }
    for (int side = 0; side < kSides; ++side) {
      const int next = (side + 1) % kSides;
      mesh.AddTriangle(ring == 1 ? inner : inner + side, outer + side, outer + next);
      if (ring > 1) mesh.AddTriangle(outer + next, inner + next, inner + side);
    }
    inner = outer;
  }
}

}  // namespace lumaro
