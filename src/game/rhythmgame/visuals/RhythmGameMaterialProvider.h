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

  OrderedMap<RhythmGameMaterialType, Ref<Material>> materialsByMaterialType;
  Ref<Material> totaliserEventHaze, totaliserEventHazeArrow;
  Ptr<imagestreaming::StreamableImage> interactionMatCapImage, fireRampImage;  // the skin's; null if not loaded here
  int loadingTextures = 0;

 public:
  using Authored = Fields<
      Component, &RhythmGameMaterialProvider::rhythmGameSpriteElementMaterial,
      &RhythmGameMaterialProvider::trackParticlesAdditiveBendyMaterial,
      &RhythmGameMaterialProvider::trackEqualizerMaterial, &RhythmGameMaterialProvider::interactionBendyMaterial,
      &RhythmGameMaterialProvider::interactionDeluxeBendyMaterial,
      &RhythmGameMaterialProvider::interactionHazeBendyMaterial,
      &RhythmGameMaterialProvider::interactionArrowHazeBendyMaterial,
      &RhythmGameMaterialProvider::interactionCheckpointOutlineBendyMaterial,
      &RhythmGameMaterialProvider::interactionBendyTotaliserTileBaseMaterial,
      &RhythmGameMaterialProvider::perfectPlusFeedbackPulseMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldBaseMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldBaseDepthMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldRimMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldRimDepthMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldInnerMaterial,
      &RhythmGameMaterialProvider::interactionBendySwitchHoldHazeMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldBaseMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldBaseDepthMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldRimMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldRimDepthMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldInnerMaterial,
      &RhythmGameMaterialProvider::interactionBendyBasicSwitchHoldHazeMaterial,
      &RhythmGameMaterialProvider::guitarFlamesMaterial, &RhythmGameMaterialProvider::guitarEmbersMaterial>;
};

}  // namespace lumaro
