#pragma once
#include "game/assets/bundles/AssetBundleManager.h"

namespace lumaro {

// Opens a bundle and all that it depends on. Success takes one count on each of them for the caller, once for every way
// that leads to it; a failure takes none.
class AssetBundleAndDependenciesDownloader final : public Object {
 public:
  AssetBundleAndDependenciesDownloader(AssetBundleManager* manager, const Ptr<assets::EngineAssetBundle>& root);
  Task<AssetBundleLoadResult> DownloadBundleAndAllDependencies();
  void AddProgress(AssetBundleDownloadProgress& progress) const;  // of those that were not open when it began

 private:
  struct Bundle {
    Ptr<assets::EngineAssetBundle> EngineAssetBundle;
    bool WasOpen = false;
  };
  void OnBundleDependencyComplete(const AssetBundleLoadResult& result);

  Ref<AssetBundleManager> assetBundleManager;
  Ptr<assets::EngineAssetBundle> engineAssetBundle;
  std::vector<Bundle> bundles;
  std::vector<AssetBundleLoadResult> bundleLoadResults;  // as they arrive
};

}  // namespace lumaro
