#pragma once
#include "game/assets/streaming/EngineAssetAssetLoader.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

enum class EngineAssetDownloadState { Downloading, DownloadQueued, LoadingObject, Downloaded };
class EngineAssetDownloadProgressElementState final : public TypedFlowMultiToggle<EngineAssetDownloadState> {};

// How far one asset of the catalogue is on its way to the screen. It only looks on.
class VantorEngineAssetLoaderProgressElement final : public Component, public iEngineAssetLoadProgressListener {
 public:
  void Setup(const Ptr<EngineAsset>& asset);
  void Clear();
  void Hide();
  void AssetBundleLoadUpdate(EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) override;
  // For debug tools that hold a load back: shows it as a download.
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
