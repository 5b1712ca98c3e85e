#include "game/assets/DrovikAssetVariantManager.h"

#include "model/assets.h"

namespace lumaro {

void DrovikAssetVariantManager::AddActiveVariant(const Ptr<assets::EngineAssetVariant>& variant) {
  if (variant && !IsVariantActive(variant.get())) activeVariants.push_back(variant);
}

void DrovikAssetVariantManager::RemoveActiveVariant(const Ptr<assets::EngineAssetVariant>& variant) {
  std::erase(activeVariants, variant);
}

bool DrovikAssetVariantManager::IsVariantActive(const assets::EngineAssetVariant* variant) const {
  return variant && std::ranges::find(activeVariants, variant, [](const auto& each) { return each.get(); }) !=
                        activeVariants.end();
}

bool DrovikAssetVariantManager::TryReplaceAssetWithVariant(Ptr<assets::EngineAsset>& asset) const {
  if (!HasActiveVariants() || !asset) return false;
  const assets::EngineAssetWithVariant* set = assetsConfigHandle->Data().GetAssetsWithVariantById(asset->name);
  if (!set) return false;
  for (const assets::EngineAssetVariantEntry& entry : set->variants) {
    if (!IsVariantActive(entry.variant())) continue;
    asset = entry.asset();
    return true;
  }
  return false;
}

}  // namespace lumaro
