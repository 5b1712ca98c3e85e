#pragma once
#include "game/services/payments/Products.h"

namespace lumaro::payments {

enum class PurchaseState { Unknown, Purchased, Pending, Cancelled };

// A purchase as the store reports it. Each store adds what it needs to find it again.
class StorePurchase : public Object {
 public:
  SkuType Type = SkuType::InAppPurchase;
  std::string StoreSkuId;
  std::string UniquePurchaseId;  // the store's
  PurchaseState State = PurchaseState::Unknown;
  DateTime PurchaseDateTime;  // the earliest there is, when the store does not tell
};
using StorePurchases = std::vector<Ref<StorePurchase>>;

// An app store. It keeps each purchase until it is consumed, also while the app does not run.
// What fails throws a PaymentFailure.
class IPaymentsPlatform : public Object {
 public:
  virtual payments::StoreType StoreType() const = 0;
  virtual std::string GetStoreSkuId(const IGameProduct& gameProduct) const = 0;

  virtual Task<> Connect() = 0;
  virtual Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) = 0;
  virtual Task<StorePurchases> QueryExistingPurchases() = 0;  // not consumed yet, in any state
  virtual Task<> StartRestorePurchases() = 0;                 // the next query has them

  // Also fails when the player cancels, and when somebody has yet to approve: the code tells.
  virtual Task<Ref<StorePurchase>> Purchase(
      SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) = 0;
  virtual Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) = 0;
  virtual bool IsInvalid(const StorePurchase& purchase) const { return false; }  // it is to be refunded
  virtual Task<> ConsumePurchase(Ref<StorePurchase> purchase) = 0;

  // For what the store reports by itself, such as a purchase that was approved at last.
  virtual void SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) {}
  virtual void Dispose() {}
};

}  // namespace lumaro::payments
