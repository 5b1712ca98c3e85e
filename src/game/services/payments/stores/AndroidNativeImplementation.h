#pragma once
#include "engine/platform/StorePlugins.h"
#include "game/services/payments/stores/AndroidPaymentsPlatform.h"

namespace lumaro::payments {

// The bridge to the app's billing plug-in, which is written in Java.
// Each call is one Java command object with a proxy of its own, so an answer reaches the call that asked for it.
class AndroidNativeImplementation final : public IAndroidNativeInterface {
 public:
  static constexpr const char* kPackage = "com.kestrun.payments.billing.";

  explicit AndroidNativeImplementation(std::shared_ptr<engine::JavaBridge> bridge);  // throws without the plug-in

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
  // Java's thread reads the handler while Connect may replace it.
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
