#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

class TrackSplineBeatmapData;
class TrackSplineData;

// A decoration that lies on a stretch of the track, as wide as the track. The mesh was cut with x along it and z
// across. Places are shares of the track, from 0 at the player's end to 1 at the far end.
class RhythmGameTrackMeshElement final : public Component {
 public:
  using Needs = MeshRenderer;

  void Setup(float startPositionLerp, float endPositionLerp);
  void SetupWithCenterPointAndLength(float centerPointLerp, float lengthLerp) {
    Setup(centerPointLerp - lengthLerp / 2, centerPointLerp + lengthLerp / 2);
  }
  void SetupLengthOnly(float startPositionLerp, float endPositionLerp);  // its height follows the width

  // A copy of its mesh that fades out between two places of its length, the second one or the first one transparent.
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

  Vec3 meshAnchor;  // x: where between the two places the object is; y: which height of the mesh lies on the track
  float tangentDirMultiplier = 1;          // -1: turned around
  float meshWidthFraction = 1;             // of the mesh, to cover
  float trackWidthFractionMultiplier = 1;  // so much of the track
  float meshLengthFraction = 1, scaleMultiplier = 1;
  float trackExtension = 0;  // world units that it reaches back beyond its start
  Ref<Mesh> controlMesh;     // measured instead of its own
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;
  std::vector<RhythmGameMaterialType> materialTypes;
  std::optional<float> originalHeight;  // of the object over the track, before it was first placed

 public:
  using Authored =
      Fields<Component, &RhythmGameTrackMeshElement::meshAnchor, &RhythmGameTrackMeshElement::tangentDirMultiplier,
             &RhythmGameTrackMeshElement::meshWidthFraction, &RhythmGameTrackMeshElement::trackWidthFractionMultiplier,
             &RhythmGameTrackMeshElement::meshLengthFraction, &RhythmGameTrackMeshElement::scaleMultiplier,
             &RhythmGameTrackMeshElement::trackExtension, &RhythmGameTrackMeshElement::controlMesh,
             &RhythmGameTrackMeshElement::materialType, &RhythmGameTrackMeshElement::materialTypes>;
};

}  // namespace lumaro
