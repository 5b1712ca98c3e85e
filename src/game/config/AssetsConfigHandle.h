#pragma once
#include "game/config/VantorConfigHandle.h"
#include "model/assets.fwd.h"
#include "model/assetspatch.fwd.h"

namespace lumaro {

// The asset catalogue: which assets there are, and in which bundles. It ships with the app and is never downloaded
// whole; remote configuration patches it in memory.
class AssetsConfigHandle final : public BakedConfigHandle<assets::AssetsConfig> {
 public:
  using BakedConfigHandle::BakedConfigHandle;

  // Adds and moves, never removes. A bundle that differs from the shipped one is fetched from the network from then on.
  // The callback is told of every bundle that the patch names for this platform.
  using ExtraPatchData = Callback<const assetspatch::EngineAssetBundlePatch&, assets::EngineAssetBundle&>;
  void ApplyPatch(const assetspatch::AssetsPatchConfig& patchConfig, int platform,
                  const ExtraPatchData& applyExtraPatchData = {});
  void ClearRemoteData();  // no remote bundle, and nothing that lies in one

 protected:
  Ptr<DrovikDatabase> Load() override;
};

}  // namespace lumaro
