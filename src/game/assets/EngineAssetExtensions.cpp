#include "game/assets/EngineAssetExtensions.h"

#include "data/ChecksumCalculator.h"
#include "model/assets.h"

namespace lumaro {

std::string EngineAssetExtensions::GetGuid(const assets::EngineAsset* asset) {
  return asset ? asset->id : std::string();
}
bool EngineAssetExtensions::IsInAssetBundle(const assets::EngineAsset* asset) { return asset && asset->bundle(); }

std::string EngineAssetExtensions::GetSceneName(const assets::EngineAsset* asset) {
  if (!asset) return {};
  const std::string file = asset->name.substr(asset->name.find_last_of("/\\") + 1);
  return file.substr(0, file.rfind('.'));
}

std::string EngineAssetBundleExtensions::GetBundleName(const assets::EngineAssetBundle* bundle) {
  return bundle ? bundle->id : std::string();
}

std::string EngineAssetBundleExtensions::GetBundleFilename(const assets::EngineAssetBundle* bundle) {
  return bundle ? Concat(bundle->id, "_", bundle->Hash, bundle->CRC, ".bundle") : std::string();
}

bool EngineAssetBundleExtensions::IsLocalBundle(const assets::EngineAssetBundle* bundle) {
  return bundle && bundle->Location == assets::BundleLocation::Local;
}

static bool IsHexVersion(std::string_view text) {
  return text.size() == 32 && text.find_first_not_of("0123456789abcdefABCDEF") == text.npos;
}

// Converts a text to a version number. The same text always gives the same number.
static BundleCache::Version VersionOf(const std::string& text) {
  const std::string hex =
      IsHexVersion(text) ? text : ChecksumCalculator::Calc(std::vector<std::uint8_t>(text.begin(), text.end()));
  BundleCache::Version version;
  for (std::size_t i = 0; i < version.size(); ++i)
    version[i] = static_cast<std::uint8_t>(std::stoi(hex.substr(i * 2, 2), nullptr, 16));
  return version;
}

BundleCache::Version EngineAssetBundleExtensions::GetHashForCaching(const assets::EngineAssetBundle* bundle) {
  if (!bundle) return {};
  switch (bundle->HashSource) {
    case assets::HashSource::AssetContents: return VersionOf(bundle->Hash);
    case assets::HashSource::EngineManifest: return VersionOf(Concat(bundle->CRC));
  }
  throw OutOfRangeError(Concat("Bundle ", bundle->id, " has an unknown source of its hash"));
}

}  // namespace lumaro
