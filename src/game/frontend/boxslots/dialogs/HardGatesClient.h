#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
class LegacyShopItem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

// Finds the passes in the shop. With a pass, a player can continue to play while all box slots are full.
class HardGatesClient final : public Object {
 public:
  using Items = std::vector<Ref<logic::LegacyShopItem>>;

  Items FindEligibleHardGatePassShopItems() const;  // in the content's order; empty if none is for sale
  // The shop may not have noticed that the last pass has expired. So if it offers none, it is refreshed once.
  Items FindEligibleHardGatePassShopItemsOrRefreshShop();

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::HardGates> hardGates;
  Inject<logic::ShopSystem> shop;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
