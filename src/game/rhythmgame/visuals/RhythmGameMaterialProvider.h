#pragma once
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"

namespace kestrun::liveopstrackskinconfig {
struct LiveOpsTrackSkinTemplate;
}
namespace kestrun::imagestreaming {
struct StreamableImage;
}
namespace kestrun::config {
struct GameConfig;
}
namespace lumaro::logic {
class GameSetup;
}

namespace lumaro {

class GameInteractionData;
class SessionTrackSkinAssetLoader;

// The kinds of objects on the track. All objects of the same kind share one material.
enum class RhythmGameMaterialType {
  None,
  InteractionBendy,
  InteractionBendyDebugVisualsTapArea,
  InteractionBendyHaze,
  InteractionCheckPointOutline,
  InteractionBendyHit,
  InteractionCheckPointLogo,
  InteractionArrow,
  InteractionArrowHaze,
  TrackBeatLineBendy,
  TrackDarkGradientBendy,
  TrackLaneFeedbackBendy,
  TrackIntensityGlowBendy,
  TrackPerfectIndentationBendy,
  TrackPerfectTextBendy,
  TrackPerfectBarBendy,
  MissedMarkerBendy,
  TrackEqualizer,
  InteractionCheckPointLogoMedium,
  InteractionCheckPointLogoSmall,
  InteractionBendySwitchHoldBase,
  InteractionBendySwitchHoldBaseDepth,
  InteractionBendySwitchHoldInner,
  InteractionBendySwitchHoldHaze,
  PerfectPlusFeedbackPulse,
  TrackLaneMissFeedbackBendy,
  InteractionDeluxeBendy,
  InteractionBendySwitchHoldRim,
  InteractionBendySwitchHoldRimDepth,
  PerfectBarGlow,
  PerfectBarDeluxeOutline,
  InteractionBendyDebugVisualsGradeAArea,
  InteractionBendyDebugVisualsGradeBArea,
  PerfectBarGlossOverlay,
  InteractionTotaliserEventBaseTile,
  TileShadow,
  GuitarFlames,
  Unused,
  GuitarEmbers
};

// Provides the materials for everything on the track. They are copies of a few source materials. Each has its own
// position in the drawing order, because objects on the track do not write depth. A change of a material affects all
// objects that use it.
class RhythmGameMaterialProvider final : public Component {
 public:
  void OnInjected() override;
  void OnDestroyed() override;

  // Logs an error and returns null if the source is missing.
  Ref<Material> GetMaterial(RhythmGameMaterialType materialType);
  // Sets the materials of `types`, one for each submesh. If `types` is empty, sets the material of `type`. With None,
  // the renderer keeps its own material.
  void GiveMaterials(Renderer& renderer, RhythmGameMaterialType type, std::span<const RhythmGameMaterialType> types);
  // For the notes of an event, which have their own glow colour.
  Ref<Material> GetHazeMaterialForTotaliserEvent() {
    return CopyOf(RhythmGameMaterialType::InteractionBendyHaze, totaliserEventHaze);
  }
  Ref<Material> GetHazeMaterialForTotaliserEventArrow() {
    return CopyOf(RhythmGameMaterialType::InteractionArrowHaze, totaliserEventHazeArrow);
  }

  // Loads the textures of a track skin for notes and flames. Call it before the song. It returns when the textures are
  // loaded.
  Task<> ApplySkin(Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin);
  void OverrideInteractionMatCapTexture(const Ref<Texture>& texture);
  void OverrideTrackFlamesTexture(const Ref<Texture>& texture);

 private:
  struct Instance;
  static const std::vector<Instance>& Instances();
  void CreateMaterialInstance(const Ref<Material>& source, int renderQueue, RhythmGameMaterialType materialType);
  Ref<Material> CopyOf(RhythmGameMaterialType type, Ref<Material>& copy);
  void SetTexture(std::initializer_list<RhythmGameMaterialType> types, const char* property,
                  const Ref<Texture>& texture);

  Inject<logic::GameSetup> gameSetup{optional};  // null in the preview of track skins
  Inject<GameInteractionData> gameInteractionData{optional};
  Inject<SessionTrackSkinAssetLoader> skinAssetLoader{optional};
  Inject<config::GameConfig> gameConfig;

  Ref<Material> rhythmGameSpriteElementMaterial, trackParticlesAdditiveBendyMaterial, trackEqualizerMaterial;
  Ref<Material> interactionBendyMaterial, interactionDeluxeBendyMaterial, interactionHazeBendyMaterial,
      interactionArrowHazeBendyMaterial, interactionCheckpointOutlineBendyMaterial,
      interactionBendyTotaliserTileBaseMaterial, perfectPlusFeedbackPulseMaterial;
  Ref<Material> interactionBendySwitchHoldBaseMaterial, interactionBendySwitchHoldBaseDepthMaterial,
      interactionBendySwitchHoldRimMaterial, interactionBendySwitchHoldRimDepthMaterial,
      interactionBendySwitchHoldInnerMaterial, interactionBendySwitchHoldHazeMaterial;
  // For devices on which the drawn path does not follow the finger.
  Ref<Material> interactionBendyBasicSwitchHoldBaseMaterial, interactionBendyBasicSwitchHoldBaseDepthMaterial,
      interactionBendyBasicSwitchHoldRimMaterial, interactionBendyBasicSwitchHoldRimDepthMaterial,
      interactionBendyBasicSwitchHoldInnerMaterial, interactionBendyBasicSwitchHoldHazeMaterial;
  Ref<Material> guitarFlamesMaterial, guitarEmbersMaterial;
  // The drawing order. Materials with lower numbers are drawn first, so the others cover them.
  int trackDarkGradientBendyMaterialRenderQueue = 3001, trackBeatLineBendyMateralRenderQueue = 3017,
      trackPerfectIndentationBendyRenderQueue = 3018, trackPerfectBarBendyMaterialRenderQueue = 3019,
      trackPerfectBarDeluxeOutlineMaterialRenderQueue = 3021, perfectBarGlowMaterialRenderQueue = 3022,
      perfectBarGlossOverlayMaterialRenderQueue = 3023, trackPerfectTextBendyMaterialRenderQueue = 3025,
      trackLaneFeedbackBendyMaterialRenderQueue = 3025, trackLaneMissFeedbackBendyMaterialRenderQueue = 3030,
      tileShadowMaterialRenderQueue = 3040, interactionBendyDebugVisualsTapAreaMateralRenderQueue = 3040,
      interactionHitBendyMateralRenderQueue = 3049, interactionBendyMateralRenderQueue = 3050,
      interactionCheckpointOutlineBendyMateralRenderQueue = 3050, interactionArrowBendyMateralRenderQueue = 3051,
      interactionHazeBendyMaterialRenderQueue = 3051, interactionArrowHazeBendyMateralRenderQueue = 3052,
      interactionTotaliserTileBaseMateralRenderQueue = 3052,
      interactionPerfectPlusFeedbackPulseMaterialRenderQueue = 3053,
      interactionCheckpointLogoMaterialRenderQueue = 3055, guitarFlamesRenderQueue = 3060,
      guitarEmbersRenderQueue = 3060, missedMarkerBendyMateralRenderQueue = 3100,
      trackIntensityGlowMaterialRenderQueue = 4999;
  // Ribbons lie below all other notes. Otherwise they would cover the arrow at their end, and notes that come near.
  int interactionSwitchHoldBaseMateralRenderQueue = 3046, interactionSwitchHoldBaseDynamicMateralRenderQueue = 3047,
      interactionSwitchHoldInnerMateralRenderQueue = 3048, interactionSwitchHoldHazeMateralRenderQueue = 3054;

  OrderedMap<RhythmGameMaterialType, Ref<Material>> materialsByMaterialType;
  Ref<Material> totaliserEventHaze, totaliserEventHazeArrow;
  Ptr<imagestreaming::StreamableImage> interactionMatCapImage, fireRampImage;  // the skin's; null if not loaded here
  int loadingTextures = 0;

 public:
  using Self = RhythmGameMaterialProvider;
  using Authored = Fields<
      Component, &Self::rhythmGameSpriteElementMaterial, &Self::trackParticlesAdditiveBendyMaterial,
      &Self::trackEqualizerMaterial, &Self::interactionBendyMaterial, &Self::interactionDeluxeBendyMaterial,
      &Self::interactionHazeBendyMaterial, &Self::interactionArrowHazeBendyMaterial,
      &Self::interactionCheckpointOutlineBendyMaterial, &Self::interactionBendyTotaliserTileBaseMaterial,
      &Self::perfectPlusFeedbackPulseMaterial, &Self::interactionBendySwitchHoldBaseMaterial,
      &Self::interactionBendySwitchHoldBaseDepthMaterial, &Self::interactionBendySwitchHoldRimMaterial,
      &Self::interactionBendySwitchHoldRimDepthMaterial, &Self::interactionBendySwitchHoldInnerMaterial,
      &Self::interactionBendySwitchHoldHazeMaterial, &Self::interactionBendyBasicSwitchHoldBaseMaterial,
      &Self::interactionBendyBasicSwitchHoldBaseDepthMaterial, &Self::interactionBendyBasicSwitchHoldRimMaterial,
      &Self::interactionBendyBasicSwitchHoldRimDepthMaterial, &Self::interactionBendyBasicSwitchHoldInnerMaterial,
      &Self::interactionBendyBasicSwitchHoldHazeMaterial, &Self::guitarFlamesMaterial, &Self::guitarEmbersMaterial,
      &Self::trackDarkGradientBendyMaterialRenderQueue, &Self::trackBeatLineBendyMateralRenderQueue,
      &Self::trackPerfectIndentationBendyRenderQueue, &Self::trackPerfectBarBendyMaterialRenderQueue,
      &Self::trackPerfectBarDeluxeOutlineMaterialRenderQueue, &Self::perfectBarGlowMaterialRenderQueue,
      &Self::perfectBarGlossOverlayMaterialRenderQueue, &Self::trackPerfectTextBendyMaterialRenderQueue,
      &Self::trackLaneFeedbackBendyMaterialRenderQueue, &Self::trackLaneMissFeedbackBendyMaterialRenderQueue,
      &Self::tileShadowMaterialRenderQueue, &Self::interactionBendyDebugVisualsTapAreaMateralRenderQueue,
      &Self::interactionSwitchHoldBaseMateralRenderQueue, &Self::interactionSwitchHoldBaseDynamicMateralRenderQueue,
      &Self::interactionSwitchHoldInnerMateralRenderQueue, &Self::interactionHitBendyMateralRenderQueue,
      &Self::interactionBendyMateralRenderQueue, &Self::interactionCheckpointOutlineBendyMateralRenderQueue,
      &Self::interactionArrowBendyMateralRenderQueue, &Self::interactionHazeBendyMaterialRenderQueue,
      &Self::interactionArrowHazeBendyMateralRenderQueue, &Self::interactionTotaliserTileBaseMateralRenderQueue,
      &Self::interactionPerfectPlusFeedbackPulseMaterialRenderQueue, &Self::interactionSwitchHoldHazeMateralRenderQueue,
      &Self::interactionCheckpointLogoMaterialRenderQueue, &Self::guitarFlamesRenderQueue,
      &Self::guitarEmbersRenderQueue, &Self::missedMarkerBendyMateralRenderQueue,
      &Self::trackIntensityGlowMaterialRenderQueue>;
};

}  // namespace lumaro
