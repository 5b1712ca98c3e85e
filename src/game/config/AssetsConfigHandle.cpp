#include "game/config/AssetsConfigHandle.h"

#include "model/assets.h"
#include "model/assetspatch.h"

namespace lumaro {

static constexpr int kIPhone = 8;

Ptr<DrovikDatabase> AssetsConfigHandle::Load() {
  throw InvalidOperationError("Assets config can not be Loaded from cache. It only use baked config");
}

static void PatchBundles(const assetspatch::AssetsPatchConfig& patch, assets::AssetsConfig& catalogue, bool isIos,
                         const AssetsConfigHandle::ExtraPatchData& extra) {
  std::vector<Ptr<assets::EngineAssetBundle>> added;
  for (const assetspatch::EngineAssetBundlePatch& each : patch.assetBundles) {
    const std::string& hash = isIos ? each.HashIos : each.HashAndroid;
    const std::uint32_t crc = isIos ? each.CRCIos : each.CRCAndroid;
    if (hash.empty()) continue;
    Ptr<assets::EngineAssetBundle> bundle = catalogue.GetAssetBundleById(each.id);
    if (!bundle) {
      bundle = New<assets::EngineAssetBundle>(catalogue.Root());
      bundle->id = each.id;
      added.push_back(bundle);
    }
    if (bundle->Hash != hash || bundle->CRC != crc) {
      bundle->Dependencies_id = isIos ? each.DependenciesIos_id : each.DependenciesAndroid_id;
      bundle->Hash = hash;
      bundle->CRC = crc;
      bundle->Location = assets::BundleLocation::Remote;
      bundle->SizeInBytes = isIos ? each.SizeInBytesIos : each.SizeInBytesAndroid;
    }
    if (extra) extra(each, *bundle);
  }
  for (auto& bundle : added) catalogue.assetBundles.Add(bundle);
}

static void PatchAssets(const assetspatch::AssetsPatchConfig& patch, assets::AssetsConfig& catalogue, bool isIos) {
  std::vector<Ptr<assets::EngineAsset>> added;
  for (const assetspatch::EngineAssetPatch& each : patch.assets) {
    const std::string& bundle = isIos ? each.iosBundle : each.androidBundle;
    if (bundle.empty()) continue;
    Ptr<assets::EngineAsset> asset = catalogue.GetAssetById(each.id);
    if (!asset) {
      asset = New<assets::EngineAsset>(catalogue.Root());
      asset->id = each.id;
      asset->name = each.name;
      added.push_back(asset);
    }
    asset->bundle_id = bundle;
  }
  for (auto& asset : added) catalogue.assets.Add(asset);
}

void AssetsConfigHandle::ApplyPatch(const assetspatch::AssetsPatchConfig& patchConfig, int platform,
                                    const ExtraPatchData& applyExtraPatchData) {
  PatchBundles(patchConfig, Data(), platform == kIPhone, applyExtraPatchData);
  PatchAssets(patchConfig, Data(), platform == kIPhone);
}

void AssetsConfigHandle::ClearRemoteData() {
  assets::AssetsConfig& catalogue = Data();
  auto isRemote = [](const assets::EngineAssetBundle* bundle) {
    return bundle && bundle->Location == assets::BundleLocation::Remote;
  };
  for (std::size_t i = catalogue.assets.size(); i-- > 0;)
    if (isRemote(catalogue.assets[i].bundle())) catalogue.assets.RemoveAt(i);
  for (std::size_t i = catalogue.assetBundles.size(); i-- > 0;)
    if (isRemote(&catalogue.assetBundles[i])) catalogue.assetBundles.RemoveAt(i);
}

}  // namespace lumaro
