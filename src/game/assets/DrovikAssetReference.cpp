#include "game/assets/DrovikAssetReference.h"

#include "game/assets/DrovikAssetObjectWrapper.h"
#include "game/assets/bundles/AssetBundleManager.h"

namespace lumaro {

void LetGoOfBundle(const Ref<AssetBundleManager>& manager, const Ptr<assets::EngineAsset>& asset) {
  if (manager && asset) manager->RemoveAssetBundleReference(*asset);
}

void DrovikAssetReference::Setup(Ptr<assets::EngineAsset> asset, AssetBundleManager* assetBundleManager) {
  engineAsset = std::move(asset);
  manager = assetBundleManager;
}

void DrovikAssetReference::OnDestroyed() { LetGoOfBundle(manager, engineAsset); }

}  // namespace lumaro
