#include "game/assets/bundles/AssetBundleAndDependenciesDownloader.h"

namespace lumaro {

AssetBundleAndDependenciesDownloader::AssetBundleAndDependenciesDownloader(
    AssetBundleManager* manager, const Ptr<assets::EngineAssetBundle>& root)
    : assetBundleManager(manager), engineAssetBundle(root) {
  for (auto& bundle : AssetBundleManager::WithDependencies(root))
    bundles.push_back({bundle, manager->IsBundleOpen(bundle->id)});
}

void AssetBundleAndDependenciesDownloader::AddProgress(AssetBundleDownloadProgress& progress) const {
  for (const Bundle& each : bundles)
    if (!each.WasOpen) assetBundleManager->AddProgress(*each.EngineAssetBundle, progress);
}

void AssetBundleAndDependenciesDownloader::OnBundleDependencyComplete(const AssetBundleLoadResult& result) {
  if (!result.IsError()) assetBundleManager->IncreaseRefCount(result.EngineAssetBundle, /*includeDependencies=*/false);
  bundleLoadResults.push_back(result);
}

Task<AssetBundleLoadResult> AssetBundleAndDependenciesDownloader::DownloadBundleAndAllDependencies() {
  std::size_t expected = 0;
  for (const Bundle& each : bundles) {
    if (each.WasOpen) {
      assetBundleManager->IncreaseRefCount(each.EngineAssetBundle, /*includeDependencies=*/false);
    } else {
      ++expected;
      assetBundleManager->DownloadSingleAssetBundle(
          each.EngineAssetBundle, {this, &AssetBundleAndDependenciesDownloader::OnBundleDependencyComplete});
    }
  }
  while (bundleLoadResults.size() < expected) co_await NextFrame();

  AssetBundleLoadResult all{engineAssetBundle, engineAssetBundle->id, nullptr, {}};
  for (const AssetBundleLoadResult& each : bundleLoadResults)
    if (each.IsError()) all.Error += Concat(all.Error.empty() ? "" : "\n", each.Error);
  if (!all.IsError()) {
    all.AssetBundle = assetBundleManager->GetOpenAssetBundle(engineAssetBundle->id);
    co_return all;
  }
  for (const Bundle& each : bundles)
    if (each.WasOpen) assetBundleManager->DecreaseRefCount(each.EngineAssetBundle, /*includeDependencies=*/false);
  for (const AssetBundleLoadResult& each : bundleLoadResults)
    if (!each.IsError()) assetBundleManager->DecreaseRefCount(each.EngineAssetBundle, /*includeDependencies=*/false);
  co_return all;
}

}  // namespace lumaro
