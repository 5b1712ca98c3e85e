#pragma once
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class LegacyShopSystemRoosters;
class ShopSubSystems;
class ShopSystem;
class UserVideoAds;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingStatusChecker;
class FreeGemsWithAd;
class ShopSubSystemsFrontEnd;
class UserRoostersClient;
struct BuyShopItemHelperEvent;

// What the shop's tab crows about: items that the player has not seen, and presents that wait.
class ShopScreenRoosters final : public Object {
 public:
  int GetTabCount() const;  // free gems go before all else
  void VisitedShopTab();    // new items have been seen; presents wait until they are taken
  int GetShopTabFreeGemsRoosterCount() const;
  void OnInjected() override;

 private:
  int GetShopTabRoosterCounter() const;
  bool IsAdvertisedByBubble() const;
  void OnBuyShopItemComplete(const BuyShopItemHelperEvent& event);

  Inject<config::GameConfig> gameConfig;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<FreeGemsWithAd> freeGems;
  Inject<ShopSubSystemsFrontEnd> subSystemsFrontEnd;
  Inject<UserRoostersClient> userRoosters;
  Inject<Signal<BuyShopItemHelperEvent>> helperEvent;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LegacyShopSystemRoosters> shopsSystemRoosters;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserVideoAds> userVideoAds;
};

}  // namespace lumaro
