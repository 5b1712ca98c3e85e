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
  int renderQueue;  // materials with lower numbers are drawn first; 0: the number of the source
  Ref<Material> Provider::* source;
  Ref<Material> Provider::* basicSource = nullptr;  // for the parts of switch holds
};

const std::vector<Provider::Instance>& RhythmGameMaterialProvider::Instances() {
  using enum RhythmGameMaterialType;
  static constexpr auto sprite = &Provider::rhythmGameSpriteElementMaterial,
                        additive = &Provider::trackParticlesAdditiveBendyMaterial,
                        note = &Provider::interactionBendyMaterial;
  static const std::vector<Instance> all{
      {TrackDarkGradientBendy, 3001, sprite},
      {TrackBeatLineBendy, 3017, sprite},
      {TrackPerfectIndentationBendy, 3018, sprite},
      {TrackPerfectBarBendy, 3019, sprite},
      {PerfectBarDeluxeOutline, 3021, sprite},
      {PerfectBarGlow, 3022, additive},
      {PerfectBarGlossOverlay, 3023, additive},
      {TrackPerfectTextBendy, 3025, sprite},
      {TrackLaneFeedbackBendy, 3025, sprite},
      {TrackLaneMissFeedbackBendy, 3030, sprite},
      {TileShadow, 3040, sprite},
      {InteractionBendyDebugVisualsTapArea, 3040, sprite},
      {InteractionBendyDebugVisualsGradeBArea, 3041, sprite},
      {InteractionBendyDebugVisualsGradeAArea, 3042, sprite},
      {InteractionBendyHit, 3049, note},
      {InteractionBendy, 3050, note},
      {InteractionDeluxeBendy, 3050, &Provider::interactionDeluxeBendyMaterial},
      {InteractionCheckPointOutline, 3050, &Provider::interactionCheckpointOutlineBendyMaterial},
      {InteractionArrow, 3051, note},
      {InteractionBendyHaze, 3051, &Provider::interactionHazeBendyMaterial},
      {InteractionArrowHaze, 3052, &Provider::interactionArrowHazeBendyMaterial},
      {InteractionTotaliserEventBaseTile, 3052, &Provider::interactionBendyTotaliserTileBaseMaterial},
      {PerfectPlusFeedbackPulse, 3053, &Provider::perfectPlusFeedbackPulseMaterial},
      {InteractionCheckPointLogo, 3055, sprite},
      {InteractionCheckPointLogoMedium, 3055, sprite},
      {InteractionCheckPointLogoSmall, 3055, sprite},
      {GuitarFlames, 3060, &Provider::guitarFlamesMaterial},
      {GuitarEmbers, 3060, &Provider::guitarEmbersMaterial},
      {MissedMarkerBendy, 3100, sprite},
      {TrackIntensityGlowBendy, 4999, additive},
      {TrackEqualizer, 0, &Provider::trackEqualizerMaterial},
      // Ribbons lie below all other notes. Otherwise they would cover the arrow at their end, and notes that come near.
      {InteractionBendySwitchHoldBase, 3046, &Provider::interactionBendySwitchHoldBaseMaterial,
       &Provider::interactionBendyBasicSwitchHoldBaseMaterial},
      {InteractionBendySwitchHoldRim, 3046, &Provider::interactionBendySwitchHoldRimMaterial,
       &Provider::interactionBendyBasicSwitchHoldRimMaterial},
      {InteractionBendySwitchHoldBaseDepth, 3047, &Provider::interactionBendySwitchHoldBaseDepthMaterial,
       &Provider::interactionBendyBasicSwitchHoldBaseDepthMaterial},
      {InteractionBendySwitchHoldRimDepth, 3047, &Provider::interactionBendySwitchHoldRimDepthMaterial,
       &Provider::interactionBendyBasicSwitchHoldRimDepthMaterial},
      {InteractionBendySwitchHoldInner, 3048, &Provider::interactionBendySwitchHoldInnerMaterial,
       &Provider::interactionBendyBasicSwitchHoldInnerMaterial},
      {InteractionBendySwitchHoldHaze, 3054, &Provider::interactionBendySwitchHoldHazeMaterial,
       &Provider::interactionBendyBasicSwitchHoldHazeMaterial}};
  return all;
}

void RhythmGameMaterialProvider::OnInjected() {
  const bool hasSwitchHolds = gameSetup && gameSetup->IsProMode;
  const bool basic = !gameInteractionData || gameInteractionData->UseBasicSwitchHoldVisuals();
  for (const Instance& each : Instances()) {
    if (each.basicSource && !hasSwitchHolds) continue;
    CreateMaterialInstance(
        this->*(each.basicSource && basic ? each.basicSource : each.source), each.renderQueue, each.type);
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
