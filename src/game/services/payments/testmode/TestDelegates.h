#pragma once
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"

// In test mode, these classes wrap the real store, server and payment system, and cause the selected failures.

namespace lumaro::payments {

class PaymentsPlatformTestDelegate final : public IPaymentsPlatform {
 public:
  PaymentsPlatformTestDelegate(Ref<IPaymentsPlatform> platform, Ref<PaymentsTestSettings> settings)
      : delegatePlatform(std::move(platform)), settings(std::move(settings)) {}

  payments::StoreType StoreType() const override { return delegatePlatform->StoreType(); }
  std::string GetStoreSkuId(const IGameProduct& gameProduct) const override {
    return delegatePlatform->GetStoreSkuId(gameProduct);
  }
  Task<> Connect() override;
  Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) override;
  Task<StorePurchases> QueryExistingPurchases() override;
  Task<> StartRestorePurchases() override;
  Task<Ref<StorePurchase>> Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) override;
  Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) override;
  bool IsInvalid(const StorePurchase&) const override { return settings->RefundPurchase; }
  Task<> ConsumePurchase(Ref<StorePurchase> purchase) override;
  void SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) override;
  void Dispose() override { delegatePlatform->Dispose(); }

 private:
  Task<> Delay();

  Ref<IPaymentsPlatform> delegatePlatform;
  Ref<PaymentsTestSettings> settings;
  bool hasFailedConnect = false;
};

class PurchaseInventoryTestDelegate final : public IPurchaseInventory {
 public:
  PurchaseInventoryTestDelegate(Ref<IPurchaseInventory> inventory, Ref<PaymentsTestSettings> settings)
      : delegateInventory(std::move(inventory)), settings(std::move(settings)) {}

  Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) override;
  Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) override {
    return delegateInventory->UpdatePurchase(product, state);
  }
  Task<std::optional<PurchasedProduct>> ConsumePurchase(Ref<StorePurchase> purchase, std::string receipt) override {
    return delegateInventory->ConsumePurchase(purchase, receipt);
  }
  Task<> RefundPurchase(std::string transactionId, std::string receipt) override {
    return delegateInventory->RefundPurchase(transactionId, receipt);
  }
  Task<RecoveredPurchases> GetUnclaimed() override { return delegateInventory->GetUnclaimed(); }
  Task<> Claim(PurchasedProduct purchasedProduct) override { return delegateInventory->Claim(purchasedProduct); }
  Task<> MarkGiven(PurchasedProduct purchasedProduct) override {
    return delegateInventory->MarkGiven(purchasedProduct);
  }
  void HardReset() override { delegateInventory->HardReset(); }

 private:
  Ref<IPurchaseInventory> delegateInventory;
  Ref<PaymentsTestSettings> settings;
};

class PaymentSystemTestDelegate final : public PaymentSystem {
 public:
  // Wraps the parts in the two classes above.
  PaymentSystemTestDelegate(Parts parts, Ref<PaymentsTestSettings> settings);
  TaskHandle Initialise(Ref<IResponseHandler<>> handler) override;
  TaskHandle HardReset(Ref<IResponseHandler<>> handler) override;

 private:
  Ref<PaymentsTestSettings> settings;
};

}  // namespace lumaro::payments
