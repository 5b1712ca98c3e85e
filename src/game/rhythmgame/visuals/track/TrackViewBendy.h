#pragma once
#include "data/Ptr.h"
#include "engine/render/MeshCollider.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class SessionTrackSkinAssetLoader;
class TrackControllerViewLanesFeedback;

// Draws the lanes of the track and detects touches on them. It also tells the shaders how the track bends and fades.
// The track and its objects are actually straight and only drawn as if they were bent. For songs,
// TrackViewBendyRhythmGame controls it.
class TrackViewBendy final : public Component {
 public:
  // In half lane widths. Touches beside the track still count for its outer lanes.
  static constexpr float COLLIDER_SIDE_EXTENSION = 10;
  static constexpr int NUM_TRACK_POINTS_IN_LENGTH = 20;
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;

  struct PopulationData {
    Ptr<TrackSkin> Skin;  // can be null
    bool IsDeluxeMode = false;
    Color TrackGlowColor;
    Ref<lumaro::TrackSplineData> TrackSplineData;
    Ref<lumaro::TrackSplineBeatmapData> TrackSplineBeatmapData;
  };
  void Populate(const PopulationData& data);
  void RefreshSkin(const Ptr<TrackSkin>& skin);
  void Tick(double songTime);
  void FoldAway(float share);  // 0: the whole track is visible; 1: it has gone, from its far end to the player

  TrackControllerViewLanesFeedback* LanesFeedback() const { return lanesFeedback.get(); }
  const Ref<MeshCollider>& TrackCollider() const { return trackCollider; }
  bool IsLoadingTrackSkin() const { return isLoadingTrackSkin; }
  void OnDestroyed() override;

 private:
  void EnsureTrackMesh();
  void BuildTrackMesh();
  void TellShaders(float foldedAway = 0) const;
  void PlaceShine();
  Color ColorAt(float progress) const;
  void OnSkinLoaded(const TrackSkin& skin, const Ref<Texture>& texture);

  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};
  Ref<SceneObject> visualRoot;
  Ref<Material> trackMaterial, trackMaterialDeluxe;
  bool vertGradient = false;  // from the bottom edge to the end of the gradient; white after that
  Color bottomGradient, topGradient;
  float gradientEndSplineProgress = 0.5f;
  Ref<TrackControllerViewLanesFeedback> lanesFeedback;
  Ref<Transform> shineTransform;
  Vec3 shineNormalisedPosition;  // x: from 0 to 1 across the track, y: along the track, z: above it
  bool tintTrack = false;

  PopulationData populationData;
  Ref<MeshRenderer> trackRenderer;
  Ref<MeshCollider> trackCollider;
  Ref<Material> trackMaterialInstance;
  Ref<Texture> trackOriginalTexture;  // can be null: the shader then paints the lanes
  Vec2 trackOriginalTextureScale, trackOriginalTextureOffset;
  Ptr<TrackSkin> shownSkin;  // the skin whose picture is loaded or loading
  bool isLoadingTrackSkin = false;
  int skinRequests = 0;  // used to ignore the result of an old request

 public:
  using Authored =
      Fields<Component, &TrackViewBendy::visualRoot, &TrackViewBendy::trackMaterial,
             &TrackViewBendy::trackMaterialDeluxe, &TrackViewBendy::vertGradient, &TrackViewBendy::bottomGradient,
             &TrackViewBendy::topGradient, &TrackViewBendy::gradientEndSplineProgress, &TrackViewBendy::lanesFeedback,
             &TrackViewBendy::shineTransform, &TrackViewBendy::shineNormalisedPosition, &TrackViewBendy::tintTrack>;
};

}  // namespace lumaro
