#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "model/imagestreaming.fwd.h"

namespace lumaro {

class DiContext;
class DiEngineContainer;
class DynamicContextImage;
class FlowMultiToggle;
class GradientCore;
class Image3DRender;
class RhythmGameMaterialProvider;
class TrackAccuracyTargetView;
class TrackViewBendy;

// Shows a skin on its own track, as it looks in a song: lanes, perfect zone and backgrounds. Shows a loading state
// until all pictures have loaded. The track is part of the 3D world and has its own services. Both are destroyed with
// the preview. Template: Managed/TrackSkinPreviewDialog; the track is Managed/profile/SkinTrack.
class TrackSkinPreviewUI final : public UIElement {
 public:
  // The default skin has no pictures, so another one is used.
  void Setup(const Ptr<LiveOpsTrackSkinTemplate>& skinTemplate);
  void HideImage3DRender();  // stops drawing the track until the next Setup

  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void ShowPicture(DynamicContextImage& image, const Ptr<imagestreaming::StreamableImage>& streamed,
                   assets::EngineAsset* asset);
  void AlignTopImg();
  void AddItemLoading();
  void DoneItemLoading();
  void RefreshLoading();
  void InstantiateTrack();
  void BindTrack(DiEngineContainer& services);
  void Init3DSkin();

  Inject<DiContainer> container;
  Inject<config::GameConfig> gameConfig;
  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> skins;

  Ref<GradientCore> backgroundGradient;
  Ref<DynamicContextImage> topBGImg, circleImg, textureBG;
  Ref<SceneObject> defaultTextureBG;  // shown while textureBG has no picture; can be null
  Ref<RectTransform> topCircle;       // the upper background can be aligned with it
  std::vector<Ref<Graphic>> vfxColorGraphics;
  Ref<RawImage> render;               // shows the track
  Ref<Image3DRender> image3DPrefab;   // the track and its camera
  Ref<FlowMultiToggle> loadingState;  // "IsLoading"

  Ptr<LiveOpsTrackSkinTemplate> trackSkin;  // the skin that is shown
  Ref<DiContext> trackServices;
  Ref<Image3DRender> image3DRender;
  Ref<TrackViewBendy> trackViewBendySkin;
  Ref<TrackAccuracyTargetView> trackAccuracyTargetView;
  int itemLoadingCounter = 0;
  bool newTrackSkinToLoad = false;  // the track is still loading its pictures
  bool trackSkinsInitialised = false;

 public:
  using Self = TrackSkinPreviewUI;
  using Authored =
      Fields<UIElement, &Self::backgroundGradient, &Self::topBGImg, &Self::circleImg, &Self::textureBG,
             &Self::defaultTextureBG, &Self::topCircle, &Self::vfxColorGraphics, &Self::render, &Self::image3DPrefab,
             &Self::loadingState>;
};

}  // namespace lumaro
