#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshProvider.h"

#include "engine/assets/Resources.h"
#include "game/rhythmgame/notes/SwitchHoldSpline.h"
#include "game/rhythmgame/visuals/ribbons/RhythmGameSplineMeshFactory.h"

namespace lumaro {

Ref<RhythmGameSplineMeshProvider> RhythmGameSplineMeshProvider::OfTheGame() {
  return Resources::Load<RhythmGameSplineMeshProvider>("Managed/song/notes/RibbonPieces");
}

auto RhythmGameSplineMeshProvider::PiecesOf(RibbonPart part) const -> Pieces {
  switch (part) {
    case RibbonPart::Body: break;
    case RibbonPart::CheckpointBody: return {BaseFrontMeshCP, BaseRepeatMeshCP, BaseEndMeshCP};
    case RibbonPart::DeluxeBody: return {BaseFrontMeshDeluxe, BaseRepeatMeshDeluxe, BaseEndMeshDeluxe};
    case RibbonPart::Rim: return {BaseFrontMeshRimCP, BaseRepeatMeshRimCP, BaseEndMeshRimCP};
    case RibbonPart::Inner: return {DotMesh, InnerRepeatMesh, InnerEndMesh};
    case RibbonPart::Haze: return {HazeFrontMesh, HazeRepeatMesh, HazeEndMesh};
  }
  return {BaseFrontMesh, BaseRepeatMesh, BaseEndMesh};
}

const Ref<Mesh>& RhythmGameSplineMeshProvider::MeshOf(RibbonPart part, bool isBasic) {
  Ref<Mesh>& mesh = meshes[{part, isBasic}];
  if (!mesh && PiecesOf(part).end.mesh) mesh = RhythmGameSplineMeshFactory::CreateMesh(*this, part, isBasic);
  return mesh;
}

float RhythmGameSplineMeshProvider::Scale() const {
  return SwitchHoldSpline::kTileWidthInLanes / (BaseRepeatMesh.mesh->Box().extents.z * 2);
}

float RhythmGameSplineMeshProvider::LengthInLanes(const Piece& piece, float laneWidth) const {
  if (!piece.mesh) return 0;
  const float length = piece.mesh->Box().extents.x * 2;
  return piece.uniformStretch ? length * Scale() : length / laneWidth;
}

}  // namespace lumaro
