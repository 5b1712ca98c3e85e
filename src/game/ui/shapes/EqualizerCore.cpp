#include "game/ui/shapes/EqualizerCore.h"

#include "engine/ui/ImageMesh.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

void EqualizerCore::SetSamples(std::span<const float> values) {
  if (std::ranges::equal(values, samples)) return;
  samples.assign(values.begin(), values.end());
  Redraw();
}

void AudioEqualizerCore::OnPopulateMesh(MeshBuilder& mesh) {
  if (equalizerInfo.shape == EqualizerShape::Circle) DrawCircle(mesh);
  else DrawRow(mesh);
}

void AudioEqualizerCore::DrawRow(MeshBuilder& mesh) const {
  const Rect place = Area().Rect();
  const float count = static_cast<float>(Samples().size()),
              width = place.width * (1 - equalizerInfo.gapFraction) / count;
  for (float bar = 0; const float sample : Samples()) {
    const float height = place.height * sample,
                left = place.x + bar++ / std::max(1.0f, count - 1) * (place.width - width);
    const float bottom = equalizerInfo.shape == EqualizerShape::Line ? place.Center().y - height / 2 : place.y;
    ImageMesh{mesh, image->Tint()}.Quad({left, bottom, width, height}, OuterUv());
  }
}

// Draws each bar at the top of the circle and then rotates it clockwise to its position.
void AudioEqualizerCore::DrawCircle(MeshBuilder& mesh) const {
  const Vec2 size = Area().Rect().Size();
  const float radius = std::min(size.x, size.y) / 2, step = 360 * kDegree / static_cast<float>(Samples().size());
  const float width = radius * step * (1 - equalizerInfo.gapFraction);
  for (float bar = 0; const float sample : Samples()) {
    ImageMesh{mesh, image->Tint()}.Quad(
        {-width / 2, radius, width, radius * equalizerInfo.shapeOffsetMultiplier * sample}, OuterUv());
    const float turn = -step * bar++;
    for (MeshBuilder::Vertex& corner : std::span(mesh.vertices).last(4))
      corner.position = Rotated(corner.position.xy(), turn);
  }
}

}  // namespace lumaro
