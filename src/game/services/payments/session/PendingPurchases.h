#pragma once
#include "core/storage/PrefsStorage.h"
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class ShopSystem;
class UserBasicInfo;
class UserPurchasingV2;
class UserShopIAPState;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class WriteAccessGameService;

// When the player starts to pay, the profile reserves the goods of the purchase. This must end if the store refuses,
// and also if the app is closed during the payment. So the device stores the purchase that is being paid.
class PendingPurchases final : public Object {
 public:
  // For an offer.
  void AboutToPurchase(const vantor::model::IAPPurchaseData& offer);
  void Cancel(const vantor::model::IAPPurchaseData& offer);
  // For an item of the shop's table.
  void AboutToPurchase(const config::ShopItemTemplate& item);
  void Cancel(const config::ShopItemTemplate& item);
  bool HasDataForShopItem(const config::ShopItemTemplate& item) const;

  bool IsPlayerPaying() const { return isPlayerPaying; }  // true from AboutToPurchase on
  void StoreHasAnswered();
  // Removes a purchase that was interrupted by the end of the app, if the store has no payment for it.
  void ClearAnyPending();
  void CancelAllOffers();  // call this if the store has no purchases

 private:
  static constexpr const char *LegacyIdentifier = "Legacy", *V2Identifier = "V2";
  std::string GenerateIdentifier(const char* identifier) const;  // each player on a device has separate keys
  bool UsesDeviceFor(std::string_view identifier) const;         // the content decides
  void SaveToDevice(const char* identifier, const std::string& value);
  std::string TakeFromDevice(const char* identifier);
  void ClearLegacy(const std::string& itemId);

  Inject<config::GameConfig> gameConfig;
  Inject<WriteAccessGameService> gameService;
  Inject<IPrefsStorage> prefs;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::UserBasicInfo> basicInfo;
  Inject<logic::UserPurchasingV2> userPurchasingV2;
  Inject<logic::UserShopIAPState> userShopIapState;
  Inject<logic::VexorLegacyClient> client;
  bool isPlayerPaying = false;
};

}  // namespace lumaro
