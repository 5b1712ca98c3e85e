#include "game/frontend/rewards/boxes/opening/GachaBox3DVisual.h"

#include "game/config/values/Colours.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Theme.h"
#include "model/config/boxes.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

void GachaBox3DVisual::Setup(const config::BoxOpeningVisual* visual, const vantor::model::CardSelectionTO* cards) {
  if (body) ShowPictures(visual, cards);
  if (visual) SetUpMeshes(*visual);
}

// ---- Pictures

void GachaBox3DVisual::ShowPictures(const config::BoxOpeningVisual* visual,
                                    const vantor::model::CardSelectionTO* cards) {
  const config::BoxOpeningVisualAsset* sheets = visual ? visual->asset() : nullptr;
  body->SetImage(
      {.imageAsset = sheets && sheets->baseTexture() ? sheets->baseTexture() : catalogue->GetAssetById(plainBody)});
  lid->SetImage(
      {.imageAsset =
           sheets && sheets->supportTexture() ? sheets->supportTexture() : catalogue->GetAssetById(plainLid)});
  window->SetImage({.imageAsset = catalogue->GetAssetById(plainWindow)});
  inside->SetImage({.imageAsset = catalogue->GetAssetById(plainInside)});
  decal->SetImage({.imageAsset = GachaBoxExtensions::GetDecalEngineAsset(visual),
                   .streamingImage = GachaBoxExtensions::GetDecalStreamableImage(visual)});

  body->SetColour(visual ? GetColorFromInt(visual->Tint1) : Theme::CurrentPapers()[3]);
  lid->SetColour(visual ? GetColorFromInt(visual->Tint2) : Theme::CurrentPapers()[4]);
  if (visual) decal->SetColour(GetColorFromInt(visual->DecalTint));
  for (const auto& lit : {window, inside}) lit->SetColour({1, 1, 1, 1});
  ShowCards(cards);
  if (const config::CardCaseRarity* rarity = cards && cards->cardPicker() ? cards->cardPicker()->rarity() : nullptr) {
    body->SetColour(GetColorFromHexString(rarity->boxTint1));
    lid->SetColour(GetColorFromHexString(rarity->boxTint2));
    if (!rarity->boxTint3.empty()) window->SetColour(GetColorFromHexString(rarity->boxTint3));
    if (!rarity->boxTint4.empty()) inside->SetColour(GetColorFromHexString(rarity->boxTint4));
  }
}

void GachaBox3DVisual::ShowCards(const vantor::model::CardSelectionTO* cards) {
  const std::size_t kinds = cards ? cards->cardOptions.size() : 0;
  for (std::size_t index = 0; index < cardPictures.size(); ++index) {
    const config::CardTemplate* card = index < kinds ? cards->cardOptions[index].card() : nullptr;
    cardPictures[index]->SetImage({.imageAsset = card ? card->texture() : nullptr});
  }
  if (kinds > 0) decal->SetImage({});
}

// ---- Meshes

static void SetValue(const std::vector<Ref<Renderer>>& renderers, std::string_view name, const ValueSet::Value& value) {
  for (const Ref<Renderer>& renderer : renderers) {
    PropertyBlock values;
    renderer->GetPropertyBlock(values);
    values.Set(Property(name), value);
    renderer->SetPropertyBlock(values);
  }
}

void GachaBox3DVisual::SetUpMeshes(const config::BoxOpeningVisual& visual) {
  for (const auto& renderers : {baseRenderers, shineRenderers}) {
    SetValue(renderers, "_Color2", GetColorFromInt(visual.Tint2));
    if (visual.Smoothness >= 0) SetValue(renderers, "_Glossiness", visual.Smoothness);
    if (visual.Metalness >= 0) SetValue(renderers, "_Metallic", visual.Metalness);
    if (visual.SSSLevel < 0) continue;
    SetValue(renderers, "_SSSColor", GetColorFromInt(visual.SSSTint));
    SetValue(renderers, "_SSSAmount", visual.SSSLevel);
  }
  SetValue(baseRenderers, "_Color", GetColorFromInt(visual.Tint1));
  if (!visual.asset()) return;
  LoadTexture("_MainTex", visual.asset()->baseTexture());
  LoadTexture("_SupportTex", visual.asset()->supportTexture());
}

void GachaBox3DVisual::LoadTexture(std::string name, assets::EngineAsset* asset) {
  if (!asset || (baseRenderers.empty() && shineRenderers.empty())) return;
  engineFactory->LoadAsync<Texture>(
      asset, {this, [this, name = std::move(name)](Texture* texture) {
                if (!texture) return;
                for (const auto& renderers : {baseRenderers, shineRenderers})
                  SetValue(renderers, name, Ref<Texture>(texture));
              }});
}

}  // namespace lumaro
