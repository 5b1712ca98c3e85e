#include "game/services/payments/stores/AndroidNativeImplementation.h"

#include "game/services/payments/IAPLog.h"

namespace lumaro::payments {

using engine::JavaArguments;
using engine::JavaObject;
using NativeAnswer = IAndroidNativeInterface::Answer;

template <class T>
static T ArgumentAt(const JavaArguments& arguments, std::size_t index) {
  const T* value = index < arguments.size() ? std::get_if<T>(&arguments[index]) : nullptr;
  return value ? *value : T();
}

// The arguments are (code, debugMessage) or (code, debugMessage, json).
static NativeAnswer AnswerWithCode(const JavaArguments& arguments) {
  return {ArgumentAt<int>(arguments, 0), ArgumentAt<std::string>(arguments, 1), ArgumentAt<std::string>(arguments, 2)};
}

// Keeps the Java command until it has answered, and passes the answer to the main thread.
static Task<> FinishOp(std::string javaName, std::shared_ptr<JavaObject> command, Mailbox<NativeAnswer> answers,
                       IAndroidNativeInterface::Reply reply) {
  NativeAnswer answer = co_await NextIn(answers);
  IAPLog::Debug("Finished Op", javaName);
  command.reset();
  reply(std::move(answer));
}

AndroidNativeImplementation::AndroidNativeImplementation(std::shared_ptr<engine::JavaBridge> bridge)
    : java(std::move(bridge)) {
  if (!java) throw Error("ClassNotFound: the app has no bridge to Java");
  auto receive = [shared = billingHandler](const std::string& method, const JavaArguments& arguments) {
    const std::lock_guard guard(shared->lock);
    if (!shared->handler) return;
    if (method == "setupFinished") shared->handler->setupFinished(AnswerWithCode(arguments));
    else if (method == "purchasesUpdated") shared->handler->purchasesUpdated(AnswerWithCode(arguments));
    else if (method == "disconnected") shared->handler->disconnected();
  };
  const auto proxy = java->CreateProxy(Concat(kPackage, "IEngineAndroidBillingHandler"), receive);
  IAPLog::Debug("Init Billing Manager");
  nativeBillingManager = java->Create(Concat(kPackage, "BillingManager"), {proxy});
}

void AndroidNativeImplementation::Connect(BillingHandler handler) {
  IAPLog::Debug("Connect()");
  {
    const std::lock_guard guard(billingHandler->lock);
    billingHandler->handler = std::move(handler);
  }
  nativeBillingManager->Call("connect", {});
}

void AndroidNativeImplementation::EndConnection() {
  IAPLog::Debug("EndConnection()");
  runningOps->StopAllCoroutines();
  if (nativeBillingManager) nativeBillingManager->Call("endConnection", {});
  nativeBillingManager.reset();
}

void AndroidNativeImplementation::DoOp(const AndroidOperation& op, const JavaArguments& arguments, Reply reply) {
  IAPLog::Debug("Running Op", op.JavaName);
  const Mailbox<NativeAnswer> answers;
  auto receive = [answers, success = op.successCallback](const std::string& method, const JavaArguments& results) {
    if (method == success) answers({.text = ArgumentAt<std::string>(results, 0)});
    else answers(AnswerWithCode(results));
  };
  const auto proxy = java->CreateProxy(Concat(kPackage, op.callbackInterface), receive);
  const auto command = java->Create(Concat(kPackage, op.JavaName), {nativeBillingManager, proxy});
  command->Call(op.method, arguments);
  runningOps->StartCoroutine(FinishOp(op.JavaName, command, answers, std::move(reply)));
}

void AndroidNativeImplementation::GetSkus(int skuType, const std::string& skuIdLines, Reply reply) {
  DoOp({"GetSkuDetailsCommand", "querySkuDetailsAsync", "IEngineAndroidSkuDetailsHandler", "skuDetailsResponse"},
       {skuType, skuIdLines}, std::move(reply));
}

void AndroidNativeImplementation::GetPurchases(SkuType skuType, Reply reply) {
  if (skuType != SkuType::InAppPurchase && skuType != SkuType::Subscription)
    throw StoreFailure(PaymentResponseCode::SkuTypeNotSupported, "Unsupported Purchase",
                       Concat("Sku Type unknown ", EnumName(skuType)));
  const char* method = skuType == SkuType::Subscription ? "querySubscriptionPurchases" : "queryInAppPurchases";
  DoOp({"GetPurchasesCommand", method, "IEngineAndroidGetPurchasesHandler", "queryPurchasesResult"}, {},
       std::move(reply));
}

void AndroidNativeImplementation::StartInAppPurchase(
    const std::string& storeSkuId, const std::string& accountId, Reply reply) {
  IAPLog::Debug("StartInAppPurchase", storeSkuId, accountId);
  DoOp(
      {"StartPurchaseCommand", "startInAppPurchase", "IEngineAndroidStartPurchaseHandler", "startInAppPurchaseSuccess"},
      {storeSkuId, accountId}, std::move(reply));
}

void AndroidNativeImplementation::ConsumePurchase(const std::string& purchaseToken, Reply reply) {
  DoOp({"ConsumePurchaseCommand", "consumeInAppPurchase", "IEngineAndroidConsumeHandler", "consumeSuccess"},
       {purchaseToken}, std::move(reply));
}

}  // namespace lumaro::payments
