#include "game/unused/UnusedFeature.h"

#include "game/unused/SceneryFeature.h"
#include "game/unused/app/CanvasActivationPooledGameObject.h"
#include "game/unused/app/ContextPauseDetection.h"
#include "game/unused/app/DestroyAfterTime.h"
#include "game/unused/debug/DebugOverlayScreenElement.h"
#include "game/unused/debug/DebugSongListEqualizer.h"
#include "game/unused/debug/FlyingCurrenciesTestScreen.h"
#include "game/unused/fields/FieldsFeature.h"
#include "game/unused/menus/AnimationEventFunctionCatcher.h"
#include "game/unused/menus/BeatmapLeaderboardScreenPlayerElement.h"
#include "game/unused/menus/ChestRewardElement.h"
#include "game/unused/menus/EmojiAutoLoader.h"
#include "game/unused/menus/MainMenuNavButton.h"
#include "game/unused/menus/ProfileFieldProviders.h"
#include "game/unused/menus/PrototypeScreenSongInfoElement.h"
#include "game/unused/motion/AnimSequencerWidgets.h"
#include "game/unused/motion/CurveMoveAction.h"
#include "game/unused/motion/EffectActions.h"
#include "game/unused/motion/FlowButton.h"
#include "game/unused/motion/FlowCustomTransformPathAction.h"
#include "game/unused/motion/FlowMotionStep.h"
#include "game/unused/motion/FlowTransformProxy.h"
#include "game/unused/motion/FlowTransformTracker.h"
#include "game/unused/motion/LookCustomActions.h"
#include "game/unused/motion/SizeCustomActions.h"
#include "game/unused/motion/UIAnimMaterialPropertyAction.h"
#include "game/unused/paging/HorizontalScrollSnap.h"
#include "game/unused/paging/ScrollRectExtended.h"
#include "game/unused/paging/ScrollRectSnap.h"
#include "game/unused/shapes/AnimatedExtension.h"
#include "game/unused/shapes/BendCore.h"
#include "game/unused/shapes/BlurExtension.h"
#include "game/unused/shapes/LineCore.h"
#include "game/unused/shapes/ProgressBarCore.h"
#include "game/unused/shapes/RectangleCores.h"
#include "game/unused/shapes/SpriteMeshRaycastFilter.h"
#include "game/unused/shapes/StarburstCore.h"
#include "game/unused/shapes/TintGroup.h"
#include "game/unused/shapes/WonkyExtension.h"
#include "game/unused/song/CentralHUDElement.h"
#include "game/unused/song/GuitarMaterialElement.h"
#include "game/unused/song/MeshCore.h"
#include "game/unused/song/PostEffects.h"
#include "game/unused/song/RenderQueueSetter.h"
#include "game/unused/song/RenderTestScene.h"
#include "game/unused/song/RhythmGameTrackMeshElement.h"
#include "game/unused/song/SplineFollowSprite.h"
#include "game/unused/toolkit/ToolkitFeature.h"
#include "game/unused/widgets/ChildRearranger.h"
#include "game/unused/widgets/FlowGridScroll.h"
#include "game/unused/widgets/Followers.h"
#include "game/unused/widgets/ImageFillBar.h"
#include "game/unused/widgets/ImageSequencePlayer.h"
#include "game/unused/widgets/InternetConnectionStateToggle.h"
#include "game/unused/widgets/LockedElement.h"
#include "game/unused/widgets/MainMenuOptionElement.h"
#include "game/unused/widgets/MultiToggleGroup.h"
#include "game/unused/widgets/OrientationLayout.h"
#include "game/unused/widgets/RawImageSizer.h"
#include "game/unused/widgets/RendererSetters.h"
#include "game/unused/widgets/TextureInParent.h"
#include "game/unused/widgets/TutorialBlackoutBackground.h"
#include "game/unused/widgets/VideoPlayerRenderTextureLink.h"
#include "game/unused/widgets/Visibility.h"

namespace lumaro {

void UnusedFeature::BindApp(DiContainer& app) { FieldsFeature::BindApp(app); }

void UnusedFeature::RegisterTypes() {
  RegisterComponents<AppLifeCycle::AppPauseResumeRestartDetection, CanvasActivationPooledGameObject, DestroyAfterTime,
                     MerrowOverridePrefab>();
  RegisterComponents<DebugSongListEqualizer, DebugOverlayScreenTextElement, FlyingCurrenciesTestScreen>();
  RegisterComponents<AnimationEventFunctionCatcher, ChestRewardElement, BeatmapLeaderboardScreenPlayerElement,
                     EmojiAutoLoader, MainMenuNavButton, MainMenuNavSocialButton, SocialPlayerFieldProvider,
                     ProfileStatsFieldProvider, ProfileSubStatsFieldProvider, PrototypeScreenSongInfoElement>();
  RegisterComponents<
      AnimSequencerButton, AnimSequencerToggle, AnimSequencerState, FlowButton, FlowCustomTransformPathAction,
      FlowTransformProxy, FlowTransformTracker, CanvasGroupFadeCustomAction, ChangeColorCustomAction,
      RichText_TextColorCustomAction, ResizeRectCustomAction, ResizeLayoutElementCustomAction>();
  RegisterValues<CurveMoveAction, UIAnimParticleAction, UIAnimAnimationAction, FlowMotionStep,
                 UIAnimMaterialPropertyAction>();
  RegisterComponents<HorizontalScrollSnap, ScrollRectExtended, ScrollRectSnap>();
  RegisterComponents<AnimatedExtension, BendCore, BlurExtension, LineCore, ProgressBarCore, PercentileCore, FrameCore,
                     ClipCore, ExtrusionCore, SpotlightCore, SpriteMeshRaycastFilter, StarburstCore, TintGroup,
                     TintExtension, WonkyExtension>();
  RegisterComponents<
      ChildRearranger, FlowGridScroll, FixedLayout, MatchRectTransformElement, AspectRatioFitterLayoutElement,
      LayoutGridCellStretch, ImageFillBar, ImageSequencePlayer, InternetConnectionStateToggle, LockedElement,
      MainMenuOptionElement, MultiToggleGroup, DefaultTab, OrientationLayout, RawImageSizer, TextureRenderers,
      TintableRenderers, EnvelopeTextureInParentElement, FitTextureInParentElement, TutorialBlackoutBackground,
      VideoPlayerRenderTextureLink, ParentHider, VisibilityEnabler>();
  RegisterComponents<CentralHUDElement, GuitarMaterialElement, MeshCore, PostEffects, OverlayEffect, RenderQueueSetter,
                     RenderTest, VisualizerAssetMigrator, RhythmGameTrackMeshElement, SplineFollowSprite>();
  FieldsFeature::RegisterTypes();
  SceneryFeature::RegisterTypes();
  ToolkitFeature::RegisterTypes();
}

}  // namespace lumaro
