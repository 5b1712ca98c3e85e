#include <gtest/gtest.h>

#include <thread>

#include "core/logging/LogCollator.h"
#include "core/testing/Frames.h"
#include "game/services/payments/PaymentErrors.h"
#include "game/services/payments/stores/AndroidNativeImplementation.h"
#include "game/services/payments/stores/AndroidPaymentsPlatform.h"
#include "game/services/payments/stores/iOSPaymentsPlatform.h"
#include "game/services/payments/testing/SmallShop.h"

namespace lumaro::payments {
namespace {

std::string Described(const std::string& text) { return text; }
std::string Described(const SkuDetails& sku) {
  return Concat(sku.StoreSkuId, " ", sku.IsValid ? sku.PriceAmount.ToString() : "invalid");
}
std::string Described(const Ref<StorePurchase>& purchase) {
  return Concat(purchase->StoreSkuId, " ", purchase->UniquePurchaseId, " ", EnumName(purchase->State));
}
template <class T>
std::string Described(const std::vector<T>& all) {
  std::string text;
  for (const T& each : all) text += Concat(text.empty() ? "" : ", ", Described(each));
  return text;
}

template <class T>
Task<> WriteOutcome(Task<T> task, std::shared_ptr<std::string> outcome) {
  try {
    if constexpr (std::is_void_v<T>) {
      co_await task;
      *outcome = "done";
    } else {
      *outcome = Described(co_await task);
    }
  } catch (const PaymentFailure& failure) {
    *outcome = Concat("error ", int(failure.Code()));
  }
}

class Store : public testing::Test {
 protected:
  ~Store() override {
    runner->StopAllCoroutines();
    store->Dispose();
  }
  void Use(Ref<IPaymentsPlatform> platform) {
    store = platform;
    store->SetAsyncPurchasesUpdatedCallback(
        {runner.get(), [this](StorePurchases purchases) { toldByItself += Described(purchases); }});
  }
  template <class T> void Start(Task<T> task) {
    outcome = std::make_shared<std::string>("waits");
    runner->StartCoroutine(WriteOutcome(std::move(task), outcome));
  }
  void StartBuying() { Start(store->Purchase({.StoreSkuId = "chest"}, "hash", /*simulateAskToBuy=*/false)); }
  template <class T> std::string Say(const std::function<void(T)>& callback, std::type_identity_t<T> answer) {
    std::thread([&] { callback(answer); }).join();
    frames.Run(2);
    return *outcome;
  }

  Frames frames;
  Ref<TaskRunner> runner = New<TaskRunner>();
  Ref<SmallShop> shop = New<SmallShop>();
  Ref<IPaymentsPlatform> store;
  std::shared_ptr<std::string> outcome;
  std::string toldByItself;
};

// ---- Google Play

struct BillingPlugin final : IAndroidNativeInterface {
  void Connect(BillingHandler handler) override {
    billing = handler;
    asked = "connect";
  }
  void EndConnection() override {}
  void GetSkus(int, const std::string& ids, Reply to) override {
    reply = to;
    asked = ids;
  }
  void GetPurchases(SkuType, Reply to) override { reply = to; }
  void StartInAppPurchase(const std::string& sku, const std::string& account, Reply to) override {
    reply = to;
    asked = sku + " " + account;
  }
  void ConsumePurchase(const std::string& token, Reply to) override {
    reply = to;
    asked = token;
  }
  BillingHandler billing;
  Reply reply;
  std::string asked;
};

class GooglePlay : public Store {
 protected:
  GooglePlay() {
    Use(New<AndroidPaymentsPlatform>(plugin));
    Start(store->Connect());
    Say(plugin->billing.setupFinished, {});
  }
  static std::string Bought(const char* sku, int state, int quantity = 1) {
    return Concat(R"([{"skus":[")", sku, R"("],"quantity":)", quantity,
                  R"(,"orderId":"GPA.1","purchaseToken":"token","purchaseState":)", state, R"(,"more":1}])");
  }
  std::shared_ptr<BillingPlugin> plugin = std::make_shared<BillingPlugin>();
};

TEST_F(GooglePlay, ConnectsAgainOnlyAfterTheConnectionWasLost) {
  Start(store->Connect());
  EXPECT_EQ(*outcome, "done");
  plugin->billing.disconnected();
  Start(store->Connect());
  EXPECT_EQ(Say(plugin->billing.setupFinished, {3}), "error 20003");
  Start(store->Connect());
  std::thread(plugin->billing.disconnected).join();
  frames.Run(2);
  EXPECT_EQ(*outcome, "error 19999") << "before the setup had finished";

  Start(store->QueryExistingPurchases());
  StartBuying();
  EXPECT_EQ(plugin->asked, "connect");
  Say(plugin->billing.setupFinished, {});
  EXPECT_EQ(plugin->asked, "chest hash") << "both use the same connection";
}

TEST_F(GooglePlay, AsksForEachSkuOnce) {
  const std::pair<const char*, const char*> cases[] = {
      {R"([{"sku":"chest","type":"INAPP","priceAmountMicros":990000}])", "chest 0.99"},
      {"[]", "error 13"},
      {"", "error 7"},
      {"{}", "error 7"}};
  for (auto& [answer, expected] : cases) {
    Start(store->QueryAvailableSkus(shop->GetGameProducts()));
    EXPECT_EQ(plugin->asked, "handful\nchest");
    EXPECT_EQ(Say(plugin->reply, {.text = answer}), expected) << answer;
  }
}

TEST_F(GooglePlay, APurchaseEndsWithTheFirstUpdateThatIsAboutIt) {
  const std::pair<IAndroidNativeInterface::Answer, const char*> cases[] = {
      {{.text = Bought("chest", 1)}, "chest GPA.1 Purchased"},
      {{.text = Bought("chest", 2)}, "error 20010"},
      {{.text = Bought("chest", 0)}, "error 20011"},
      {{.code = 1}, "error 20001"},
      {{.code = 6}, "error 20006"}};
  for (auto& [update, expected] : cases) {
    StartBuying();
    EXPECT_EQ(plugin->asked, "chest hash");
    Say(plugin->reply, {});
    Say(plugin->billing.purchasesUpdated, {.text = "not json"});
    EXPECT_EQ(Say(plugin->billing.purchasesUpdated, {.text = Bought("handful", 1)}), "waits");
    EXPECT_EQ(Say(plugin->billing.purchasesUpdated, update), expected);
  }
  EXPECT_EQ(toldByItself, "");
}

TEST_F(GooglePlay, WhatComesBetweenPurchasesIsToldByItself) {
  StartBuying();
  EXPECT_EQ(Say(plugin->reply, {.code = 7}), "error 20007");
  Say(plugin->billing.purchasesUpdated, {.code = 6, .text = Bought("handful", 1)});
  Say(plugin->billing.purchasesUpdated, {.text = Bought("chest", 1)});
  EXPECT_EQ(toldByItself, "chest GPA.1 Purchased");

  plugin->billing.purchasesUpdated({.code = 6});
  StartBuying();
  EXPECT_EQ(Say(plugin->reply, {}), "waits") << "that failure came before this purchase";
  EXPECT_EQ(Say(plugin->billing.purchasesUpdated, {.text = Bought("chest", 1)}), "chest GPA.1 Purchased");
}

TEST_F(GooglePlay, APurchaseIsProvedByItsRecordAndConsumedByItsToken) {
  Ref<StorePurchase> purchase;
  store->SetAsyncPurchasesUpdatedCallback(
      {runner.get(), [&](StorePurchases purchases) { purchase = purchases.at(0); }});
  Say(plugin->billing.purchasesUpdated, {.text = Bought("chest", 1, /*quantity=*/2)});
  EXPECT_TRUE(store->IsInvalid(*purchase));
  Say(plugin->billing.purchasesUpdated, {.text = Bought("chest", 1)});
  EXPECT_FALSE(store->IsInvalid(*purchase));

  Start(store->GetValidationReceipt(purchase));
  EXPECT_EQ(*outcome,
            R"({"skus":["chest"],"quantity":1,"orderId":"GPA.1","originalJson":"","packageName":"","purchaseTime":0,)"
            R"("purchaseToken":"token","signature":"","autoRenewing":false,"purchaseState":1})");
  Start(store->ConsumePurchase(purchase));
  EXPECT_EQ(Say(plugin->reply, {.text = "another"}), "error 16");
  Start(store->ConsumePurchase(purchase));
  EXPECT_EQ(Say(plugin->reply, {.text = plugin->asked}), "done");
}

TEST_F(GooglePlay, PurchaseTokensStandInNoLog) {
  Logger::Init({});
  const std::string bought = R"([{"skus":["chest"],"purchaseState":1,"purchaseToken":"abcdef-secret"}])";
  for (const std::string& answer : {bought, bought.substr(0, bought.size() - 4)}) {  // the second one is cut off
    Start(store->QueryExistingPurchases());
    Say(plugin->reply, {.text = answer});
    Say(plugin->billing.purchasesUpdated, {.text = answer});
    StartBuying();
    Say(plugin->reply, {});
    Say(plugin->billing.purchasesUpdated, {.text = answer});
  }
  EXPECT_NE(LogCollator::Collate().find("Purchase()"), std::string::npos);
  EXPECT_EQ(LogCollator::Collate().find("-secr"), std::string::npos);
  Logger::Destroy();
}

// Records which Java objects are created, called and released, without the package's name.
struct ScriptedJava final : engine::JavaBridge {
  struct Handle final : engine::JavaObject {
    Handle(std::shared_ptr<std::string> calls, std::string name) : calls(std::move(calls)), name(std::move(name)) {}
    ~Handle() override {
      if (calls) *calls += Concat("~", name, " ");
    }
    void Call(const std::string& method, const engine::JavaArguments&) override {
      *calls += Concat(name, ".", method, " ");
    }
    std::shared_ptr<std::string> calls;
    std::string name;
  };
  static std::string Simple(const std::string& name) { return name.substr(name.rfind('.') + 1); }
  std::shared_ptr<engine::JavaObject> Create(const std::string& name, const engine::JavaArguments&) override {
    return std::make_shared<Handle>(calls, Simple(name));
  }
  std::shared_ptr<engine::JavaObject> CreateProxy(const std::string& name, Receiver receiver) override {
    proxies[Simple(name)] = receiver;
    return std::make_shared<Handle>(nullptr, name);
  }
  void CallStatic(const std::string&, const std::string&, const engine::JavaArguments&) override {}

  std::shared_ptr<std::string> calls = std::make_shared<std::string>();
  std::map<std::string, Receiver> proxies;
};

TEST_F(Store, EachAnswerOfTheJavaPluginReachesTheCallThatAsked) {
  const auto java = std::make_shared<ScriptedJava>();
  auto answer = [&](const char* proxy, const char* method, const engine::JavaArguments& arguments) {
    std::thread([&] { java->proxies.at(proxy)(method, arguments); }).join();
    frames.Run(3);
    return *outcome;
  };
  Use(New<AndroidPaymentsPlatform>(std::make_shared<AndroidNativeImplementation>(java)));
  EXPECT_THROW(New<AndroidPaymentsPlatform>(std::make_shared<BillingPlugin>()), Error) << "one store at a time";
  Start(store->Connect());
  EXPECT_EQ(answer("IEngineAndroidBillingHandler", "setupFinished", {0, ""}), "done");

  Start(store->QueryExistingPurchases());
  const auto query = outcome;
  Start(store->QueryAvailableSkus(shop->GetGameProducts()));
  EXPECT_EQ(answer("IEngineAndroidGetPurchasesHandler", "queryPurchasesError", {2, "offline"}), "waits");
  EXPECT_EQ(*query, "error 20002");
  EXPECT_EQ(answer("IEngineAndroidSkuDetailsHandler", "skuDetailsResponse", {R"([{"sku":"chest"}])"}), "chest 0");

  store->Dispose();
  EXPECT_EQ(*java->calls,
            "BillingManager.connect GetPurchasesCommand.queryInAppPurchases GetSkuDetailsCommand.querySkuDetailsAsync "
            "~GetPurchasesCommand ~GetSkuDetailsCommand BillingManager.endConnection ~BillingManager ");
}

// ---- App Store

struct StoreKitPlugin final : IiOSNativeInterface {
  void KestrunPayments_Startup(HandleNativeResponse to, HandleNativeResponse) override { updated = to; }
  void KestrunPayments_Shutdown() override {}
  void KestrunPayments_FetchProducts(const std::vector<std::string>& ids, HandleNativeResponse to) override {
    reply = to;
    asked = Described(ids);
  }
  void KestrunPayments_GetPurchases(HandleNativeResponse to) override { reply = to; }
  void KestrunPayments_GetReceipt(HandleNativeResponse to) override { reply = to; }
  void KestrunPayments_StartPurchase(const std::string&, const std::string&, bool, HandleNativeResponse to) override {
    reply = to;
  }
  void KestrunPayments_ConsumePurchase(const std::string&, const std::string&, HandleNativeResponse to) override {
    reply = to;
  }
  void KestrunPayments_StartRestorePurchases(HandleNativeResponse to) override { reply = to; }
  HandleNativeResponse updated, reply;
  std::string asked;
};

class AppStore : public Store {
 protected:
  AppStore() {
    Use(New<iOSPaymentsPlatform>(plugin));
    Start(store->Connect());
  }
  static std::string Transaction(const char* sku, int state) {
    return Concat(R"({"transactionIdentifier":"7","transactionState":)", state, R"(,"payment":{"productIdentifier":")",
                  sku, R"("}})");
  }
  static std::string One(int state) { return Concat(R"({"transaction":)", Transaction("chest", state), "}"); }
  static std::string Update(const char* sku, int state) {
    return Concat(R"({"transactions":[)", Transaction(sku, state), "]}");
  }
  static std::string Failed(const char* domain, int code) {
    return Concat(R"({"error":{"domain":")", domain, R"(","code":)", code, "}}");
  }
  std::shared_ptr<StoreKitPlugin> plugin = std::make_shared<StoreKitPlugin>();
};

TEST_F(AppStore, AProductWithoutAPriceIsInvalid) {
  Start(store->QueryAvailableSkus(shop->GetGameProducts()));
  EXPECT_EQ(plugin->asked, "handful, chest");
  EXPECT_EQ(
      Say(plugin->reply,
          R"({"products":[{"productIdentifier":"chest","priceNumber":"1,299.00"},{"productIdentifier":"handful"}]})"),
      "chest 1299, handful invalid");
}

TEST_F(AppStore, AFailureIsToldOnlyWhenTheStoreHasHadTimeToDeliverAfterAll) {
  const struct {
    std::string answer;
    const char *atOnce, *inTheEnd;
  } cases[] = {
      {One(4), "chest 7 Purchased", ""},
      {One(5), "chest 7 Purchased", ""},
      {One(2), "error 8", ""},
      {Failed("SKErrorDomain", 2), "error 12002", ""},
      {One(3), "waits", "error 9"},
      {One(1), "waits", "error 10"},
      {"{}", "waits", "error 11"},
      {"<", "waits", "error 7"},
      {Failed("NSURLErrorDomain", -1009), "waits", "error 17991"},
      {Failed("com.kestrun.payments", 5), "waits", "error 5"},
      {Failed("elsewhere", 5), "waits", "error 0"}};
  for (auto& c : cases) {
    StartBuying();
    EXPECT_EQ(Say(plugin->reply, c.answer), c.atOnce) << c.answer;
    frames.Run(11, /*seconds=*/1);
    if (*c.inTheEnd) EXPECT_EQ(*outcome, c.inTheEnd) << c.answer;
  }
}

TEST_F(AppStore, AnInterruptedPaymentThatComesAfterAllIsThePurchase) {
  StartBuying();
  Say(plugin->reply, One(3));
  EXPECT_EQ(Say(plugin->updated, Update("chest", 3)), "waits");
  EXPECT_EQ(Say(plugin->updated, Update("handful", 4)), "waits");
  EXPECT_EQ(Say(plugin->updated, Update("chest", 4)), "chest 7 Purchased");
  EXPECT_EQ(toldByItself, "");
}

TEST_F(AppStore, UpdatesAreToldUnlessACallOfOursCausesThem) {
  Start(store->StartRestorePurchases());
  Say(plugin->updated, Update("handful", 5));
  EXPECT_EQ(Say(plugin->reply, "{}"), "done");
  Say(plugin->updated, R"({"error":{"domain":"SKErrorDomain","code":1}})");
  Say(plugin->updated, Concat(R"({"error":{"code":1},"transactions":[)", Transaction("chest", 2), "]}"));
  EXPECT_EQ(toldByItself, "chest 7 Pending");
}

TEST_F(AppStore, UpdatesAreDroppedUntilTheLastOfOverlappingCallsHasEnded) {
  Start(store->StartRestorePurchases());
  Start(store->QueryExistingPurchases());
  Say(plugin->reply, R"({"transactions":[]})");
  Say(plugin->updated, Update("handful", 5));
  EXPECT_EQ(toldByItself, "");
}

TEST_F(AppStore, TheAppsReceiptStandsForEachPurchaseAndInNoLog) {
  Logger::Init({});
  Start(store->GetValidationReceipt(New<StorePurchase>()));
  EXPECT_EQ(Say(plugin->reply, "a\"b"), R"({"token":"a\"b"})");
  Start(store->GetValidationReceipt(New<StorePurchase>()));
  EXPECT_EQ(Say(plugin->reply, ""), "error 17");
  EXPECT_EQ(LogCollator::Collate().find("a\"b"), std::string::npos);
  Logger::Destroy();
}

}  // namespace
}  // namespace lumaro::payments
