#pragma once
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class LegacyShopSystemRoosters;
class Requirements;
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

// Counts the badge of the shop tab: items that the player has not seen, and free items.
class ShopScreenRoosters final : public Object {
 public:
  int GetTabCount() const;  // if free gems are available, only they are counted
  void VisitedShopTab();    // marks new items as seen; free items stay until they are claimed
  int GetShopTabFreeGemsRoosterCount() const;
  void OnInjected() override;

 private:
  int GetShopTabRoosterCounter() const;
  bool IsAdvertisedByBubble() const;  // then the bubble on the home screen takes the place of the badges
  void OnBuyShopItemComplete(const BuyShopItemHelperEvent& event);

  Inject<config::GameConfig> gameConfig;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<FreeGemsWithAd> freeGems;
  Inject<ShopSubSystemsFrontEnd> subSystemsFrontEnd;
  Inject<UserRoostersClient> userRoosters;
  Inject<Signal<BuyShopItemHelperEvent>> helperEvent;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LegacyShopSystemRoosters> shopsSystemRoosters;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserVideoAds> userVideoAds;
};

}  // namespace lumaro
