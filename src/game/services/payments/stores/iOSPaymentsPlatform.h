#pragma once
#include "game/services/payments/IPaymentsPlatform.h"
#include "game/services/payments/stores/Mailbox.h"

namespace lumaro::payments {

// The app's plug-in around StoreKit. It answers each call once, on any thread: in JSON, with an "error" where it
// failed.
class IiOSNativeInterface {
 public:
  using HandleNativeResponse = std::function<void(std::string)>;

  virtual ~IiOSNativeInterface() = default;
  // any number of times: "transactions"
  virtual void KestrunPayments_Startup(HandleNativeResponse purchasesUpdatedCallback) = 0;
  virtual void KestrunPayments_Shutdown() = 0;
  virtual void KestrunPayments_FetchProducts(
      const std::vector<std::string>& productIdentifiers, HandleNativeResponse receiver) = 0;
  virtual void KestrunPayments_GetPurchases(HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_GetReceipt(HandleNativeResponse handler) = 0;  // no JSON; empty: the app has none
  virtual void KestrunPayments_StartPurchase(const std::string& productIdentifier, const std::string& username,
                                             bool askToBuyInSandbox, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_ConsumePurchase(
      const std::string& transactionIdentifier, const std::string& productIdentifier, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_StartRestorePurchases(HandleNativeResponse handler) = 0;
};

// The App Store. One receipt stands for all of the app's purchases.
class iOSPaymentsPlatform final : public IPaymentsPlatform {
 public:
  // Seconds. The store may fail a payment, have the player accept new terms, and then deliver it after all.
  float InterruptablePurchaseWaitTime = 10;

  explicit iOSPaymentsPlatform(std::shared_ptr<IiOSNativeInterface> native) : nativeInterface(std::move(native)) {}

  payments::StoreType StoreType() const override { return StoreType::AppStore; }
  std::string GetStoreSkuId(const IGameProduct& gameProduct) const override { return gameProduct.AppStoreSkuId(); }
  Task<> Connect() override;
  Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) override;
  Task<StorePurchases> QueryExistingPurchases() override;
  Task<> StartRestorePurchases() override;
  Task<Ref<StorePurchase>> Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) override;
  Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) override;
  Task<> ConsumePurchase(Ref<StorePurchase> purchase) override;
  void SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) override {
    asyncPurchaseUpdate = std::move(callback);
  }
  void Dispose() override;

 private:
  Task<std::string> Sync(Mailbox<std::string> reply);
  Task<Ref<StorePurchase>> WaitForInterruptedPurchase(std::string storeSkuId);
  Task<> ListenBetweenCalls();

  std::shared_ptr<IiOSNativeInterface> nativeInterface;
  Mailbox<std::string> purchasesUpdated;
  Callback<StorePurchases> asyncPurchaseUpdate;
  Ref<TaskRunner> listener = New<TaskRunner>();
  bool isSyncRunning = false, isWaitingForInterrupted = false;
};

}  // namespace lumaro::payments
