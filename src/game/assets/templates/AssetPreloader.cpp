#include "game/assets/templates/AssetPreloader.h"

namespace lumaro {

void AssetPreloader::Keep(const std::string& id, Ref<iEngineAssetObjectWrapper> loaded) {
  // If it was already loaded, the first one is kept.
  if (!preloadedAssetsByAssetId.TryAdd(id, loaded)) loaded->Dispose();
}

Ref<EngineObject> AssetPreloader::Find(const EngineAsset* asset) const {
  auto* held = asset ? preloadedAssetsByAssetId.Find(asset->id) : nullptr;
  return held ? (*held)->BaseObject() : nullptr;
}

void AssetPreloader::UnloadAsset(const EngineAsset& asset) {
  auto* held = preloadedAssetsByAssetId.Find(asset.id);
  if (!held) return;
  (*held)->Dispose();
  preloadedAssetsByAssetId.erase(asset.id);
}

void AssetPreloader::OnDiDestroyed() {
  for (auto& [id, held] : preloadedAssetsByAssetId) held->Dispose();
  preloadedAssetsByAssetId.clear();
}

}  // namespace lumaro
