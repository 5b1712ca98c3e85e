#include "game/frontend/profile/customisations/TrackSkinPreviewUI.h"

#include "core/injection/DiInjector.h"
#include "engine/scene/EngineObject.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/RawImage.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/config/values/TrackSkinExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetView.h"
#include "game/rhythmgame/visuals/track/TrackViewBendy.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.model.h"

namespace lumaro {

static constexpr int kTrackLayer = 1;  // no other camera of the menus draws this layer

void TrackSkinPreviewUI::Setup(const Ptr<LiveOpsTrackSkinTemplate>& skinTemplate) {
  const auto& settings = skins->TrackSkinSettings;
  const bool hasStandIn = settings && settings->defaultSkin() == skinTemplate.get() && settings->defaultPreviewSkin();
  const Ptr<LiveOpsTrackSkinTemplate> shown = hasStandIn ? Ptr(settings->defaultPreviewSkin()) : skinTemplate;
  if (image3DRender) image3DRender->Owner()->SetActive(true);
  if (shown == trackSkin) return;
  trackSkin = shown;
  itemLoadingCounter = 0;

  const bool hasGradient = bool(shown->backgroundDefaultGradiant);
  backgroundGradient->Owner()->SetActive(hasGradient);
  if (hasGradient) backgroundGradient->SetGradient(ToGradient(*shown->backgroundDefaultGradiant));
  for (const Ref<Graphic>& graphic : vfxColorGraphics) graphic->SetTint(GetColorFromInt(shown->vfxColor));
  ShowPicture(*topBGImg, shown->topBgImage, shown->topBgTexture());
  if (circleImg) {
    circleImg->Placement()->SetLocalScale(TrackSkinExtensions::TopCircleScale(shown.get()));
    ShowPicture(*circleImg, shown->topCircleImage, shown->topCircleTexture());
  }
  const bool hasTexture =
      TrackSkinExtensions::GetBackgroundType(skinTemplate.get()) == eTrackSkinBackgroundType::Texture;
  if (defaultTextureBG) defaultTextureBG->SetActive(hasTexture);
  ShowPicture(*textureBG, hasTexture ? shown->bottomBgImage : nullptr, hasTexture ? shown->bottomBgTexture() : nullptr);

  if (trackSkinsInitialised) {
    trackViewBendySkin->RefreshSkin(trackSkin);
    trackAccuracyTargetView->RefreshSkin(trackSkin);
  } else if (!trackServices) {
    InstantiateTrack();
  }
  newTrackSkinToLoad = true;
  render->SetEnabled(false);  // without its picture, the track is white
  AddItemLoading();
}

void TrackSkinPreviewUI::HideImage3DRender() {
  if (!image3DRender) return;
  image3DRender->Owner()->SetActive(false);
  image3DRender->CleanRender();
}

// ---- Pictures

void TrackSkinPreviewUI::ShowPicture(DynamicContextImage& image, const Ptr<imagestreaming::StreamableImage>& streamed,
                                     assets::EngineAsset* asset) {
  image.Clear();
  image.Target()->Owner()->SetActive(false);  // hidden until the new picture has loaded
  if (!streamed && !asset) return;
  AddItemLoading();
  auto loaded = [this, skin = trackSkin] {
    if (skin != trackSkin) return;
    AlignTopImg();
    if (defaultTextureBG && textureBG->Target()->Owner()->ActiveSelf()) defaultTextureBG->SetActive(false);
    DoneItemLoading();
  };
  if (streamed) image.SetImage({.streamingImage = streamed}, {this, loaded});
  else image.SetImage({.imageAsset = asset}, {this, loaded});
}

// The sky of some skins is aligned with the circle. Other skies are aligned with the upper edge.
void TrackSkinPreviewUI::AlignTopImg() {
  RectTransform& place = *As<RectTransform>(topBGImg->Placement());
  if (!trackSkin->topBgAlignsToCircle) {
    place.SetPivot({0.5f, 1});
    place.SetAnchorMin({0, 1});
    place.SetAnchorMax({1, 1});
    place.SetAnchoredPosition({});
    return;
  }
  place.SetPivot({0.5f, 0.5f});
  place.SetPosition(topCircle->Position());
  place.SetAnchoredPosition(place.AnchoredPosition() + Vec2{0, trackSkin->topBgCircleAlignOffset});
}

// ---- Loading

void TrackSkinPreviewUI::AddItemLoading() {
  ++itemLoadingCounter;
  RefreshLoading();
}

void TrackSkinPreviewUI::DoneItemLoading() {
  if (itemLoadingCounter < 0) Logger::Warn("Loading count not setup. Call AddItemLoading first.");
  --itemLoadingCounter;
  RefreshLoading();
}

void TrackSkinPreviewUI::RefreshLoading() { loadingState->SetStateActive("IsLoading", itemLoadingCounter > 0); }

void TrackSkinPreviewUI::OnUpdate() {
  // The track's layout needs the size of its camera's picture, which exists only when the dialog is visible.
  if (!trackSkinsInitialised && image3DRender && image3DRender->HasTexture()) Init3DSkin();
  if (!newTrackSkinToLoad || !trackSkinsInitialised) return;
  if (trackViewBendySkin->IsLoadingTrackSkin() || trackAccuracyTargetView->IsLoadingTrackSkin()) return;
  newTrackSkinToLoad = false;
  render->SetEnabled(true);
  DoneItemLoading();
}

// ---- The track

void TrackSkinPreviewUI::InstantiateTrack() {
  image3DRender = engine::Instantiate(*image3DPrefab);
  SceneObject& track = *image3DRender->Owner();
  track.layer = kTrackLayer;
  GetChildren(track, [](SceneObject& part) {
    part.layer = kTrackLayer;
    return false;
  });
  const auto installer = New<DiInstallerCallback>(Callback<DiEngineContainer&>{this, &TrackSkinPreviewUI::BindTrack});
  trackServices = DiContext::Create<DiContext>("SkinTrack", {installer}, container.get());
  trackServices->Container()->Inject(track);
  trackViewBendySkin = track.GetComponentInChildren<TrackViewBendy>();
  trackAccuracyTargetView = track.GetComponentInChildren<TrackAccuracyTargetView>();
  image3DRender->SetTargetRawImage(render);
}

void TrackSkinPreviewUI::BindTrack(DiEngineContainer& services) {
  services.Bind<TrackGeneratorFactory>();
  const auto copies = New<TemplateCopies>(*services.Resolve<DrovikAssetLoader>());
  copies->Bind<RhythmGameMaterialProvider>(services, gameConfig->GameplayAssets->RhythmGameMaterialProvider());
  services.Bind<TemplateCopies>().FromInstanceInjected(copies);
}

void TrackSkinPreviewUI::Init3DSkin() {
  trackSkinsInitialised = true;
  DiEngineContainer& services = *trackServices->Container();
  auto& song = *services.Resolve<BeatmapInstance>();
  const auto& owned = services.Resolve<logic::UserBeatmaps>()->Songs();
  if (!song.BeatmapTemplate() && !owned.empty()) song.SetupWithBeatmap(owned[0].template_(), nullptr);

  const auto track = New<TrackSplineData>();
  services.Resolve<TrackGeneratorFactory>()
      ->GetTrackCreatorForBeatmap(song.BeatmapTemplate().get())
      ->PopulateTrackSplineData(*track, image3DRender->Cam());
  const auto lanes = services.Create<TrackSplineBeatmapData>();
  lanes->PopulateTrackSplineBeatmapData(*track, song);

  trackViewBendySkin->Populate(
      {.Skin = trackSkin,
       .TrackGlowColor = GetColorFromInt(trackSkin->vfxColor),
       .TrackSplineData = track,
       .TrackSplineBeatmapData = lanes});
  trackAccuracyTargetView->PerfectZoneLerpValue = 1;
  trackAccuracyTargetView->PerfectZoneIndentLerpValue = 1;
  trackAccuracyTargetView->Setup(
      {.Cam = image3DRender->Cam(),
       .Skin = trackSkin,
       .TrackSplineData = track,
       .TrackSplineBeatmapData = lanes,
       .BeatmapInstance = &song});
  trackAccuracyTargetView->ChangeIntensityGlowSpriteTint({1, 1, 1, 0});  // as at the start of a song
}

void TrackSkinPreviewUI::OnDestroyed() {
  if (image3DRender) Destroy(image3DRender->Owner());
  if (trackServices) Destroy(trackServices->Owner());
}

}  // namespace lumaro
