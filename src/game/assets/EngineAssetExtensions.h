#pragma once
#include "engine/assets/BundleCache.h"
#include "model/assets.fwd.h"

namespace lumaro {

// Reads the names of files and scenes from rows of the asset catalogue. All functions accept null.
struct EngineAssetExtensions {
  static std::string GetGuid(const assets::EngineAsset* asset);
  static std::string GetSceneName(const assets::EngineAsset* asset);  // "scenes/Menu.json" gives "Menu"
  static bool IsInAssetBundle(const assets::EngineAsset* asset);
};

struct EngineAssetBundleExtensions {
  static std::string GetBundleName(const assets::EngineAssetBundle* bundle);
  static std::string GetBundleFilename(const assets::EngineAssetBundle* bundle);  // "ui_shop_3f2a17.bundle"
  static BundleCache::Version GetHashForCaching(const assets::EngineAssetBundle* bundle);
  static bool IsLocalBundle(const assets::EngineAssetBundle* bundle);
};

}  // namespace lumaro
