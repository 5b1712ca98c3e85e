#include "game/assets/bundles/AssetBundleUtils.h"

#include "engine/app/Application.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/BundleCache.h"
#include "game/assets/bundles/AssetBundleManager.h"

namespace lumaro {

std::string AssetBundleUtils::JoinPath(std::initializer_list<std::string_view> parts) {
  std::string path;
  for (std::string_view part : parts) {
    if (part.empty()) continue;
    if (!path.empty() && !path.ends_with('/')) path += '/';
    path += part;
  }
  return path;
}

std::string AssetBundleUtils::LocalAssetBundleFullPath() {
  return JoinPath({Application::StreamingAssetsPath(), "AssetBundles"});
}

std::string AssetBundleUtils::GetPlatform() {
  switch (AssetBundleManager::RuntimePlatform()) {
    case 0:
    case 1: return "OSX";
    case 2:
    case 7: return "Windows";
    case 8: return "iOS";
    case kAndroid: return "Android";
  }
  return "Unknown";
}

std::string AssetBundleUtils::GetPathComponentForVersionString(std::string versionString) {
  std::ranges::replace(versionString, '.', '_');
  return versionString;
}

std::string AssetBundleUtils::GetRemoteAssetBundleFullPath(
    const std::string& versionString, const std::string& filename) {
  std::string path =
      JoinPath({*AssetBundleRemoteLocation, GetPathComponentForVersionString(versionString), GetPlatform(), filename});
  std::ranges::replace(path, '\\', '/');
  return path;
}

std::string AssetBundleUtils::GetCatalogueName(const std::string& downloadBucketVersion) {
  return "assetbundle-catalog_" + GetPathComponentForVersionString(downloadBucketVersion);
}

void AssetBundleUtils::ClearCache() {
  AssetBundle::UnloadAll();
  const bool cleared = BundleCache::Clear();
  Logger::InfoCh(LOG_CHANNEL, Concat("Cache Clear Result:", cleared ? "True" : "False"));
  if (!cleared)
    Logger::InfoCh(LOG_CHANNEL, Concat("Cache Clear with expiry time Result:",
                                       BundleCache::Clear(TimeSpan::FromSeconds(1)) ? "True" : "False"));
}

}  // namespace lumaro
