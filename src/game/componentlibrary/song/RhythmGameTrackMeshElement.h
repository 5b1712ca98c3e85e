#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

class TrackSplineBeatmapData;
class TrackSplineData;

// A mesh that covers a section of the track and is as wide as the track. In the original mesh, x is the length and z is
// the width. Positions are shares of the track, from 0 at the player to 1 at the far end.
class RhythmGameTrackMeshElement final : public Component {
 public:
  using Needs = MeshRenderer;

  void Setup(float startPositionLerp, float endPositionLerp);
  void SetupWithCenterPointAndLength(float centerPointLerp, float lengthLerp) {
    Setup(centerPointLerp - lengthLerp / 2, centerPointLerp + lengthLerp / 2);
  }
  void SetupLengthOnly(float startPositionLerp, float endPositionLerp);  // the height is scaled with the width

  // Returns a copy of the mesh that fades out between two positions of its length.
  Ref<Mesh> CreateMeshForFade(float fadeStartFraction, float fadeEndFraction, bool fadeOnly);

 private:
  struct Place {
    Vec3 start, end, along, up;
    float widthScale = 1, upOffset = 0;
  };
  Place PlaceBetween(float startPositionLerp, float endPositionLerp);
  void SetupMaterial();

  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<RhythmGameMaterialProvider> materialProvider;

  Vec3 meshAnchor;  // x: the object's position between start and end; y: the height of the mesh that lies on the track
  float tangentDirMultiplier = 1;          // -1: in the opposite direction
  float meshWidthFraction = 1;             // the share of the mesh's width that is used
  float trackWidthFractionMultiplier = 1;  // the share of the track's width that is covered
  float meshLengthFraction = 1, scaleMultiplier = 1;
  float trackExtension = 0;  // how far the mesh extends before its start, in world units
  Ref<Mesh> controlMesh;     // if set, its size is used instead of the object's own mesh
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;
  std::vector<RhythmGameMaterialType> materialTypes;
  std::optional<float> originalHeight;  // the object's height above the track in the template

 public:
  using Authored =
      Fields<Component, &RhythmGameTrackMeshElement::meshAnchor, &RhythmGameTrackMeshElement::tangentDirMultiplier,
             &RhythmGameTrackMeshElement::meshWidthFraction, &RhythmGameTrackMeshElement::trackWidthFractionMultiplier,
             &RhythmGameTrackMeshElement::meshLengthFraction, &RhythmGameTrackMeshElement::scaleMultiplier,
             &RhythmGameTrackMeshElement::trackExtension, &RhythmGameTrackMeshElement::controlMesh,
             &RhythmGameTrackMeshElement::materialType, &RhythmGameTrackMeshElement::materialTypes>;
};

}  // namespace lumaro
