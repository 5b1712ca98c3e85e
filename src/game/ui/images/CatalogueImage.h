#pragma once
#include "game/assets/AssetKind.h"
#include "game/assets/streaming/AssetLoadingPriority.h"
#include "game/ui/images/VantorEngineAssetLoaderProgressElement.h"
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

enum class ImageLoadState { Loading, Loaded };
class SwayFlowImageState final : public TypedFlowMultiToggle<ImageLoadState> {};

// Shows a picture from the asset catalogue when it is on the device. TPlace is the component that shows the picture.
template <class TPlace>
class CatalogueImage : public TPlace, public iEngineAssetLoadProgressListener {
 public:
  static constexpr int kOwnPriority = -1;  // uses the priority in the template

  void LoadImage(const Ptr<EngineAsset>& asset, Callback<> onComplete = {}, int priority = kOwnPriority) {
    if (asset && engineAsset && asset->id == engineAsset->id) {
      if (onComplete) onComplete();
      return;
    }
    if (engineAsset) CleanupLoadedAsset();  // otherwise the template's picture stays until the asset is loaded
    engineAsset = asset;
    onLoadComplete = std::move(onComplete);
    SetLoadState(/*loading=*/bool(asset), /*loaded=*/false);
    if (!asset) {
      if (onLoadComplete) onLoadComplete();
      return;
    }
    assetLoader->template LoadEngineAsset<Sprite>(
        asset, this, GetLoadingPriority(priority), /*notifyImmediately=*/true);
    if (downloadProgressElement) downloadProgressElement->Setup<Sprite>(asset);
  }

  void CleanupLoadedAsset() {
    if (Ptr<EngineAsset> asset = std::exchange(engineAsset, nullptr)) {
      assetLoader->StopCaringAboutEngineAssetDownload(asset, this);
      if (downloadProgressElement) downloadProgressElement->Clear();
    }
    Show(nullptr);
  }

  int GetLoadingPriority(int provided) const {
    if (provided != kOwnPriority) return provided;
    return loadPriority != kOwnPriority ? loadPriority : AssetLoadingPriority::DEFAULT_IMAGE_LOADING_PRIORITY;
  }

  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override {
    if (loadState != EngineAssetLoadState::ObjectLoaded || !engineAsset || data.EngineAsset->id != engineAsset->id)
      return;
    SetLoadState(/*loading=*/false, /*loaded=*/true);
    Show(data.LoadedObject);
    if (onLoadComplete) onLoadComplete();
  }

  void OnDestroyed() override {
    CleanupLoadedAsset();
    TPlace::OnDestroyed();
  }

 protected:
  virtual void Show(const Ref<EngineObject>& picture) = 0;  // null: removes the picture

 private:
  void SetLoadState(bool loading, bool loaded) {
    if (!states) return;
    states->SetStateActive(ImageLoadState::Loading, loading);
    states->SetStateActive(ImageLoadState::Loaded, loaded);
  }

  Inject<EngineAssetAssetLoader> assetLoader;
  Ref<VantorEngineAssetLoaderProgressElement> downloadProgressElement;
  Ref<SwayFlowImageState> states;
  int loadPriority = kOwnPriority;
  Ptr<EngineAsset> engineAsset;
  Callback<> onLoadComplete;

 public:
  using Authored =
      Fields<TPlace, &CatalogueImage::downloadProgressElement, &CatalogueImage::states, &CatalogueImage::loadPriority>;
};

class SwayFlowImage final : public CatalogueImage<FlowImage> {
  void Show(const Ref<EngineObject>& picture) override { SetPicture(SpriteOf(picture)); }

 public:
  using Authored = Fields<CatalogueImage<FlowImage>>;
};

}  // namespace lumaro
