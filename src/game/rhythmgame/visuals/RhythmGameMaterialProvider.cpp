#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "logic/song/GameSetup.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

using Provider = RhythmGameMaterialProvider;

static constexpr int kNoMaterial = 1600;

struct RhythmGameMaterialProvider::Instance {
  RhythmGameMaterialType type;
  int Provider::* renderQueue;  // null: the number of the source
  Ref<Material> Provider::* source;
  Ref<Material> Provider::* basicSource = nullptr;  // for the parts of switch holds
  int above = 0;                                    // added to the number, for objects that lie on others
};

const std::vector<Provider::Instance>& RhythmGameMaterialProvider::Instances() {
  using enum RhythmGameMaterialType;
  static constexpr auto sprite = &Provider::rhythmGameSpriteElementMaterial,
                        additive = &Provider::trackParticlesAdditiveBendyMaterial,
                        note = &Provider::interactionBendyMaterial;
  static const std::vector<Instance> all{
      {TrackDarkGradientBendy, &Provider::trackDarkGradientBendyMaterialRenderQueue, sprite},
      {TrackBeatLineBendy, &Provider::trackBeatLineBendyMateralRenderQueue, sprite},
      {TrackPerfectIndentationBendy, &Provider::trackPerfectIndentationBendyRenderQueue, sprite},
      {TrackPerfectBarBendy, &Provider::trackPerfectBarBendyMaterialRenderQueue, sprite},
      {PerfectBarDeluxeOutline, &Provider::trackPerfectBarDeluxeOutlineMaterialRenderQueue, sprite},
      {PerfectBarGlow, &Provider::perfectBarGlowMaterialRenderQueue, additive},
      {PerfectBarGlossOverlay, &Provider::perfectBarGlossOverlayMaterialRenderQueue, additive},
      {TrackPerfectTextBendy, &Provider::trackPerfectTextBendyMaterialRenderQueue, sprite},
      {TrackLaneFeedbackBendy, &Provider::trackLaneFeedbackBendyMaterialRenderQueue, sprite},
      {TrackLaneMissFeedbackBendy, &Provider::trackLaneMissFeedbackBendyMaterialRenderQueue, sprite},
      {TileShadow, &Provider::tileShadowMaterialRenderQueue, sprite},
      {InteractionBendyDebugVisualsTapArea, &Provider::interactionBendyDebugVisualsTapAreaMateralRenderQueue, sprite},
      {InteractionBendyDebugVisualsGradeBArea, &Provider::interactionBendyDebugVisualsTapAreaMateralRenderQueue, sprite,
       nullptr, 1},
      {InteractionBendyDebugVisualsGradeAArea, &Provider::interactionBendyDebugVisualsTapAreaMateralRenderQueue, sprite,
       nullptr, 2},
      {InteractionBendyHit, &Provider::interactionHitBendyMateralRenderQueue, note},
      {InteractionBendy, &Provider::interactionBendyMateralRenderQueue, note},
      {InteractionDeluxeBendy, &Provider::interactionBendyMateralRenderQueue,
       &Provider::interactionDeluxeBendyMaterial},
      {InteractionCheckPointOutline, &Provider::interactionCheckpointOutlineBendyMateralRenderQueue,
       &Provider::interactionCheckpointOutlineBendyMaterial},
      {InteractionArrow, &Provider::interactionArrowBendyMateralRenderQueue, note},
      {InteractionBendyHaze, &Provider::interactionHazeBendyMaterialRenderQueue,
       &Provider::interactionHazeBendyMaterial},
      {InteractionArrowHaze, &Provider::interactionArrowHazeBendyMateralRenderQueue,
       &Provider::interactionArrowHazeBendyMaterial},
      {InteractionTotaliserEventBaseTile, &Provider::interactionTotaliserTileBaseMateralRenderQueue,
       &Provider::interactionBendyTotaliserTileBaseMaterial},
      {PerfectPlusFeedbackPulse, &Provider::interactionPerfectPlusFeedbackPulseMaterialRenderQueue,
       &Provider::perfectPlusFeedbackPulseMaterial},
      {InteractionCheckPointLogo, &Provider::interactionCheckpointLogoMaterialRenderQueue, sprite},
      {InteractionCheckPointLogoMedium, &Provider::interactionCheckpointLogoMaterialRenderQueue, sprite},
      {InteractionCheckPointLogoSmall, &Provider::interactionCheckpointLogoMaterialRenderQueue, sprite},
      {GuitarFlames, &Provider::guitarFlamesRenderQueue, &Provider::guitarFlamesMaterial},
      {GuitarEmbers, &Provider::guitarEmbersRenderQueue, &Provider::guitarEmbersMaterial},
      {MissedMarkerBendy, &Provider::missedMarkerBendyMateralRenderQueue, sprite},
      {TrackIntensityGlowBendy, &Provider::trackIntensityGlowMaterialRenderQueue, additive},
      {TrackEqualizer, nullptr, &Provider::trackEqualizerMaterial},
      {InteractionBendySwitchHoldBase, &Provider::interactionSwitchHoldBaseMateralRenderQueue,
       &Provider::interactionBendySwitchHoldBaseMaterial, &Provider::interactionBendyBasicSwitchHoldBaseMaterial},
      {InteractionBendySwitchHoldRim, &Provider::interactionSwitchHoldBaseMateralRenderQueue,
       &Provider::interactionBendySwitchHoldRimMaterial, &Provider::interactionBendyBasicSwitchHoldRimMaterial},
      {InteractionBendySwitchHoldBaseDepth, &Provider::interactionSwitchHoldBaseDynamicMateralRenderQueue,
       &Provider::interactionBendySwitchHoldBaseDepthMaterial,
       &Provider::interactionBendyBasicSwitchHoldBaseDepthMaterial},
      {InteractionBendySwitchHoldRimDepth, &Provider::interactionSwitchHoldBaseDynamicMateralRenderQueue,
       &Provider::interactionBendySwitchHoldRimDepthMaterial,
       &Provider::interactionBendyBasicSwitchHoldRimDepthMaterial},
      {InteractionBendySwitchHoldInner, &Provider::interactionSwitchHoldInnerMateralRenderQueue,
       &Provider::interactionBendySwitchHoldInnerMaterial, &Provider::interactionBendyBasicSwitchHoldInnerMaterial},
      {InteractionBendySwitchHoldHaze, &Provider::interactionSwitchHoldHazeMateralRenderQueue,
       &Provider::interactionBendySwitchHoldHazeMaterial, &Provider::interactionBendyBasicSwitchHoldHazeMaterial}};
  return all;
}

void RhythmGameMaterialProvider::OnInjected() {
  const bool hasSwitchHolds = gameSetup && gameSetup->IsProMode;
  const bool basic = !gameInteractionData || gameInteractionData->UseBasicSwitchHoldVisuals();
  for (const Instance& each : Instances()) {
    if (each.basicSource && !hasSwitchHolds) continue;
    const int renderQueue = each.renderQueue ? this->*each.renderQueue + each.above : 0;
    CreateMaterialInstance(this->*(each.basicSource && basic ? each.basicSource : each.source), renderQueue, each.type);
  }
}

void RhythmGameMaterialProvider::CreateMaterialInstance(
    const Ref<Material>& source, int renderQueue, RhythmGameMaterialType materialType) {
  if (!source) return;
  Ref<Material> instance = Material::Copy(*source);
  if (renderQueue > 0) instance->renderQueue = renderQueue;
  materialsByMaterialType[materialType] = instance;
}

Ref<Material> RhythmGameMaterialProvider::GetMaterial(RhythmGameMaterialType materialType) {
  if (const Ref<Material>* material = materialsByMaterialType.Find(materialType)) return *material;
  Logger::ErrorCh("Game", kNoMaterial, Concat("No material created for type ", EnumName(materialType)));
  return nullptr;
}

void RhythmGameMaterialProvider::GiveMaterials(
    Renderer& renderer, RhythmGameMaterialType type, std::span<const RhythmGameMaterialType> types) {
  if (type != RhythmGameMaterialType::None) renderer.SetSharedMaterial(GetMaterial(type));
  if (types.empty()) return;
  std::vector<Ref<Material>> materials;
  for (RhythmGameMaterialType each : types) materials.push_back(GetMaterial(each));
  renderer.SetSharedMaterials(std::move(materials));
}

Ref<Material> RhythmGameMaterialProvider::CopyOf(RhythmGameMaterialType type, Ref<Material>& copy) {
  if (!copy)
    if (Ref<Material> original = GetMaterial(type)) copy = Material::Copy(*original);
  return copy;
}

Task<> RhythmGameMaterialProvider::ApplySkin(Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin) {
  if (!skin || !skinAssetLoader) co_return;
  using Extensions = VantorGameConfigExtensions;
  if (Extensions::GetExtension_TrackSkin_PerfectIndentTextureUseType(gameConfig) ==
      eTrackSkinPerfectIndentTextureUseType::InteractionMatCap) {
    ++loadingTextures;
    interactionMatCapImage = skin->perfectIndentImage;
    skinAssetLoader->LoadTextureOrNull(
        interactionMatCapImage, skin->perfectIndentTexture(),
        {this, [this](Ref<Texture> texture) {
           OverrideInteractionMatCapTexture(texture);
           --loadingTextures;
         }});
  }
  if (Extensions::GetExtension_TrackSkin_PerfectLineTextureUseType(gameConfig) ==
      eTrackSkinPerfectLineTextureUseType::FireRampColor) {
    ++loadingTextures;
    fireRampImage = skin->perfectLineImage;
    skinAssetLoader->LoadTextureOrNull(
        fireRampImage, skin->perfectLineTexture(),
        {this, [this](Ref<Texture> texture) {
           OverrideTrackFlamesTexture(texture);
           --loadingTextures;
         }});
  }
  while (loadingTextures > 0) co_await NextFrame();
}

void RhythmGameMaterialProvider::SetTexture(
    std::initializer_list<RhythmGameMaterialType> types, const char* property, const Ref<Texture>& texture) {
  if (!texture) return;
  texture->wrap = TextureWrap::Clamp;
  for (RhythmGameMaterialType type : types)
    if (const Ref<Material>* material = materialsByMaterialType.Find(type))
      (*material)->values.Set(Property(property), texture);
}

void RhythmGameMaterialProvider::OverrideTrackFlamesTexture(const Ref<Texture>& texture) {
  using enum RhythmGameMaterialType;
  SetTexture({GuitarFlames, GuitarEmbers}, "_ColorRamp", texture);
}

// Outlines, glows and notes that were hit keep their own texture.
void RhythmGameMaterialProvider::OverrideInteractionMatCapTexture(const Ref<Texture>& texture) {
  using enum RhythmGameMaterialType;
  SetTexture({InteractionBendy, InteractionDeluxeBendy, InteractionBendySwitchHoldBase,
              InteractionBendySwitchHoldBaseDepth, InteractionBendySwitchHoldInner},
             "_MatCap", texture);
}

void RhythmGameMaterialProvider::OnDestroyed() {
  if (!skinAssetLoader) return;
  skinAssetLoader->RemoveInterestInImage(interactionMatCapImage);
  skinAssetLoader->RemoveInterestInImage(fireRampImage);
}

}  // namespace lumaro
