#pragma once
#include "core/objects/Static.h"

namespace lumaro {

// Where bundles lie. A remote one: <AssetBundleRemoteLocation>/<bucket version>/Android/<file name>
struct AssetBundleUtils {
  static constexpr auto LOG_CHANNEL = "Assets";
  static inline Static<std::string> AssetBundleRemoteLocation;  // empty until remote configuration has told it

  static bool HasAssetBundleRemotePath() { return !AssetBundleRemoteLocation->empty(); }
  static std::string LocalAssetBundleFullPath();  // the folder of those that ship with the app
  static std::string GetPlatform();
  static std::string GetPathComponentForVersionString(std::string versionString);  // "1.10.2" becomes "1_10_2"
  static std::string GetRemoteAssetBundleFullPath(const std::string& versionString, const std::string& filename);
  static std::string GetCatalogueName(const std::string& downloadBucketVersion);
  // leaves out empty ones, doubles no separator
  static std::string JoinPath(std::initializer_list<std::string_view> parts);
  static void ClearCache();  // for developers: all that was downloaded is gone, and what was open is closed
};

}  // namespace lumaro
