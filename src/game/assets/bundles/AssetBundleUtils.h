#pragma once
#include "core/objects/Static.h"

namespace lumaro {

// The locations of bundles. A bundle on the server is at <AssetBundleRemoteLocation>/<bucket version>/Android/<file
// name>.
struct AssetBundleUtils {
  static constexpr auto LOG_CHANNEL = "Assets";
  static inline Static<std::string> AssetBundleRemoteLocation;  // empty until remote configuration has set it

  static bool HasAssetBundleRemotePath() { return !AssetBundleRemoteLocation->empty(); }
  static std::string LocalAssetBundleFullPath();  // the folder of the bundles that ship with the app
  static std::string GetPlatform();
  static std::string GetPathComponentForVersionString(std::string versionString);  // "1.10.2" becomes "1_10_2"
  static std::string GetRemoteAssetBundleFullPath(const std::string& versionString, const std::string& filename);
  static std::string GetCatalogueName(const std::string& downloadBucketVersion);
  // Joins parts with one separator between them. Skips empty parts.
  static std::string JoinPath(std::initializer_list<std::string_view> parts);
  static void ClearCache();  // for developers: deletes all downloaded bundles and closes all open ones
};

}  // namespace lumaro
