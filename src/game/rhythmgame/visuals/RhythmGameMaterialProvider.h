#pragma once
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"

namespace kestrun::liveopstrackskinconfig {
struct LiveOpsTrackSkinTemplate;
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

// What lies on the track, by the material that it is drawn with. All things of one type share theirs.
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

// Everything on the track takes its material from here: copies of a few source materials, each with its own place in
// the order of drawing, since nothing on the track writes depth. A value written into one shows on all things of that
// type.
class RhythmGameMaterialProvider final : public Component {
 public:
  void OnInjected() override;
  void OnDestroyed() override;

  Ref<Material> GetMaterial(RhythmGameMaterialType materialType);  // none, with an error, where its source is missing
  // None leaves the renderer its own. Types, one for each submesh, go before the single one.
  void GiveMaterials(Renderer& renderer, RhythmGameMaterialType type, std::span<const RhythmGameMaterialType> types);
  // For notes of a live event, whose light has a colour of its own.
  Ref<Material> GetHazeMaterialForTotaliserEvent() {
    return CopyOf(RhythmGameMaterialType::InteractionBendyHaze, totaliserEventHaze);
  }
  Ref<Material> GetHazeMaterialForTotaliserEventArrow() {
    return CopyOf(RhythmGameMaterialType::InteractionArrowHaze, totaliserEventHazeArrow);
  }

  // Before the song: some skins bring textures for notes and flames. Ends when they have arrived.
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

  Inject<logic::GameSetup> gameSetup{optional};  // the preview of track skins has none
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
  // For devices on which paths do not follow the finger.
  Ref<Material> interactionBendyBasicSwitchHoldBaseMaterial, interactionBendyBasicSwitchHoldBaseDepthMaterial,
      interactionBendyBasicSwitchHoldRimMaterial, interactionBendyBasicSwitchHoldRimDepthMaterial,
      interactionBendyBasicSwitchHoldInnerMaterial, interactionBendyBasicSwitchHoldHazeMaterial;
  Ref<Material> guitarFlamesMaterial, guitarEmbersMaterial;

  OrderedMap<RhythmGameMaterialType, Ref<Material>> materialsByMaterialType;
  Ref<Material> totaliserEventHaze, totaliserEventHazeArrow;
  Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> appliedSkin;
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
