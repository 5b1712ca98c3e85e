#include "game/componentlibrary/ComponentLibraryFeature.h"

#include "game/componentlibrary/SceneryFeature.h"
#include "game/componentlibrary/app/AutoChainDetach.h"
#include "game/componentlibrary/app/CanvasActivationPooledGameObject.h"
#include "game/componentlibrary/app/ContextParents.h"
#include "game/componentlibrary/app/ContextPauseDetection.h"
#include "game/componentlibrary/app/DestroyAfterTime.h"
#include "game/componentlibrary/debug/DebugOverlayScreenElement.h"
#include "game/componentlibrary/debug/DebugSongListEqualizer.h"
#include "game/componentlibrary/debug/FlyingCurrenciesTestScreen.h"
#include "game/componentlibrary/debug/PBRDebugModeToggle.h"
#include "game/componentlibrary/debug/PerformanceStressMonitor.h"
#include "game/componentlibrary/debug/TestUIElement.h"
#include "game/componentlibrary/fields/FieldsFeature.h"
#include "game/componentlibrary/menus/AnimationEventFunctionCatcher.h"
#include "game/componentlibrary/menus/BeatmapLeaderboardScreenPlayerElement.h"
#include "game/componentlibrary/menus/ChestRewardElement.h"
#include "game/componentlibrary/menus/EmojiAutoLoader.h"
#include "game/componentlibrary/menus/FtueMedalRequirementDisplayUi.h"
#include "game/componentlibrary/menus/FtueTaggableUiElement.h"
#include "game/componentlibrary/menus/LoadingScreenPosterRenderer.h"
#include "game/componentlibrary/menus/LoadingTips.h"
#include "game/componentlibrary/menus/MainMenuNavButton.h"
#include "game/componentlibrary/menus/ProfileFieldProviders.h"
#include "game/componentlibrary/menus/PrototypeScreenSongInfoElement.h"
#include "game/componentlibrary/menus/UIButtonImage.h"
#include "game/componentlibrary/menus/UIButtonText.h"
#include "game/componentlibrary/menus/UIToggle.h"
#include "game/componentlibrary/motion/AnimSequencerWidgets.h"
#include "game/componentlibrary/motion/CurrencyFlyer.h"
#include "game/componentlibrary/motion/CurveMoveAction.h"
#include "game/componentlibrary/motion/EffectActions.h"
#include "game/componentlibrary/motion/FlowButton.h"
#include "game/componentlibrary/motion/FlowCustomTransformPathAction.h"
#include "game/componentlibrary/motion/FlowMotionStep.h"
#include "game/componentlibrary/motion/FlowMotionStore.h"
#include "game/componentlibrary/motion/FlowToggle.h"
#include "game/componentlibrary/motion/FlowToolkit.h"
#include "game/componentlibrary/motion/FlowTransformProxy.h"
#include "game/componentlibrary/motion/FlowTransformTracker.h"
#include "game/componentlibrary/motion/FunctionCustomActions.h"
#include "game/componentlibrary/motion/FurtherChainSteps.h"
#include "game/componentlibrary/motion/LevelCustomActions.h"
#include "game/componentlibrary/motion/LookCustomActions.h"
#include "game/componentlibrary/motion/PlaceCustomActions.h"
#include "game/componentlibrary/motion/SizeCustomActions.h"
#include "game/componentlibrary/motion/UIAnimMaterialPropertyAction.h"
#include "game/componentlibrary/motion/UIAnimWaitAction.h"
#include "game/componentlibrary/motion/UITimers.h"
#include "game/componentlibrary/paging/HorizontalScrollSnap.h"
#include "game/componentlibrary/paging/ScrollRectExtended.h"
#include "game/componentlibrary/paging/ScrollRectSnap.h"
#include "game/componentlibrary/shapes/AnimatedExtension.h"
#include "game/componentlibrary/shapes/BendCore.h"
#include "game/componentlibrary/shapes/BlurExtension.h"
#include "game/componentlibrary/shapes/LineCore.h"
#include "game/componentlibrary/shapes/ProgressBarCore.h"
#include "game/componentlibrary/shapes/RectangleCores.h"
#include "game/componentlibrary/shapes/SpriteMeshRaycastFilter.h"
#include "game/componentlibrary/shapes/StarburstCore.h"
#include "game/componentlibrary/shapes/TintGroup.h"
#include "game/componentlibrary/shapes/WonkyExtension.h"
#include "game/componentlibrary/song/AnimatePerfectZoneIndentCustomAction.h"
#include "game/componentlibrary/song/CentralHUDElement.h"
#include "game/componentlibrary/song/EqualizerElements.h"
#include "game/componentlibrary/song/GuitarMaterialElement.h"
#include "game/componentlibrary/song/MeshCore.h"
#include "game/componentlibrary/song/PostEffects.h"
#include "game/componentlibrary/song/RenderQueueSetter.h"
#include "game/componentlibrary/song/RenderTestScene.h"
#include "game/componentlibrary/song/RhythmGameTrackMeshElement.h"
#include "game/componentlibrary/song/SplineFollowSprite.h"
#include "game/componentlibrary/toolkit/ToolkitFeature.h"
#include "game/componentlibrary/widgets/ChildRearranger.h"
#include "game/componentlibrary/widgets/FlowGridScroll.h"
#include "game/componentlibrary/widgets/Followers.h"
#include "game/componentlibrary/widgets/ImageFillBar.h"
#include "game/componentlibrary/widgets/ImageSequencePlayer.h"
#include "game/componentlibrary/widgets/InternetConnectionStateToggle.h"
#include "game/componentlibrary/widgets/LockedElement.h"
#include "game/componentlibrary/widgets/MainMenuOptionElement.h"
#include "game/componentlibrary/widgets/MultiToggleGroup.h"
#include "game/componentlibrary/widgets/OrientationLayout.h"
#include "game/componentlibrary/widgets/RawImageSizer.h"
#include "game/componentlibrary/widgets/RendererSetters.h"
#include "game/componentlibrary/widgets/StaticContextImage.h"
#include "game/componentlibrary/widgets/StreamableImageRendererLoader.h"
#include "game/componentlibrary/widgets/TextureInParent.h"
#include "game/componentlibrary/widgets/TextureRendererLoader.h"
#include "game/componentlibrary/widgets/TimeElementIndividualLabels.h"
#include "game/componentlibrary/widgets/TutorialBlackoutBackground.h"
#include "game/componentlibrary/widgets/VideoPlayerRenderTextureLink.h"
#include "game/componentlibrary/widgets/Visibility.h"

namespace lumaro {

void ComponentLibraryFeature::BindApp(DiContainer& app) {
  FieldsFeature::BindApp(app);
  app.Bind<UITimers>();
}

void ComponentLibraryFeature::RegisterTypes() {
  RegisterComponents<AppLifeCycle::AppPauseResumeRestartDetection, CanvasActivationPooledGameObject, DestroyAfterTime,
                     MerrowOverridePrefab, AutoChainDetach, SceneContextAsParent, SessionContextAsParent>();
  RegisterComponents<DebugSongListEqualizer, DebugOverlayScreenTextElement, FlyingCurrenciesTestScreen,
                     pbr::PBRDebugModeToggle, PerformanceStressMonitor, TestUIElement>();
  RegisterComponents<AnimationEventFunctionCatcher, ChestRewardElement, BeatmapLeaderboardScreenPlayerElement,
                     EmojiAutoLoader, MainMenuNavButton, MainMenuNavSocialButton, SocialPlayerFieldProvider,
                     ProfileStatsFieldProvider, ProfileSubStatsFieldProvider, PrototypeScreenSongInfoElement>();
  RegisterComponents<FtueMedalRequirementDisplayUi, FtueTaggableUiElement, LoadingScreenPosterRenderer,
                     LoadingScreenPosterRendererUIExtra, LoadingTips, UIButtonImage, UIButtonText, UIToggle>();
  RegisterComponents<AnimSequencerButton, AnimSequencerToggle, AnimSequencerState, FlowButton, FlowToggle,
                     FlowCustomTransformPathAction, FlowMotionStore, FlowToolkit, FlowToolkitIconCanvas,
                     FlowTransformProxy, FlowTransformTracker, CanvasGroupFadeCustomAction, ChangeColorCustomAction,
                     RichText_TextColorCustomAction, ResizeRectCustomAction, ResizeLayoutElementCustomAction>();
  RegisterComponents<
      LerpPivotCustomAction, LerpScaleCustomAction, MoveTransformCustomAction, MoveToTransformCustomAction,
      MoveRelativeCustomAction, RotateCustomAction, LerpToRectTransform, SetParentCustomAction,
      LerpFunctionCustomAction, TriggerActionCustomAction, RankInterpolateNumberCustomAction, SetStyleValueCustomAction,
      StyleLevelFillCustomAction, CurrencyFlyer, FlowMotionUITimerSetter, AnimatePerfectZoneIndentCustomAction>();
  RegisterComponents<SequenceChain, UIAnimChainStep, AnimationChainStep, ToggleProxyChainStep, ActionChainStep,
                     WaitForSecondsChainStep, WaitForRandomSecondsChainStep, WaitOnButtonChainStep,
                     WaitOnUIButtonRedundantChainStep, UpdateCurrencyChainStep, FlyingElementsChainStep>();
  RegisterValues<CurveMoveAction, UIAnimWaitAction, UIAnimParticleAction, UIAnimAnimationAction, FlowMotionStep,
                 UIAnimMaterialPropertyAction, FlowToolkit::StoreCategory>();
  RegisterComponents<HorizontalScrollSnap, ScrollRectExtended, ScrollRectSnap>();
  RegisterComponents<AnimatedExtension, BendCore, BlurExtension, LineCore, ProgressBarCore, PercentileCore, FrameCore,
                     ClipCore, ExtrusionCore, SpotlightCore, SpriteMeshRaycastFilter, StarburstCore, TintGroup,
                     TintExtension, WonkyExtension>();
  RegisterComponents<
      ChildRearranger, FlowGridScroll, FixedLayout, MatchRectTransformElement, AspectRatioFitterLayoutElement,
      LayoutGridCellStretch, ImageFillBar, ImageSequencePlayer, InternetConnectionStateToggle, LockedElement,
      MainMenuOptionElement, MultiToggleGroup, DefaultTab, OrientationLayout, RawImageSizer, TextureRenderer,
      TextureRenderers, TintableRenderer, TintableRenderers, StaticContextImage, StreamableImageRendererLoader,
      TextureRendererLoader, TimeElementIndividualLabels, EnvelopeTextureInParentElement, FitTextureInParentElement,
      TutorialBlackoutBackground, VideoPlayerRenderTextureLink, ParentHider, VisibilityEnabler, WorldSpaceUI>();
  RegisterComponents<ScalingEqualizerElement, FrequencyRotatorUIElement, CentralHUDElement, GuitarMaterialElement,
                     MeshCore, PostEffects, OverlayEffect, RenderQueueSetter, RenderTest, VisualizerAssetMigrator,
                     RhythmGameTrackMeshElement, SplineFollowSprite>();
  FieldsFeature::RegisterTypes();
  SceneryFeature::RegisterTypes();
  ToolkitFeature::RegisterTypes();
}

}  // namespace lumaro
