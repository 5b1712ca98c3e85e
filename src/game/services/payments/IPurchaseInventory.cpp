#include "game/services/payments/IPurchaseInventory.h"

#include "game/services/payments/PaymentErrors.h"

namespace lumaro::payments {

void RecoveredPurchases::Add(const GameProductsConfig& known, const std::string& productId,
                             const std::string& purchaseId) {
  if (IGameProduct* product = known.Get(productId)) Products.push_back({product, purchaseId});
  else Error = ProductNotFound(productId, "claim");
}

Ref<IErrorIncident> ProductNotFound(const std::string& productId, std::string_view toDoWhat) {
  return New<PaymentSystemError>(
      PaymentResponseCode::ProductNotFoundInInventory, "Game Product not Found. gameProductId: " + productId,
      Concat(
          "The server has asked the client to ", toDoWhat,
          " a game product it does not know about. Check the client's game payment config is in sync with the server"));
}

Ref<IErrorIncident> PurchaseNotMapped(const StorePurchase& purchase) {
  return New<PaymentSystemError>(
      PaymentResponseCode::CommsPaymentFailed, "No purchase response",
      Concat("The product was probably not mapped to the purchase. purchaseId: ", purchase.UniquePurchaseId,
             ", storeSkuId: ", purchase.StoreSkuId));
}

}  // namespace lumaro::payments
