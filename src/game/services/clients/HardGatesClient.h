#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
class LegacyShopItem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

// The passes in the shop that let a player go on whose box slots are all full.
class HardGatesClient final : public Object {
 public:
  using Items = std::vector<Ref<logic::LegacyShopItem>>;

  Items FindEligibleHardGatePassShopItems() const;  // in the designers' order; empty: none is for sale
  // The shop may not have heard yet that the last pass has run out: it is asked once to look again.
  Items FindEligibleHardGatePassShopItemsOrRefreshShop();

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::HardGates> hardGates;
  Inject<logic::ShopSystem> shop;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
