#include "game/ui/widgets/Dial.h"

#include <numbers>

#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void Dial::SetMarks(std::vector<float> shares) {
  marks = std::move(shares);
  MarkVerticesDirty();
}

void Dial::SetFillColor(Color color) {
  if (fillColor == color) return;
  fillColor = color;
  MarkVerticesDirty();
}

void Dial::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const Vec2 middle = rect.Center();
  const float size = std::min(rect.width, rect.height), percent = size / 100, from = sweep < 1 ? -sweep / 2 : 0;
  const Papers& papers = Theme::CurrentPapers();
  ShapeMesh shape(mesh, *this);
  auto disc = [&](Vec2 at, float radius, Color color) {
    shape.Fill({at.x - radius, at.y - radius, 2 * radius, 2 * radius}, radius, color);
  };
  auto onRing = [&](float share) {
    const float angle = 2 * std::numbers::pi_v<float> * (from + sweep * share);
    return middle + Vec2{std::sin(angle), std::cos(angle)} * (43.5f * percent);
  };
  auto arc = [&](float share, Color color) {
    shape.Ring(middle, 43.5f * percent, 3.6f * percent, color, from, sweep * share);
    if (color.a < 1 || sweep * share >= 1) return;  // the round ends would overlap the ring
    disc(onRing(0), 1.8f * percent, color);
    disc(onRing(share), 1.8f * percent, color);
  };
  const Color glow = papers[4];
  shape.Halo({middle.x - size / 2, middle.y - size / 2, size, size}, size / 2, 100, {glow.r, glow.g, glow.b, 0.45f},
             /*depth=*/2);
  disc(middle, size / 2 + 5, papers[4]);
  disc(middle, size / 2, Mixed(papers[0], {0, 0, 0, 1}, 0.2f));
  arc(1, Mixed(Mixed(papers[0], {0, 0, 0, 1}, 0.2f), light::kChalk, 0.16f));
  if (Value() > 0) arc(Value(), fillColor.value_or(light::kLamp));
  for (float mark : marks)
    disc(onRing(mark), 3.4f * percent, mark <= Value() ? light::kLampCore : Mixed(papers[0], light::kChalk, 0.35f));
}

}  // namespace lumaro
