#include "game/frontend/rewardinfo/effects/PaperFlakes.h"

#include "core/time/FrameClock.h"
#include "engine/scene/RectTransform.h"
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

static constexpr float kGravity = 900, kDrag = 2.6f, kRingSeconds = 0.55f, kFadeSeconds = 0.5f;

// Returns evenly spread values between 0 and 1. Each `step` gives another order. The values look random but never
// cluster.
static float Spread(int index, float step) { return std::fmod(static_cast<float>(index + 1) * step, 1.0f); }

void PaperFlakes::Burst(int count) {
  const Papers& papers = Theme::CurrentPapers();
  const Color colors[] = {light::kLampCore, papers[4], light::kLamp, papers[5], papers[3]};
  const float force = Area().Rect().width * 1.7f;
  for (int i = 0; i < count; ++i) {
    const float direction = 6.2832f * Spread(i, 0.618034f), speed = force * (0.25f + 0.75f * Spread(i, 0.414214f));
    flakes.push_back(
        {.velocity = Vec2{std::cos(direction), std::sin(direction) + 0.45f} * speed,
         .turn = direction,
         .spin = 14 * Spread(i, 0.732051f) - 7,
         .size = 9 + 13 * Spread(i, 0.236068f),
         .secondsLeft = 1.3f + 1.5f * Spread(i, 0.645751f),
         .color = colors[i % std::size(colors)]});
  }
  ringAge = 0;
}

void PaperFlakes::OnUpdate() {
  if (flakes.empty() && ringAge >= 1) return;
  const float seconds = FrameClock::Current().DeltaTime();
  for (Flake& flake : flakes) {
    flake.velocity = flake.velocity * std::exp(-kDrag * seconds) - Vec2{0, kGravity * seconds};
    flake.place = flake.place + flake.velocity * seconds;
    flake.turn += flake.spin * seconds;
    flake.secondsLeft -= seconds;
  }
  std::erase_if(flakes, [](const Flake& flake) { return flake.secondsLeft <= 0; });
  ringAge = std::min(1.0f, ringAge + seconds / kRingSeconds);
  MarkVerticesDirty();
}

void PaperFlakes::OnDisabled() {
  Graphic::OnDisabled();
  flakes.clear();
  ringAge = 1;
}

void PaperFlakes::PopulateMesh(MeshBuilder& mesh) {
  const Rect area = Area().Rect();
  if (ringAge < 1) {
    const float left = 1 - ringAge;
    Color color = light::kLampCore;
    color.a = 0.8f * left;
    ShapeMesh(mesh, *this).Ring(area.Center(), area.width * 0.7f * (1 - left * left * left), 44 * left * left, color);
  }
  for (const Flake& flake : flakes) {
    Color color = flake.color;
    color.a = std::min(1.0f, flake.secondsLeft / kFadeSeconds);
    const Vec2 middle = area.Center() + flake.place,
               along = Vec2{std::cos(flake.turn), std::sin(flake.turn)} * flake.size;
    // Narrower and wider, as if the flake tumbles.
    const Vec2 across = Vec2{-along.y, along.x} * (0.65f * std::cos(flake.turn * 1.7f));
    const int first = mesh.AddVertex(middle - along, color, {});
    for (Vec2 corner : {middle + across, middle + along, middle - across}) mesh.AddVertex(corner, color, {});
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first + 2, first + 3, first);
  }
}

}  // namespace lumaro
