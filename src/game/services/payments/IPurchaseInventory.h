#pragma once
#include "game/services/payments/IPaymentsPlatform.h"

namespace lumaro::payments {

struct PurchasedProduct {
  Ref<IGameProduct> Product;
  std::string UniquePurchaseId;  // the server's
};
using PurchasedProducts = std::vector<PurchasedProduct>;

// The server's book of a player's purchases. It alone decides what a receipt is worth, and it lists what it has
// accepted until the game has given it to the player. What fails throws a PaymentFailure.
class IPurchaseInventory : public Object {
 public:
  // Before the store is asked. The server may keep no record of the attempt.
  virtual Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) = 0;
  virtual Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) = 0;
  // What was accepted; none when it is dropped for good. A purchase that may be accepted later fails.
  virtual Task<std::optional<PurchasedProduct>> ConsumePurchase(
      Ref<StorePurchase> purchase, SkuDetails skuDetails, std::string validationReceipt) = 0;
  virtual Task<> RefundPurchase(std::string transactionId, std::string validationReceipt) = 0;

  virtual Task<PurchasedProducts> GetUnclaimed() = 0;
  virtual Task<> Claim(PurchasedProduct purchasedProduct) = 0;
};

}  // namespace lumaro::payments
