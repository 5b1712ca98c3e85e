#include "game/componentlibrary/song/RhythmGameTrackMeshElement.h"

#include "engine/render/Mesh.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

RhythmGameTrackMeshElement::Place RhythmGameTrackMeshElement::PlaceBetween(
    float startPositionLerp, float endPositionLerp) {
  if (!originalHeight) originalHeight = Placement()->LocalPosition().y * Placement()->LocalScale().y;
  const TrackSpline::TrackSplinePoint near = trackSplineData->CalculatePositionAndOrientOnSpline(1),
                                      far = trackSplineData->CalculatePositionAndOrientOnSpline(0);
  Place place;
  place.along = DirectionOf(near.direction);
  place.up = DirectionOf(near.normal);
  Placement()->SetRotation(
      Quat::LookRotation(DirectionOf(Cross(place.along, place.up)) * tangentDirMultiplier, place.up));
  place.start = near.position + (far.position - near.position) * startPositionLerp;
  place.end = near.position + (far.position - near.position) * endPositionLerp;
  const Mesh& mesh = *GetComponent<MeshHolder>()->SharedMesh();
  const float trackWidth = trackSplineBeatmapData->LaneWidth * static_cast<float>(trackSplineBeatmapData->NumLanes);
  place.widthScale = trackWidthFractionMultiplier * trackWidth /
                     (2 * (controlMesh ? *controlMesh : mesh).Box().extents.z * meshWidthFraction);
  place.upOffset = *originalHeight + mesh.Box().extents.y * (1 - 2 * std::clamp(meshAnchor.y, 0.0f, 1.0f));
  return place;
}

void RhythmGameTrackMeshElement::Setup(float startPositionLerp, float endPositionLerp) {
  Place place = PlaceBetween(startPositionLerp, endPositionLerp);
  place.start = place.start - place.along * trackExtension;
  const Vec3 span = place.end - place.start;
  const Mesh& measured = controlMesh ? *controlMesh : *GetComponent<MeshHolder>()->SharedMesh();
  const float lengthScale = span.Length() / (2 * measured.Box().extents.x) * meshLengthFraction,
              heightScale = std::min(lengthScale, place.widthScale);
  Placement()->SetLocalScale(Vec3{lengthScale, heightScale, place.widthScale} * scaleMultiplier);
  Placement()->SetPosition(
      place.start + span * std::clamp(meshAnchor.x, 0.0f, 1.0f) + place.up * (place.upOffset * heightScale));
  SetupMaterial();
}

void RhythmGameTrackMeshElement::SetupLengthOnly(float startPositionLerp, float endPositionLerp) {
  const Place place = PlaceBetween(startPositionLerp, endPositionLerp);
  const Vec3 span = place.end - place.start;
  const float lengthScale = span.Length() / (2 * GetComponent<MeshHolder>()->SharedMesh()->Box().extents.x);
  Placement()->SetLocalScale(Vec3{lengthScale, place.widthScale, place.widthScale} * scaleMultiplier);
  Placement()->SetPosition(place.start + span * std::clamp(meshAnchor.x, 0.0f, 1.0f) + place.up * place.upOffset);
  SetupMaterial();
}

void RhythmGameTrackMeshElement::SetupMaterial() {
  materialProvider->GiveMaterials(*GetComponent<MeshRenderer>(), materialType, materialTypes);
}

Ref<Mesh> RhythmGameTrackMeshElement::CreateMeshForFade(float fadeStartFraction, float fadeEndFraction, bool fadeOnly) {
  const Mesh& original = *GetComponent<MeshHolder>()->SharedMesh();
  Ref<Mesh> mesh = Mesh::Copy(original);
  mesh->SetName(original.Name() + "_WithFade");
  std::vector<Vec3> vertices(original.Vertices().begin(), original.Vertices().end());
  std::vector<Vec4> uv(original.Uv(0).begin(), original.Uv(0).end());
  std::vector<Color> colors(original.Colors().begin(), original.Colors().end());
  colors.resize(vertices.size());
  const float low = original.Box().center.x - original.Box().extents.x, length = original.Box().extents.x * 2;
  auto placeOf = [&](float fraction) {
    return low + std::clamp(fadeOnly ? 1 - fraction : fraction, 0.0f, 1.0f) * length;
  };
  const float fadeStart = placeOf(fadeStartFraction), fadeEnd = placeOf(fadeEndFraction);
  if (fadeOnly) {
    for (std::size_t i = 0; i < vertices.size(); ++i)
      colors[i].a = fadeEnd != fadeStart ? std::clamp((fadeEnd - vertices[i].x) / (fadeEnd - fadeStart), 0.0f, 1.0f)
                                         : vertices[i].x <= fadeStart;
    mesh->SetColors(colors);
    return mesh;
  }
  // Moves the middle of the mesh to the start of the fade, and the far end to its end.
  auto [lowest, highest] = std::ranges::minmax(uv.empty() ? std::vector<Vec4>{{}} : uv, {}, &Vec4::x);
  for (std::size_t i = 0; i < vertices.size(); ++i) {
    const float share = (vertices[i].x - low) / length;
    if (share >= 0.1f) vertices[i].x = share < 0.9f ? fadeStart : fadeEnd;
    if (share < 0.9f) colors[i].a = 1;
    else colors[i] = Color{0, 0, 0, 0};
    if (i < uv.size()) uv[i].x = lowest.x + (highest.x - lowest.x) * (vertices[i].x - low) / length;
  }
  mesh->SetVertices(vertices);
  mesh->SetColors(colors);
  mesh->SetUv(0, uv);
  return mesh;
}

}  // namespace lumaro
