#pragma once
#include "data/Ptr.h"
#include "engine/render/MeshCollider.h"
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro {

class SessionTrackSkinAssetLoader;
class TrackControllerViewLanesFeedback;

// The lanes as they are drawn and touched. It also tells all shaders how the track bends and fades: everything on it,
// and the track itself, is straight and only looks bent. A song's track is fed by TrackViewBendyRhythmGame.
class TrackViewBendy final : public Component {
 public:
  // half lanes: fingers beside the track still play its outer lanes
  static constexpr float COLLIDER_SIDE_EXTENSION = 10;
  static constexpr int NUM_TRACK_POINTS_IN_LENGTH = 20;
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;

  struct PopulationData {
    Ptr<TrackSkin> Skin;  // may be none
    bool IsDeluxeMode = false;
    Color TrackGlowColor;
    Ref<lumaro::TrackSplineData> TrackSplineData;
    Ref<lumaro::TrackSplineBeatmapData> TrackSplineBeatmapData;
  };
  void Populate(const PopulationData& data);
  void RefreshSkin(const Ptr<TrackSkin>& skin);
  void Tick(double songTime);

  TrackControllerViewLanesFeedback* LanesFeedback() const { return lanesFeedback.get(); }
  const Ref<MeshCollider>& TrackCollider() const { return trackCollider; }
  bool IsLoadingTrackSkin() const { return isLoadingTrackSkin; }
  void OnDestroyed() override;

 private:
  void EnsureTrackMesh();
  void BuildTrackMesh();
  void TellShaders() const;
  void PlaceShine();
  Color ColorAt(float progress) const;
  void OnSkinLoaded(const TrackSkin& skin, const Ref<Texture>& texture);

  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};
  Ref<SceneObject> visualRoot;
  Ref<Material> trackMaterial, trackMaterialDeluxe;
  bool vertGradient = false;  // from the bottom edge to where it ends; white beyond
  Color bottomGradient, topGradient;
  float gradientEndSplineProgress = 0.5f;
  Ref<TrackControllerViewLanesFeedback> lanesFeedback;
  Ref<Transform> shineTransform;
  Vec3 shineNormalisedPosition;  // x across the track from 0 to 1, y along it, z above it
  bool tintTrack = false;

  PopulationData populationData;
  Ref<MeshRenderer> trackRenderer;
  Ref<MeshCollider> trackCollider;
  Ref<Material> trackMaterialInstance;
  Ref<Texture> trackOriginalTexture;
  Vec2 trackOriginalTextureScale, trackOriginalTextureOffset;
  Ptr<TrackSkin> shownSkin;  // whose lane image is there or on its way
  bool isLoadingTrackSkin = false;
  int skinRequests = 0;  // the answer to an older request is dropped

 public:
  using Authored =
      Fields<Component, &TrackViewBendy::visualRoot, &TrackViewBendy::trackMaterial,
             &TrackViewBendy::trackMaterialDeluxe, &TrackViewBendy::vertGradient, &TrackViewBendy::bottomGradient,
             &TrackViewBendy::topGradient, &TrackViewBendy::gradientEndSplineProgress, &TrackViewBendy::lanesFeedback,
             &TrackViewBendy::shineTransform, &TrackViewBendy::shineNormalisedPosition, &TrackViewBendy::tintTrack>;
};

}  // namespace lumaro
