#pragma once
#include "engine/app/StorePlugins.h"
#include "game/services/payments/IPaymentsPlatform.h"
#include "game/services/payments/stores/Mailbox.h"
#include "game/services/payments/stores/OnlyInstance.h"

namespace lumaro::payments {

using engine::IiOSNativeInterface;

// The App Store. One receipt covers all purchases of the app.
class iOSPaymentsPlatform final : public IPaymentsPlatform {
 public:
  // In seconds. The store may report a failed payment, ask the player to accept new terms, and then complete the
  // payment.
  float InterruptablePurchaseWaitTime = 10;

  explicit iOSPaymentsPlatform(std::shared_ptr<IiOSNativeInterface> native);  // throws if the plug-in is missing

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

  OnlyInstance<iOSPaymentsPlatform> onlyInstance{
      this, Concat("Cannot create two iOSPaymentsPlatforms at once hash=",
                   OnlyInstance<iOSPaymentsPlatform>::HashOfExisting())};
  std::shared_ptr<IiOSNativeInterface> nativeInterface;
  Mailbox<std::string> purchasesUpdated, purchasesRestored;
  Callback<StorePurchases> asyncPurchaseUpdate;
  Ref<TaskRunner> listener = New<TaskRunner>();
  int syncsRunning = 0;
  bool isWaitingForInterrupted = false;
};

}  // namespace lumaro::payments
