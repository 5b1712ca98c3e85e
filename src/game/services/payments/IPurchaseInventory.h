#pragma once
#include "core/objects/ErrorIncident.h"
#include "game/services/payments/IPaymentsPlatform.h"

namespace lumaro::payments {

struct PurchasedProduct {
  Ref<IGameProduct> Product;
  std::string UniquePurchaseId;  // the server's
};
using PurchasedProducts = std::vector<PurchasedProduct>;

// Purchases that are paid for and not given yet. One purchase that fails never withholds the others.
struct RecoveredPurchases {
  PurchasedProducts Products{};
  Ref<IErrorIncident> Error{};  // why other purchases could not be recovered

  // Adds the product, or sets Error if the game does not know it.
  void Add(const GameProductsConfig& known, const std::string& productId, const std::string& purchaseId);
};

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

  virtual Task<RecoveredPurchases> GetUnclaimed() = 0;
  virtual Task<> Claim(PurchasedProduct purchasedProduct) = 0;
  // The profile has the goods. A server needs no such call: it runs the rules' command itself.
  virtual void MarkGiven(const PurchasedProduct& purchasedProduct) {}
};

Ref<IErrorIncident> ProductNotFound(const std::string& productId, std::string_view toDoWhat);
Ref<IErrorIncident> PurchaseNotMapped(const StorePurchase& purchase);

}  // namespace lumaro::payments
