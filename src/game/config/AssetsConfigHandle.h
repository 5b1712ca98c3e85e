#pragma once
#include "game/config/VantorConfigHandle.h"
#include "model/assets.fwd.h"
#include "model/assetspatch.fwd.h"

namespace lumaro {

// The asset catalogue: all assets, and the bundle of each. The catalogue ships with the app and is never downloaded as
// a whole. Remote configuration patches it in memory.
class AssetsConfigHandle final : public BakedConfigHandle<assets::AssetsConfig> {
 public:
  using BakedConfigHandle::BakedConfigHandle;

  // Adds and moves assets, and never removes any. A bundle that differs from the shipped one is downloaded from then
  // on. The callback is called for every bundle that the patch names for this platform.
  using ExtraPatchData = Callback<const assetspatch::EngineAssetBundlePatch&, assets::EngineAssetBundle&>;
  void ApplyPatch(const assetspatch::AssetsPatchConfig& patchConfig, int platform,
                  const ExtraPatchData& applyExtraPatchData = {});
  void ClearRemoteData();  // removes all remote bundles and their assets

 protected:
  Ptr<DrovikDatabase> Load() override;
};

}  // namespace lumaro
