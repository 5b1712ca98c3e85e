#pragma once
#include "game/services/payments/Products.h"

namespace lumaro::payments {

enum class PurchaseState { Unknown, Purchased, Pending, Cancelled };

// A purchase as the store reports it. Each store's subclass adds the data to find it again.
class StorePurchase : public Object {
 public:
  SkuType Type = SkuType::InAppPurchase;
  std::string StoreSkuId;
  std::string UniquePurchaseId;  // the store's id
  PurchaseState State = PurchaseState::Unknown;
  DateTime PurchaseDateTime;   // the earliest possible date if the store does not report one
  std::string ObscuredUserId;  // of the account that has bought it; empty if the store does not report it
};
using StorePurchases = std::vector<Ref<StorePurchase>>;

// An app store. It stores each purchase until the purchase is consumed, even while the app does not run. Errors are
// thrown as a PaymentFailure.
class IPaymentsPlatform : public Object {
 public:
  virtual payments::StoreType StoreType() const = 0;
  virtual std::string GetStoreSkuId(const IGameProduct& gameProduct) const = 0;

  virtual Task<> Connect() = 0;
  virtual Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) = 0;
  virtual Task<StorePurchases> QueryExistingPurchases() = 0;  // all that were not consumed yet, in any state
  virtual Task<> StartRestorePurchases() = 0;                 // afterwards, the next query includes the restored ones

  // Also fails if the player cancels, or if another person must approve the purchase. The error code shows this.
  virtual Task<Ref<StorePurchase>> Purchase(
      SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) = 0;
  virtual Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) = 0;
  virtual bool IsInvalid(const StorePurchase& purchase) const { return false; }  // true: it must be refunded
  virtual Task<> ConsumePurchase(Ref<StorePurchase> purchase) = 0;

  // For purchases that the store reports later, for example because they were approved.
  virtual void SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) {}
  virtual void Dispose() {}
};

}  // namespace lumaro::payments
