#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class LegacyShopItem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

// The items of the shop that are offered to a player who lacks gems.
class ShopClientCache final : public Object {
 public:
  std::vector<Ref<logic::LegacyShopItem>> GemProviders() const;  // the smallest first
  bool HasGemProvidersInShop() const { return !GemProviders().empty(); }
  Ref<logic::LegacyShopItem> SmallestWithAtLeast(int gems) const;  // none: no single one has enough
  Ref<logic::LegacyShopItem> FindForContinue(int gems) const;      // the same, but the designers' choice comes first

 private:
  int GemsOf(const logic::LegacyShopItem& item) const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::ShopSystem> shopSystem;
};

}  // namespace lumaro
