#pragma once
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

enum class EngineAssetDownloadState { Downloading, DownloadQueued, LoadingObject, Downloaded };
class EngineAssetDownloadProgressElementState final : public TypedFlowMultiToggle<EngineAssetDownloadState> {};

// Shows the loading progress of an asset. It does not start the load.
class VantorEngineAssetLoaderProgressElement final : public Component, public iEngineAssetLoadProgressListener {
 public:
  // T must be the same as in the call of LoadEngineAsset, which can come later.
  template <class T> void Setup(const Ptr<EngineAsset>& asset) {
    if (asset == engineAsset) return;
    Clear();
    engineAsset = asset;
    engineAssetAssetLoader->RequestUpdatesForAssetLoad<T>(asset, this, /*notifyImmediately=*/true);
  }
  void Clear();
  void Hide();
  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override;
  // For debug tools that delay loads: shows the delay as a download.
  void DebugHandleDelayedEngineAssetLoadUpdate(const Ptr<EngineAsset>& asset, float progress);
  void OnDestroyed() override { Clear(); }

 private:
  Inject<EngineAssetAssetLoader> engineAssetAssetLoader;
  Ref<Image> downloadProgress;
  Ref<EngineAssetDownloadProgressElementState> state;
  Ptr<EngineAsset> engineAsset;

 public:
  using Authored = Fields<Component, &VantorEngineAssetLoaderProgressElement::downloadProgress,
                          &VantorEngineAssetLoaderProgressElement::state>;
};

}  // namespace lumaro
