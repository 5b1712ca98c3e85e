#pragma once
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class LegacyShopItem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

// The shop items that are offered to a player with too few gems.
class ShopClientCache final : public Object {
 public:
  std::vector<Ref<logic::LegacyShopItem>> GemProviders() const;  // the smallest pack first
  bool HasGemProvidersInShop() const { return !GemProviders().empty(); }
  Ref<logic::LegacyShopItem> SmallestWithAtLeast(int gems) const;  // null: no single pack is large enough
  Ref<logic::LegacyShopItem> FindForContinue(int gems) const;      // the same, but the content can choose the pack

 private:
  int GemsOf(const logic::LegacyShopItem& item) const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::ShopSystem> shopSystem;
};

}  // namespace lumaro
