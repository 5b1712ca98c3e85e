#pragma once
#include "game/assets/bundles/AssetBundleLoadResult.h"

namespace lumaro {

class AssetBundleManager;

// For developers: slows downloads down, so that they can test slow connections. The value is in seconds.
struct AssetBundleLoadingOverrides {
  float ExtraTimeDelay = 0;
};

// Loads and opens one bundle, from the device or from the network. All callers that wait for it get the same result.
class AssetBundleDownloader final : public Object {
 public:
  AssetBundleDownloader(AssetBundleManager* manager, Ptr<assets::EngineAssetBundle> bundle, std::string location);
  void WaitForBundleDownload(const Callback<AssetBundleLoadResult>& onComplete);
  void StartDownloading();
  void Cancel();  // reports an error to all waiting callers

  const std::string& BundleId() const { return engineAssetBundle->id; }
  bool IsDownloading() const { return isDownloading; }
  bool IsTransferring() const { return isTransferring; }  // false during the pause between two attempts
  // True when the bundle was not on the device at the time of the request.
  bool IsRemoteDownload() const { return isRemoteDownload; }
  // True when another download has stored the bundle meanwhile.
  bool IsRemoteDownloadAndCached() const;
  float DownloadProgress() const { return downloadProgress; }  // 0 to 1
  std::uint64_t DownloadedBytes() const;

 private:
  Task<> DownloadCoroutine();
  Task<AssetBundleLoadResult> OpenLocalBundle();
  Task<AssetBundleLoadResult> DownloadRemoteBundle();
  Task<> WaitAsDevelopersAsk();
  AssetBundleLoadResult Result(Ref<engine::AssetBundle> opened, const std::string& errors) const;
  void Tell(const AssetBundleLoadResult& result);

  Ref<AssetBundleManager> assetBundleManager;
  Ptr<assets::EngineAssetBundle> engineAssetBundle;
  std::string assetBundleLocation;
  bool isDownloading = false, isCancelled = false, isRemoteDownload = false;
  bool isTransferring = false;
  float downloadProgress = 0;
  std::vector<Callback<AssetBundleLoadResult>> onAssetBundleDownload;
};

}  // namespace lumaro
