#include "game/rhythmgame/music/MeshSplineEqualizerCore.h"

namespace lumaro {

void MeshSplineEqualizerCore::StartListening() {
  if (isListening || !musicEQController) return;
  isListening = true;
  musicEQController->AddListener(numSamples, this);
}

void MeshSplineEqualizerCore::OnDisabled() {
  if (std::exchange(isListening, false) && musicEQController) musicEQController->RemoveListener(numSamples, this);
}

void MeshSplineEqualizerCore::OnPopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const std::pair shape(rect.Size(), image->PreserveAspect());
  if (!outline || outlineShape != shape) {
    outlineShape = shape;
    outline = MeshSpline::CreateForMesh(&meshSpline, shape.first, shape.second).value_or(MeshSpline());
  }
  const core::Rect picture = OuterUv();
  const std::span<const float> loudness = Samples();
  const float length = outline->SplineTotalLength(),
              step = length / static_cast<float>(std::max<std::size_t>(loudness.size(), 1));
  if (length <= 0) return;
  for (std::size_t i = 0; i < loudness.size(); ++i) {
    const MeshSpline::Place place = outline->At(step * (static_cast<float>(i) + 0.5f));
    const Vec2 half = place.along * (step * (1 - gapFraction) / 2),
               foot = place.point + place.normal * (rect.width * shapeOffset);
    const Vec2 height = place.normal * (rect.width * eqMaxHeight * loudness[i]);
    auto corner = [&](Vec2 at, Vec2 uv) {
      return MeshBuilder::Vertex{
          .position = {at, 0},
          .color = image->Tint(),
          .uv = {{picture.x + picture.width * uv.x, picture.y + picture.height * uv.y, 0, 0}}};
    };
    mesh.AddQuad(corner(foot - half, {0, 0}), corner(foot - half + height, {0, 1}),
                 corner(foot + half + height, {1, 1}), corner(foot + half, {1, 0}));
  }
}

}  // namespace lumaro
