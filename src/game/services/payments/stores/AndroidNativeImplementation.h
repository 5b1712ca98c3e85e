#pragma once
#include "engine/app/StorePlugins.h"
#include "game/services/payments/stores/AndroidPaymentsPlatform.h"

namespace lumaro::payments {

// Connects the game with the app's billing plug-in, which is written in Java. Each call has its own Java command object
// and callback, so each answer reaches the right call.
class AndroidNativeImplementation final : public IAndroidNativeInterface {
 public:
  static constexpr const char* kPackage = "com.kestrun.payments.billing.";

  explicit AndroidNativeImplementation(std::shared_ptr<engine::JavaBridge> bridge);  // throws if the plug-in is missing

  void Connect(BillingHandler handler) override;
  void EndConnection() override;  // also releases the billing manager
  void GetSkus(int skuType, const std::string& skuIdLines, Reply withSkuDetailsJson) override;
  void GetPurchases(SkuType skuType, Reply withPurchasesJson) override;
  void StartInAppPurchase(const std::string& storeSkuId, const std::string& accountId, Reply started) override;
  void ConsumePurchase(const std::string& purchaseToken, Reply withConsumedToken) override;

 private:
  // The plug-in's names for one kind of call. The callback interface has one more method, which reports an error.
  struct AndroidOperation {
    const char *JavaName, *method, *callbackInterface, *successCallback;
  };
  // Java's thread may read the handler while Connect replaces it.
  struct SharedHandler {
    std::mutex lock;
    std::optional<BillingHandler> handler;
  };

  void DoOp(const AndroidOperation& op, const engine::JavaArguments& arguments, Reply reply);

  std::shared_ptr<engine::JavaBridge> java;
  std::shared_ptr<SharedHandler> billingHandler = std::make_shared<SharedHandler>();
  std::shared_ptr<engine::JavaObject> nativeBillingManager;
  Ref<TaskRunner> runningOps = New<TaskRunner>();
};

}  // namespace lumaro::payments
