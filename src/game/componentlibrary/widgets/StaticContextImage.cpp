#include "game/componentlibrary/widgets/StaticContextImage.h"

#include "game/assets/EngineAssetExtensions.h"
#include "model/assets.h"

namespace lumaro {

void StaticContextImage::SetImage(const Ptr<EngineAsset>& asset) {
  assetId = EngineAssetExtensions::GetGuid(asset.get());
  Wipe();
  Load();
}

void StaticContextImage::Load() {
  if (assetId.empty() || !Target()) return;
  if (Ptr<EngineAsset> asset = assetConfig->GetAssetById(assetId)) LoadAsset(asset);
}

void StaticContextImage::Show(const Ref<EngineObject>& picture) {
  Target()->Owner()->SetActive(!image || !cacheIfObjectIsActivePreUnload || wasActive);
  Place(Target(), picture);
}

void StaticContextImage::Wipe() {
  if (Target()) {
    wasActive = Target()->Owner()->ActiveSelf();
    Place(Target(), nullptr);
  }
  Release();
}

}  // namespace lumaro
