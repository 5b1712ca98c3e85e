#include "game/frontend/rewardinfo/effects/LightRays.h"

#include <numbers>

#include "art/Papers.h"
#include "core/time/FrameClock.h"
#include "engine/scene/RectTransform.h"
#include "game/ui/widgets/ShapeMesh.h"

namespace lumaro {

static constexpr float kTurnsPerSecond = 0.02f, kFullTurn = 2 * std::numbers::pi_v<float>;

static Color Faded(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

static void AddRays(MeshBuilder& mesh, Vec2 middle, float reach, int count, float turn, Color color) {
  const float step = kFullTurn / static_cast<float>(count);
  const auto tip = [&](float angle) {
    return mesh.AddVertex(middle + Vec2{std::cos(angle), std::sin(angle)} * reach, Faded(color, 0), {});
  };
  for (int ray = 0; ray < count; ++ray) {
    const float angle = turn + step * static_cast<float>(ray);
    const int root = mesh.AddVertex(middle, color, {}), left = tip(angle + step * 0.22f),
              right = tip(angle - step * 0.22f);
    mesh.AddTriangle(root, left, right);
  }
}

void LightRays::OnUpdate() {
  if (Tint().a <= 0) return;
  turn += FrameClock::Current().DeltaTime() * kTurnsPerSecond * kFullTurn;
  MarkVerticesDirty();
}

void LightRays::PopulateMesh(MeshBuilder& mesh) {
  const float strength = Tint().a, reach = Area().Rect().width / 2;
  if (strength <= 0) return;
  const Vec2 middle = Area().Rect().Center();
  AddRays(mesh, middle, reach, 10, turn, Faded(light::kLampEdge, 0.5f * strength));
  AddRays(mesh, middle, reach * 0.62f, 14, -1.6f * turn, Faded(light::kLamp, 0.36f * strength));
  const float glow = reach * 0.2f;
  ShapeMesh(mesh, *this)
      .Halo({middle.x - glow, middle.y - glow, 2 * glow, 2 * glow}, glow, glow * 1.34f,
            Faded(light::kLamp, 0.8f * strength), 2 * glow);
}

}  // namespace lumaro
