#pragma once
#include "core/objects/ErrorIncident.h"
#include "game/services/payments/IPaymentsPlatform.h"

namespace lumaro::payments {

struct PurchasedProduct {
  Ref<IGameProduct> Product;
  std::string UniquePurchaseId;  // the server's id
};
using PurchasedProducts = std::vector<PurchasedProduct>;

// Purchases that are paid, but not given to the player yet. If one of them fails, the others are still returned.
struct RecoveredPurchases {
  PurchasedProducts Products{};
  Ref<IErrorIncident> Error{};  // the reason why some purchases could not be recovered

  // Adds the product, or sets Error if the game does not know it.
  void Add(const GameProductsConfig& known, const std::string& productId, const std::string& purchaseId);
};

// The server's list of a player's purchases. Only the server decides whether a receipt is valid. It lists accepted
// purchases until the game has given them to the player. Errors are thrown as a PaymentFailure.
class IPurchaseInventory : public Object {
 public:
  // Called before the store. The result is nullopt if the server does not record attempts.
  virtual Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) = 0;
  virtual Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) = 0;
  // Returns the accepted purchase, or nullopt if it was finally refused. Throws if the purchase may be accepted later.
  virtual Task<std::optional<PurchasedProduct>> ConsumePurchase(
      Ref<StorePurchase> purchase, std::string validationReceipt) = 0;
  virtual Task<> RefundPurchase(std::string transactionId, std::string validationReceipt) = 0;

  virtual Task<RecoveredPurchases> GetUnclaimed() = 0;
  virtual Task<> Claim(PurchasedProduct purchasedProduct) = 0;
  // The goods are in the profile. A server does not need this call, because it runs the command of the rules itself.
  virtual Task<> MarkGiven(PurchasedProduct purchasedProduct) { return {}; }
  virtual void HardReset() {}  // for testers: forgets all purchases that are kept on the device
};

Ref<IErrorIncident> ProductNotFound(const std::string& productId, std::string_view toDoWhat);
Ref<IErrorIncident> PurchaseNotMapped(const StorePurchase& purchase);

}  // namespace lumaro::payments
