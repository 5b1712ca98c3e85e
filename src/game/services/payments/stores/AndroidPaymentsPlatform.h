#pragma once
#include <atomic>

#include "game/services/payments/IPaymentsPlatform.h"
#include "game/services/payments/stores/Mailbox.h"
#include "game/services/payments/stores/OnlyInstance.h"

namespace lumaro::payments {

// The app's billing plug-in. It answers each call once, on another thread.
class IAndroidNativeInterface {
 public:
  struct Answer {
    int code = 0;  // of Google Play; 0 means success
    std::string debugMessage{}, text{};
  };
  using Reply = std::function<void(Answer)>;
  struct BillingHandler {
    Reply setupFinished;
    std::function<void()> disconnected;
    Reply purchasesUpdated;  // may be called any number of times, with a JSON array of purchases
  };

  virtual ~IAndroidNativeInterface() = default;
  virtual void Connect(BillingHandler billingHandler) = 0;
  virtual void EndConnection() = 0;
  virtual void GetSkus(int skuType, const std::string& skuIdLines, Reply withSkuDetailsJson) = 0;
  virtual void GetPurchases(SkuType skuType, Reply withPurchasesJson) = 0;
  // Answers when the store's dialog is open. The result is passed to purchasesUpdated.
  virtual void StartInAppPurchase(const std::string& storeSkuId, const std::string& accountId, Reply started) = 0;
  virtual void StartSubscriptionPurchase() { throw Error("Not supported"); }
  virtual void ConsumePurchase(const std::string& purchaseToken, Reply withConsumedToken) = 0;
};

class AndroidPurchase final : public StorePurchase {
 public:
  std::vector<std::string> skus;
  int quantity = 0, purchaseState = 0;
  std::string purchaseToken;
  std::string receipt;  // the plug-in's complete data, for the server
};

// Google Play. It sells single products and no subscriptions.
class AndroidPaymentsPlatform final : public IPaymentsPlatform {
 public:
  explicit AndroidPaymentsPlatform(std::shared_ptr<IAndroidNativeInterface> native)
      : nativeInterface(std::move(native)) {}

  payments::StoreType StoreType() const override { return StoreType::GooglePlay; }
  std::string GetStoreSkuId(const IGameProduct& gameProduct) const override { return gameProduct.PlayStoreSkuId(); }
  Task<> Connect() override;
  Task<std::vector<SkuDetails>> QueryAvailableSkus(Ref<GameProductsConfig> productConfig) override;
  Task<StorePurchases> QueryExistingPurchases() override;
  // Not needed, because each query returns all purchases of the account.
  Task<> StartRestorePurchases() override { return {}; }
  Task<Ref<StorePurchase>> Purchase(SkuDetails skuDetail, std::string obscuredUserId, bool simulateAskToBuy) override;
  Task<std::string> GetValidationReceipt(Ref<StorePurchase> purchase) override;
  bool IsInvalid(const StorePurchase& purchase) const override;  // true for a purchase with several products
  Task<> ConsumePurchase(Ref<StorePurchase> purchase) override;
  void SetAsyncPurchasesUpdatedCallback(Callback<StorePurchases> callback) override;
  void Dispose() override;

 private:
  using Answer = IAndroidNativeInterface::Answer;
  Task<Ref<StorePurchase>> WaitForPurchase(std::string storeSkuId);
  Task<> ListenBetweenPurchases();
  void HandleUpdatesWithoutPurchase();

  OnlyInstance<AndroidPaymentsPlatform> onlyInstance{this, "Cannot create two AndroidPaymentsPlatforms at once"};
  std::shared_ptr<IAndroidNativeInterface> nativeInterface;
  std::shared_ptr<std::atomic<bool>> connected = std::make_shared<std::atomic<bool>>(false);
  Mailbox<Answer> purchasesUpdated;
  Callback<StorePurchases> asyncPurchaseUpdate;
  Ref<TaskRunner> listener = New<TaskRunner>();
  bool isPurchasing = false, isConnecting = false;
};

}  // namespace lumaro::payments
