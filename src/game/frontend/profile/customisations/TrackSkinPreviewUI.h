#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"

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

// A skin on a track of its own, as it looks in a song: lanes, perfect zone and backgrounds. It says that it is loading
// until all pictures of the skin have come. The track stands in the world, with services of its own, and ends with the
// preview. Template: Managed/TrackSkinPreviewDialog; the track is Managed/profile/SkinTrack.
class TrackSkinPreviewUI final : public UIElement {
 public:
  void Setup(const Ptr<LiveOpsTrackSkinTemplate>& skinTemplate);  // for the default skin a stand-in is shown
  void HideImage3DRender();                                       // until the next Setup; nothing is drawn meanwhile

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
  Ref<RectTransform> topCircle;  // to which the upper background can be aligned
  std::vector<Ref<Graphic>> vfxColorGraphics;
  Ref<RawImage> render;               // shows the track
  Ref<Image3DRender> image3DPrefab;   // the track, with its camera
  Ref<FlowMultiToggle> loadingState;  // "IsLoading"

  Ptr<LiveOpsTrackSkinTemplate> trackSkin;  // the one shown
  Ref<DiContext> trackServices;
  Ref<Image3DRender> image3DRender;
  Ref<TrackViewBendy> trackViewBendySkin;
  Ref<TrackAccuracyTargetView> trackAccuracyTargetView;
  int itemLoadingCounter = 0;
  bool newTrackSkinToLoad = false;  // the track is still changing its pictures
  bool trackSkinsInitialised = false;

 public:
  using Self = TrackSkinPreviewUI;
  using Authored =
      Fields<UIElement, &Self::backgroundGradient, &Self::topBGImg, &Self::circleImg, &Self::textureBG,
             &Self::topCircle, &Self::vfxColorGraphics, &Self::render, &Self::image3DPrefab, &Self::loadingState>;
};

}  // namespace lumaro
