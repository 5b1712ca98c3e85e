#pragma once
#include "game/assets/bundles/AssetBundleLoadResult.h"

namespace lumaro {

class AssetBundleManager;

// For developers: makes downloads as slow as players may have them.
// seconds
struct AssetBundleLoadingOverrides {
  float ExtraTimeDelay = 0;
};

// Brings one bundle from where it lies to an open one. However many ask for it meanwhile, all get the same result.
class AssetBundleDownloader final : public Object {
 public:
  AssetBundleDownloader(AssetBundleManager* manager, Ptr<assets::EngineAssetBundle> bundle, std::string location);
  void WaitForBundleDownload(const Callback<AssetBundleLoadResult>& onComplete);
  void StartDownloading();
  void Cancel();  // all who wait are told so, once

  const std::string& BundleId() const { return engineAssetBundle->id; }
  bool IsDownloading() const { return isDownloading; }
  bool IsTransferring() const { return isTransferring; }       // not while it pauses between two attempts
  bool IsRemoteDownload() const { return isRemoteDownload; }   // it was not on the device when it was asked for
  bool IsRemoteDownloadAndCached() const;                      // another download has brought it meanwhile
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
