#pragma once
#include "game/services/payments/IPurchaseInventory.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"

namespace lumaro::logic {
class UserPurchasingV2;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

class ExternalAppEventDispatcher;

// Gives the goods of accepted purchases to the player, through the rules, and each purchase only once. The same
// purchase may be returned twice: the server lists it as unclaimed until it has received the command, and a query may
// run during a purchase. For a purchase that was given before, these functions do nothing.
class PurchaseClaims final : public Object {
 public:
  bool WasGiven(const payments::PurchasedProduct& paid) const;

  // These run commands at once. So await VexorLegacyClient::Answered() first.
  std::optional<logic::CompleteIAPPurchaseEvent> GiveOffer(const payments::PurchasedProduct& paid);
  Ref<logic::Transaction> GiveShopItem(const payments::PurchasedProduct& paid, const config::ShopItemTemplate& item,
                                       logic::RewardSource source);
  // For a product whose shop item no longer exists. It is not reported to the attribution service.
  bool GiveProduct(const payments::PurchasedProduct& paid);

 private:
  void Remember(const payments::PurchasedProduct& paid);
  void RememberAndReport(const payments::PurchasedProduct& paid);

  Inject<logic::MyProfileTO> profile;
  Inject<logic::UserPurchasingV2> userPurchasing;
  Inject<logic::VexorLegacyClient> client;
  Inject<ExternalAppEventDispatcher> externalEvents;
  Inject<payments::PaymentSystem> paymentSystem;
  OrderedSet<std::string> givenInThisSession;  // needed because the profile keeps only the last few
};

}  // namespace lumaro
