#pragma once
#include "core/prefs/PrefsStorage.h"
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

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

// From the moment the player goes to pay, the profile holds back what the purchase will give. That must end when the
// store says no, and also when the app dies in the store's dialog: so the device remembers what is being paid for.
class PendingPurchases final : public Object {
 public:
  // An offer.
  void AboutToPurchase(const vantor::model::IAPPurchaseData& offer);
  void Cancel(const vantor::model::IAPPurchaseData& offer);
  // An item of the shop's table.
  void AboutToPurchase(const config::ShopItemTemplate& item);
  void Cancel(const config::ShopItemTemplate& item);
  bool HasDataForShopItem(const config::ShopItemTemplate& item) const;

  bool IsPlayerPaying() const { return isPlayerPaying; }  // from AboutToPurchase on
  void StoreHasAnswered();
  void ClearAnyPending();  // the one from which the app did not come back, once the store owes nothing
  void CancelAllOffers();  // the store knows of none

 private:
  static constexpr const char *LegacyIdentifier = "Legacy", *V2Identifier = "V2";
  std::string GenerateIdentifier(const char* identifier) const;  // each player of a device has keys of their own
  void SaveToDevice(const char* identifier, const std::string& value);
  std::string TakeFromDevice(const char* identifier);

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
