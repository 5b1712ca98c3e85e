#pragma once
#include "game/config/AssetsConfigHandle.h"

namespace lumaro {

// Replaces assets by others while a variant is active, for example a Christmas variant.
class DrovikAssetVariantManager final : public Object {
 public:
  void Initialise(Ref<lumaro::AssetsConfigHandle> handle) { assetsConfigHandle = std::move(handle); }
  void AddActiveVariant(const Ptr<assets::EngineAssetVariant>& variant);
  void RemoveActiveVariant(const Ptr<assets::EngineAssetVariant>& variant);
  bool HasActiveVariants() const { return !activeVariants.empty(); }
  bool IsVariantActive(const assets::EngineAssetVariant* variant) const;
  bool TryReplaceAssetWithVariant(Ptr<assets::EngineAsset>& asset) const;  // true when `asset` was replaced

 private:
  Ref<lumaro::AssetsConfigHandle> assetsConfigHandle;
  std::vector<Ptr<assets::EngineAssetVariant>> activeVariants;
};

}  // namespace lumaro
