#include <gtest/gtest.h>

#include "core/storage/SafeFiles.h"
#include "core/testing/Frames.h"
#include "engine/app/PlatformServices.h"
#include "game/services/payments/PaymentsFactory.h"
#include "game/services/payments/service/LocalPurchaseInventory.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/services/payments/testing/SmallShop.h"
#include "game/services/payments/testmode/TestDelegates.h"

namespace lumaro::payments {
namespace {

using ServerState = payment::platform::PurchaseState;

// Accepts each receipt once, and lists the purchase until it is claimed. Request and answer take one frame each.
class Server final : public IPurchaseInventory {
 public:
  Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string) override {
    co_await Travel();
    heard += "start ";
    co_return PurchasedProduct{product, "attempt"};
  }
  Task<> UpdatePurchase(PurchasedProduct, ServerState state) override {
    heard += Concat(EnumName(state), " ");
    co_await NextFrame();
    throw PaymentFailure(PaymentResponseCode::PaymentsOffline, "the answer got lost");
  }
  Task<std::optional<PurchasedProduct>> ConsumePurchase(Ref<StorePurchase> purchase, std::string receipt) override {
    co_await Travel();
    heard += "consume ";
    for (int frame = 0; frame < framesPerConsume; ++frame) co_await Travel();
    if (receipt.find("retry:") != std::string::npos || purchase->StoreSkuId == rejectedSku)
      throw PaymentFailure(PaymentResponseCode::PurchaseRejected, "later");
    if (receipt.find("hacked:") != std::string::npos) co_return std::nullopt;
    if (withoutReceipt.contains(purchase->UniquePurchaseId))
      throw PaymentFailure(PaymentResponseCode::ReceiptNotFound, "none");
    const PurchasedProduct accepted{shop->GetGameProducts()->Get(purchase->StoreSkuId), purchase->UniquePurchaseId};
    if (known.insert(accepted.UniquePurchaseId).second) unclaimed.push_back(accepted);
    co_await Travel();
    co_return accepted;
  }
  Task<> RefundPurchase(std::string, std::string) override {
    heard += "refund ";
    co_return;
  }
  Task<RecoveredPurchases> GetUnclaimed() override {
    co_await Travel();
    co_return RecoveredPurchases{unclaimed};
  }
  Task<> Claim(PurchasedProduct product) override {
    std::erase_if(
        unclaimed, [&](const PurchasedProduct& listed) { return listed.UniquePurchaseId == product.UniquePurchaseId; });
    co_return;
  }

  Ref<SmallShop> shop;
  std::string heard, rejectedSku;
  int framesPerConsume = 0;
  std::set<std::string> known, withoutReceipt;
  PurchasedProducts unclaimed;

 private:
  Task<> Travel() { co_await NextFrame(); }
};

class Payments : public testing::Test {
 protected:
  Payments() {
    server->shop = shop;
    StartApp();
  }
  ~Payments() override { system->Dispose(); }

  // Keeps the data on the device and on the server.
  void StartApp() {
    if (system) system->Dispose();
    system = New<PaymentSystemTestDelegate>(
        PaymentSystem::Parts{
            shop, New<EnginePaymentsPlatform>(prefs, clock), inventory, New<InMemorySkuStorage>(), clock},
        tester);
    system->OnPurchaseDropped.Add({server.get(), [this](Ref<StorePurchase>) { ++dropsTold; }});
  }
  std::string Initialise() {
    auto response = New<Response<>>();
    return Outcome(system->Initialise(response), response->Error(), [] { return "ready"; });
  }
  Ref<Response<PurchaseResult>> StartBuying(const char* product = "handful") {
    auto response = New<Response<PurchaseResult>>();
    running = system->Purchase(shop->GetGameProducts()->Get(product), "Shop", response);
    return response;
  }
  std::string Buy(const char* product = "handful") {
    auto response = StartBuying(product);
    return Outcome(running, response->Error(), [&]() -> std::string {
      const PurchaseResult& result = response->Result();
      return result.IsPending ? "pending" : result.IsCancelled ? "cancelled" : Give({*result.PurchaseProduct});
    });
  }
  std::string Query() {
    auto response = New<Response<RecoveredPurchases>>();
    return Outcome(system->QueryPurchases(response), response->Error(), [&] {
      const std::string given = Give(response->Result().Products);
      const Ref<IErrorIncident>& error = response->Result().Error;
      return error ? Concat(given, given.empty() ? "" : ", ", "error ", error->ErrorCode()) : given;
    });
  }
  std::string Give(const PurchasedProducts& products) {
    std::string names;
    for (const PurchasedProduct& product : products) {
      names += (names.empty() ? "" : " ") + product.Product->GameProductId();
      system->ClaimDirect(product, New<Response<>>());
    }
    return names;
  }
  std::string Outcome(const TaskHandle& task, const Ref<IErrorIncident>& error, auto success) {
    for (int frame = 0; frame < 100 && !task.Done(); ++frame) frames.Run();
    if (!task.Done()) return "hangs";
    return error ? Concat("error ", error->ErrorCode()) : success();
  }
  bool StoreHoldsSomething() { return prefs->GetString(EnginePaymentsPlatform::PREF_KEY, "[]") != "[]"; }

  Frames frames;
  Ref<MemoryPrefsStorage> prefs = New<MemoryPrefsStorage>();
  Ref<FixedClock> clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'800'000'000'000));
  Ref<PaymentsTestSettings> tester = New<PaymentsTestSettings>(prefs);
  Ref<SmallShop> shop = New<SmallShop>();
  Ref<Server> server = New<Server>();
  Ref<IPurchaseInventory> inventory = server;
  Ref<PaymentSystem> system;
  TaskHandle running;
  int dropsTold = 0;
};

TEST_F(Payments, APurchaseEndsAsTheStoreAndTheServerSayAndTheNextQueryFinishesWhatIsLeft) {
  using Tester = PaymentsTestSettings;
  const struct {
    bool Tester::* failure;
    const char *outcome, *serverHeard, *nextQuery;
  } cases[] = {
      {&Tester::FakeStore, "handful", "start consume ", ""},
      {&Tester::SkipStartPurchase, "handful", "consume ", ""},
      {&Tester::PurchaseFailure, "error 1004", "start ", ""},
      {&Tester::CancelPurchase, "cancelled", "start Cancelled ", ""},
      {&Tester::PurchaseDeferred, "pending", "start Deferred ", "handful"},
      {&Tester::RetryReceipt, "error 20", "start consume ", "handful"},
      {&Tester::HackedReceipt, "cancelled", "start consume ", ""},
      {&Tester::RefundPurchase, "error 28", "start refund ", ""},
      // both on the list and in the store, but returned once
      {&Tester::ConsumePurchaseFailure, "error 1002", "start consume ", "handful"}};
  ASSERT_EQ(Initialise(), "ready");
  for (auto& c : cases) {
    SCOPED_TRACE(c.outcome);
    server->heard.clear();
    (*tester).*c.failure = true;
    EXPECT_EQ(Buy(), c.outcome);
    EXPECT_EQ(server->heard, c.serverHeard);
    EXPECT_FALSE(system->IsPurchasing());
    (*tester).*c.failure = false;
    EXPECT_EQ(Query(), c.nextQuery);
    EXPECT_FALSE(StoreHoldsSomething());
    EXPECT_EQ(Query(), "");
  }
}

TEST_F(Payments, WhereverTheAppDiesWhatWasPaidComesOnceAndWhatWasNotNever) {
  int paidRuns = 0, unpaidRuns = 0;
  for (int framesOfPurchase = 0; framesOfPurchase < 5; ++framesOfPurchase) {
    for (int framesOfRecovery = 0; framesOfRecovery < 5; ++framesOfRecovery) {
      ASSERT_EQ(Initialise(), "ready");
      auto purchase = StartBuying();
      frames.Run(framesOfPurchase);
      ASSERT_FALSE(purchase->Finished());
      const bool paid = StoreHoldsSomething();
      ++(paid ? paidRuns : unpaidRuns);

      StartApp();
      Initialise();
      system->QueryPurchases(New<Response<RecoveredPurchases>>());
      frames.Run(framesOfRecovery + 1);  // purchases that it returns are no longer given

      StartApp();
      Initialise();
      EXPECT_EQ(Query(), paid ? "handful" : "") << framesOfPurchase << " " << framesOfRecovery;
      EXPECT_EQ(Query(), "");
    }
  }
  EXPECT_GT(paidRuns, 0);
  EXPECT_GT(unpaidRuns, 0);
}

TEST_F(Payments, APendingPurchaseWaitsInTheStoreUntilItIsApproved) {
  int updates = 0;
  system->OnAsyncPurchaseUpdate.Add({server.get(), [&] { ++updates; }});
  tester->PurchaseDeferred = true;
  EXPECT_EQ(Buy(), "pending");
  EXPECT_EQ(Query(), "");
  EXPECT_TRUE(system->IsPurchasePending());

  tester->PurchaseDeferred = false;
  system->TriggerAsyncPurchasesUpdated();
  frames.Run(3);
  EXPECT_EQ(updates, 1);
  EXPECT_FALSE(system->IsPurchasePending());
  EXPECT_EQ(Query(), "handful");
}

TEST_F(Payments, APaidPurchaseArrivesAlthoughItsProductHasAnotherSkuNow) {
  for (const bool hasServer : {true, false}) {
    SCOPED_TRACE(hasServer);
    if (!hasServer) inventory = New<LocalPurchaseInventory>(shop, prefs, clock);
    shop->ChangeSku("handful", "handful");
    StartApp();
    tester->PurchaseDeferred = true;
    EXPECT_EQ(Buy(), "pending");
    tester->PurchaseDeferred = false;
    shop->ChangeSku("handful", "pocketful");
    StartApp();
    EXPECT_EQ(Initialise(), "ready");
    EXPECT_EQ(Query(), "handful");
    EXPECT_FALSE(StoreHoldsSomething());
  }
}

TEST_F(Payments, SeveralFailuresOfARecoveryAreToldAsOneUnlessOnlyReceiptsAreMissing) {
  tester->RetryReceipt = true;
  Buy();
  EXPECT_EQ(Query(), "error 20");
  Buy("chest");
  EXPECT_EQ(Query(), "error 21");

  tester->RetryReceipt = false;
  const std::string stored = prefs->GetString(EnginePaymentsPlatform::PREF_KEY, "");
  const std::string before = "\"UniquePurchaseId\":\"";
  server->withoutReceipt = {stored.substr(stored.find(before) + before.size(), 36)};
  EXPECT_EQ(Query(), "chest");
  EXPECT_EQ(Query(), "");
}

TEST_F(Payments, AReceiptThatKeepsFailingWithholdsNoOtherPurchase) {
  tester->RetryReceipt = true;
  Buy();
  server->rejectedSku = "handful";
  Buy("chest");
  tester->RetryReceipt = false;
  EXPECT_EQ(Query(), "chest, error 20");
  EXPECT_TRUE(system->HasUnfinishedPurchase());
  server->rejectedSku = "";
  EXPECT_EQ(Query(), "handful");
  EXPECT_FALSE(system->HasUnfinishedPurchase());
}

TEST_F(Payments, WhatWaitsForItsBuyerIsNoTroubleForAnotherAccount) {
  server->rejectedSku = "handful";
  EXPECT_EQ(Buy(), "error 20");
  for (const char* player : {"ben", "mia"}) {
    shop->player = player;
    StartApp();
    EXPECT_EQ(Initialise(), "ready");
    const bool isBuyer = shop->player == "mia";
    EXPECT_EQ(Query(), isBuyer ? "error 20" : "");
    EXPECT_EQ(system->HasUnfinishedPurchase(), isBuyer);
  }
  server->rejectedSku = "";
  EXPECT_EQ(Query(), "handful");
}

TEST_F(Payments, AQueryBesideAPurchaseLeavesItToThePurchase) {
  Initialise();
  server->framesPerConsume = 10;
  auto purchase = StartBuying();
  while (!system->HasUnfinishedPurchase()) frames.Run();
  EXPECT_EQ(Query(), "");
  EXPECT_TRUE(system->HasUnfinishedPurchase());
  frames.Run(20);
  EXPECT_TRUE(purchase->Result().PurchaseProduct);
  EXPECT_EQ(server->heard, "start consume ");
}

TEST_F(Payments, WithoutAServerProductsOfOnePriceAreNotSwapped) {
  inventory = New<LocalPurchaseInventory>(shop, prefs, clock);
  StartApp();
  tester->PurchaseDeferred = true;
  EXPECT_EQ(Buy("chest"), "pending");
  clock->Add(TimeSpan::FromSeconds(5));
  tester->PurchaseFailure = true;
  EXPECT_EQ(Buy("chest again"), "error 1004");
  tester->PurchaseFailure = tester->PurchaseDeferred = false;
  EXPECT_EQ(Query(), "chest");
  EXPECT_EQ(Buy("chest again"), "chest again");
}

TEST_F(Payments, WithoutAServerGoodsThatDidNotReachTheDiskComeAgain) {
  inventory = New<LocalPurchaseInventory>(shop, prefs, clock);
  StartApp();
  const auto purchase = StartBuying("chest");
  for (int frame = 0; frame < 100 && !running.Done(); ++frame) frames.Run();
  const std::string unwritable = testing::TempDir() + "/no-such-folder/profile";
  SafeFiles::Write(unwritable, {1});
  Give({purchase->Result().PurchaseProduct.value()});
  SafeFiles::Delete(unwritable);
  StartApp();
  EXPECT_EQ(Initialise(), "ready");
  EXPECT_EQ(Query(), "chest");
  EXPECT_EQ(Query(), "");
}

TEST_F(Payments, APhoneWithoutItsPluginHasNoPaymentSystem) {
  system->Dispose();
  for (auto device : {engine::DeviceKind::Android, engine::DeviceKind::iOS, engine::DeviceKind::Desktop}) {
    engine::PlatformServices::Current().device = device;
    const Ref<PaymentSystem> made = PaymentsFactory::Create({.GamePayments = shop, .Clock = clock, .Prefs = prefs});
    EXPECT_EQ(bool(made), device == engine::DeviceKind::Desktop);
  }
}

TEST_F(Payments, ADroppedPurchaseIsToldOfForTwoWeeks) {
  for (const auto& [age, told] : {std::pair{14 * 24 - 1, 1}, {14 * 24, 0}}) {
    dropsTold = 0;
    tester->HackedReceipt = false;
    tester->RetryReceipt = true;
    Buy();
    clock->Add(TimeSpan::FromHours(age));
    tester->HackedReceipt = true;
    EXPECT_EQ(Query(), "");
    EXPECT_EQ(dropsTold, told) << age << " hours";
  }
}

TEST_F(Payments, OneOfEachKindRunsAtATime) {
  EXPECT_EQ(Query(), "error 23");
  auto first = StartBuying();  // also initialises the system
  EXPECT_EQ(Buy(), "error 20015");
  frames.Run(3);
  EXPECT_EQ(Buy(), "error 4");
  frames.Run(10);
  EXPECT_TRUE(first->Result().PurchaseProduct);

  system->QueryPurchases(New<Response<RecoveredPurchases>>());
  EXPECT_EQ(Query(), "error 20016");
  system->Dispose();
  EXPECT_EQ(Buy(), "error 27");
}

TEST_F(Payments, AStoreThatCannotBeReachedIsTriedAgainByTheNextPurchase) {
  tester->ConnectException = true;
  EXPECT_EQ(Initialise(), "error 500100");
  EXPECT_FALSE(system->IsInitialising());
  tester->ConnectException = false;
  tester->StartOffline = true;
  EXPECT_EQ(Initialise(), "error 1000");
  EXPECT_FALSE(system->IsEnabled());
  EXPECT_FALSE(shop->GetGameProducts()->Get("chest")->SkuDetails);

  EXPECT_EQ(Buy(), "handful");
  EXPECT_EQ(shop->GetGameProducts()->Get("chest")->SkuDetails->LocalisedPrice, "$20.50");
}

TEST_F(Payments, AHardResetWipesTheStoreAndTheSavedSwitches) {
  tester->PurchaseDeferred = true;
  tester->Save();
  EXPECT_TRUE(New<PaymentsTestSettings>(prefs)->PurchaseDeferred);
  Buy();
  auto response = New<Response<>>();
  EXPECT_EQ(Outcome(system->HardReset(response), response->Error(), [] { return "done"; }), "done");
  EXPECT_FALSE(StoreHoldsSomething());
  EXPECT_FALSE(New<PaymentsTestSettings>(prefs)->PurchaseDeferred);
}

TEST_F(Payments, WithoutAServerAHardResetAlsoForgetsGoodsThatWereNotGivenYet) {
  inventory = New<LocalPurchaseInventory>(shop, prefs, clock);
  StartApp();
  tester->PurchaseDeferred = true;
  EXPECT_EQ(Buy(), "pending");
  auto response = New<Response<>>();
  EXPECT_EQ(Outcome(system->HardReset(response), response->Error(), [] { return "done"; }), "done");
  StartApp();
  EXPECT_EQ(Initialise(), "ready");
  EXPECT_EQ(Query(), "");
}

TEST(PaymentValues, TheStoreSeesOnlyAHashOfThePlayersId) {
  EXPECT_EQ(PaymentSystem::HashClide("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(PaymentValues, ACodePrintsByItsName) {
  const std::pair<int, const char*> cases[] = {
      {23, "PaymentsNotReady"},
      {17991, "NSURLErrorNotConnectedToInternet"},
      {20003, "Android_BillingUnavailable"},
      {20099, "20099"}};
  for (auto& [code, name] : cases) EXPECT_EQ(NameOf(PaymentResponseCode(code)), name);
}

TEST(PaymentValues, APriceGoesToTheServerWithTwoDecimalsAtMost) {
  const std::pair<std::int64_t, const char*> cases[] = {
      {2'999'000, "3.00"}, {1'005'000, "1.00"}, {1'015'000, "1.02"},  {2'500'000, "2.5"},
      {3'000'000, "3"},    {990'000, "0.99"},   {100'000'000, "100"}, {0, "0"}};
  for (auto& [micros, text] : cases) EXPECT_EQ(Money{micros}.ToString(), text);
}

TEST_F(Payments, ThePricesOfTheLastRunAreKnownBeforeTheStoreHasAnswered) {
  system->Dispose();
  const Ref<IGameProduct> product = shop->GetGameProducts()->GameProducts.at(0);
  for (const bool isFirstRun : {true, false}) {
    product->SkuDetails.reset();
    system = PaymentsFactory::Create(
        {.GamePayments = shop, .Clock = clock, .Prefs = prefs, .SkuStorage = New<CachingSkuStorage>(prefs)});
    system->Initialise(New<Response<>>());
    EXPECT_EQ(product->SkuDetails.has_value(), !isFirstRun);
    for (int frame = 0; frame < 100 && !system->IsReady(); ++frame) frames.Run();
    system->Dispose();
  }
}

TEST(PaymentValues, CachedSkusComeBackInTheNextRunUnlessTheyAreInvalidOrUnreadable) {
  auto prefs = New<MemoryPrefsStorage>();
  auto nextRun = [&] {
    auto storage = New<CachingSkuStorage>(prefs);
    storage->Init();
    return storage;
  };
  const SkuDetails sku{SkuType::Subscription, "month", "A month", "All songs", "1,29 €", {1'290'000}, "EUR"};
  nextRun()->Set({sku, {.StoreSkuId = "broken", .IsValid = false}});
  EXPECT_EQ(nextRun()->Skus(), std::vector{sku});
  prefs->SetString(CachingSkuStorage::CACHE_KEY, "{");
  EXPECT_TRUE(nextRun()->Skus().empty());
}

}  // namespace
}  // namespace lumaro::payments
