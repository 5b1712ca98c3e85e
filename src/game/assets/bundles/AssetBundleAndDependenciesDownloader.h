#pragma once
#include "game/assets/bundles/AssetBundleManager.h"

namespace lumaro {

// Opens a bundle and all bundles that it depends on. After a success, the reference count of each bundle is one higher
// for each path in the dependency tree that leads to it. After a failure, no count has changed.
class AssetBundleAndDependenciesDownloader final : public Object {
 public:
  AssetBundleAndDependenciesDownloader(AssetBundleManager* manager, const Ptr<assets::EngineAssetBundle>& root);
  Task<AssetBundleLoadResult> DownloadBundleAndAllDependencies();
  void AddProgress(AssetBundleDownloadProgress& progress) const;  // of the bundles that were closed at the beginning

 private:
  struct Bundle {
    Ptr<assets::EngineAssetBundle> EngineAssetBundle;
    bool WasOpen = false;
  };
  void OnBundleDependencyComplete(const AssetBundleLoadResult& result);

  Ref<AssetBundleManager> assetBundleManager;
  Ptr<assets::EngineAssetBundle> engineAssetBundle;
  std::vector<Bundle> bundles;
  std::vector<AssetBundleLoadResult> bundleLoadResults;  // in the order in which they arrive
};

}  // namespace lumaro
