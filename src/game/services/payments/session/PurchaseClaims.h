#pragma once
#include "game/services/payments/IPurchaseInventory.h"
#include "logic/purchases/commands/PurchaseCommands.h"

namespace lumaro::logic {
class UserPurchasingV2;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro::payments {
class PaymentSystem;
}

namespace lumaro {

class ExternalAppEventDispatcher;

// Has the rules give what the server has accepted, and each purchase once. The same purchase may be handed over twice:
// the server lists it as unclaimed until our command has reached it, and a query may run beside a purchase.
// Each gives nothing for a purchase that has been given.
class PurchaseClaims final : public Object {
 public:
  bool WasGiven(const payments::PurchasedProduct& paid) const;

  std::optional<logic::CompleteIAPPurchaseEvent> GiveOffer(const payments::PurchasedProduct& paid);
  Ref<logic::Transaction> GiveShopItem(const payments::PurchasedProduct& paid, const config::ShopItemTemplate& item,
                                       logic::RewardSource source);
  // of the configuration, when nobody knows its shop item any more
  bool GiveProduct(const payments::PurchasedProduct& paid);

 private:
  void Note(const payments::PurchasedProduct& paid);

  Inject<logic::MyProfileTO> profile;
  Inject<logic::UserPurchasingV2> userPurchasing;
  Inject<logic::VexorLegacyClient> client;
  Inject<ExternalAppEventDispatcher> externalEvents;
  Inject<payments::PaymentSystem> paymentSystem;
  OrderedSet<std::string> givenInThisSession;  // the profile keeps only the last few
};

}  // namespace lumaro
