#pragma once
#include "game/config/AssetsConfigHandle.h"

namespace lumaro {

// Loads another asset in place of the one asked for while a variant is active, such as a festive one.
class DrovikAssetVariantManager final : public Object {
 public:
  void Initialise(Ref<lumaro::AssetsConfigHandle> handle) { assetsConfigHandle = std::move(handle); }
  void AddActiveVariant(const Ptr<assets::EngineAssetVariant>& variant);
  void RemoveActiveVariant(const Ptr<assets::EngineAssetVariant>& variant);
  bool HasActiveVariants() const { return !activeVariants.empty(); }
  bool IsVariantActive(const assets::EngineAssetVariant* variant) const;
  bool TryReplaceAssetWithVariant(Ptr<assets::EngineAsset>& asset) const;  // true: it is another one now

 private:
  Ref<lumaro::AssetsConfigHandle> assetsConfigHandle;
  std::vector<Ptr<assets::EngineAssetVariant>> activeVariants;
};

}  // namespace lumaro
