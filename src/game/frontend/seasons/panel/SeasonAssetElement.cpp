#include "game/frontend/seasons/panel/SeasonAssetElement.h"

#include "game/ui/images/VantorEngineAssetLoaderProgressElement.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

static constexpr int kSeasonAssetPriority = 1700;

void SeasonAssetElement::Load(logic::LiveOpsSeasonTemplate* forSeason, assets::EngineAsset* prefab) {
  CleanupLoadedAsset();
  season = forSeason;
  asset = forSeason ? prefab : nullptr;
  SetState(/*loading=*/asset != nullptr, /*loaded=*/false);
  if (!asset) return;
  assetLoader->LoadEngineAsset<SceneObject>(asset, this, kSeasonAssetPriority, /*notifyImmediately=*/true);
  if (downloadProgressElement) downloadProgressElement->Setup<SceneObject>(asset);
}

void SeasonAssetElement::AssetBundleLoadUpdate(
    EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) {
  if (loadState != EngineAssetLoadState::ObjectLoaded || loadedObject || !asset || data.EngineAsset->id != asset->id)
    return;
  const Ref<SceneObject> prefab = As<SceneObject>(data.LoadedObject);
  if (!prefab) return;
  loadedObject = engineFactory->InstantiateFromPrefab(PrefabFor(prefab), container);
  if (OnPlaced(*loadedObject)) SetState(/*loading=*/false, /*loaded=*/true);
  else Destroy(std::exchange(loadedObject, nullptr));
}

void SeasonAssetElement::CleanupLoadedAsset() {
  if (loadedObject) Destroy(std::exchange(loadedObject, nullptr));
  if (asset && assetLoader) assetLoader->StopCaringAboutEngineAssetDownload(asset, this);
  if (asset && downloadProgressElement) downloadProgressElement->Clear();
  asset = nullptr;
  season = nullptr;
}

void SeasonAssetElement::SetState(bool loading, bool loaded) {
  states->SetStateActive(SeasonAssetLook::Loading, loading);
  states->SetStateActive(SeasonAssetLook::Loaded, loaded);
}

}  // namespace lumaro
