#pragma once
#include "logic/profile/PlayerNaming.h"
#include "logic/shop/offers/ShopOffer.h"
#include "model/config/game.h"

namespace lumaro::logic {

// Sells the currency for changing the player's name.
class PlayerNameChangeShopSystem final : public Object, public IShopSubSystem, public IPurchasingSubsystem {
 public:
  Ref<ShopOffer> GetActiveShopItem();  // after it was available, it stays available for this session
  void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) override;

  Ptr<model::BaseRewardCollectionTO> GetRewards(const Payload& payload) override;
  config::BaseSkuMapping* GetSkuMapping(const Payload&) override {
    return Settings() ? Settings()->pricePoint() : nullptr;
  }
  std::string WhyNot(const Payload&) override { return GetActiveShopItem() ? "" : "No Event Reward"; }
  bool CanGiveLate(const Payload&) override { return true; }  // the currency is kept until names can be changed again
  bool FinalCanPurchase(const Payload& payload) override { return WhyNot(payload).empty(); }
  std::vector<Ptr<model::IAPPurchaseData>> GetAllPossibleIAPPurchaseDataForSession() override;

  void SendFailedToRecoverPurchaseAudit(const Payload& payload) override;

 private:
  const config::PlayerNameChangeSettings* Settings() const { return shopSettings->PlayerNameChangeSettings.get(); }
  Ref<ShopOffer> Offer();

  Inject<config::ShopSettings> shopSettings;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<PlayerNameChangeSystem> names;
  Ref<ShopOffer> offer;
  bool isActive = false;
};

}  // namespace lumaro::logic
