#include "game/assets/streaming/VantorSpriteAtlasController.h"

#include "engine/assets/SpriteAtlas.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void VantorSpriteAtlasController::OnInjected() {
  SpriteAtlas::Requested().Add(this, &VantorSpriteAtlasController::OnAtlasRequested);
  assetLoader->AssetBundleManager().AddAssetBundleCloseListener(this);
}

void VantorSpriteAtlasController::OnDiDestroyed() {
  // The asset loader may already be destroyed when the app ends.
  if (assetLoader) assetLoader->AssetBundleManager().RemoveAssetBundleCloseListener(this);
}

void VantorSpriteAtlasController::AtlasTrackingData::Give(Ref<lumaro::SpriteAtlas> atlas) {
  SpriteAtlas = std::move(atlas);
  if (RequestAtlasCallback) RequestAtlasCallback(SpriteAtlas);
}

Ptr<config::AtlasAssetTemplate> VantorSpriteAtlasController::GetAtlasAssetForTag(const std::string& tag) const {
  if (tag.empty()) return nullptr;
  for (config::AtlasAssetTemplate& each : gameConfig->Data().atlasAssets)
    if (each.tag == tag) return &each;
  return nullptr;
}

VantorSpriteAtlasController::AtlasTrackingData* VantorSpriteAtlasController::GetOrCreateAtlasTrackingData(
    const std::string& tag) {
  if (auto found = atlasTrackingDataByAtlasTag.find(tag); found != atlasTrackingDataByAtlasTag.end())
    return &found->second;
  Ptr<config::AtlasAssetTemplate> row = GetAtlasAssetForTag(tag);
  return row ? &(atlasTrackingDataByAtlasTag[tag] = {row, nullptr, {}}) : nullptr;
}

void VantorSpriteAtlasController::OnAtlasRequested(const std::string& tag, const AtlasCallback& callback) {
  AtlasTrackingData* atlas = GetOrCreateAtlasTrackingData(tag);
  if (!atlas)
    return Logger::WarnCh(
        "Sprite",
        Concat("Could not find create AssetTrackingData for atlas with tag:", tag.empty() ? "[null tag]" : tag));
  atlas->RequestAtlasCallback = callback;
  if (atlas->SpriteAtlas) callback(atlas->SpriteAtlas);
  else LoadAtlasIfNecessary(*atlas);
}

void VantorSpriteAtlasController::LoadAtlasIfNecessary(const AtlasTrackingData& atlas) {
  const Ptr<assets::EngineAsset> asset = atlas.AtlasAsset->asset();
  if (!asset || (asset->bundle() && !assetLoader->AssetBundleManager().IsBundleOpen(asset->bundle_id))) return;
  if (!atlasAssetsLoadingByAssetId.insert(asset->id).second) return;
  assetLoader->LoadObjectAsync<SpriteAtlas>(
      asset, {this, [this, id = asset->id](const auto& result) { AtlasLoaded(id, result); }});
}

void VantorSpriteAtlasController::AtlasLoaded(
    const std::string& assetId, const ObjectLoadResult<DrovikAssetObjectWrapper<SpriteAtlas>>& result) {
  const bool isWanted = atlasAssetsLoadingByAssetId.erase(assetId);
  if (!result.Object) return;
  const Ref<SpriteAtlas> atlas = result.Object->Object();
  AtlasTrackingData* tracked = isWanted && atlas ? GetOrCreateAtlasTrackingData(atlas->tag) : nullptr;
  if (tracked) tracked->Give(atlas);
  result.Object->Dispose();  // the bundle closes when its other users have finished, and that destroys the atlas
}

void VantorSpriteAtlasController::AtlasUnloaded(const std::string& tag) {
  if (AtlasTrackingData* atlas = GetOrCreateAtlasTrackingData(tag)) atlas->Give(nullptr);
}

void VantorSpriteAtlasController::AssetBundleWillClose(OpenAssetBundle& bundle) {
  for (auto& [tag, atlas] : atlasTrackingDataByAtlasTag) {
    const assets::EngineAsset* asset = atlas.AtlasAsset->asset();
    if (asset && asset->bundle() && asset->bundle_id == bundle.EngineAssetBundle->id) AtlasUnloaded(tag);
  }
}

}  // namespace lumaro
