#pragma once
#include <set>

#include "core/tasks/CoroutineHandler.h"
#include "core/time/Clock.h"
#include "game/services/payments/IPurchaseInventory.h"
#include "game/services/payments/PaymentErrors.h"
#include "game/services/payments/SkuStorage.h"

namespace lumaro::payments {

struct PurchaseResult {
  static PurchaseResult Ok(PurchasedProduct product) { return {.PurchaseProduct = std::move(product)}; }
  static PurchaseResult Cancel() { return {.IsCancelled = true}; }  // by the player, or dropped by the server
  static PurchaseResult Pending() { return {.IsPending = true}; }   // somebody has yet to approve or to pay

  std::optional<PurchasedProduct> PurchaseProduct{};
  bool IsCancelled = false, IsPending = false;
};

// Sells the game's products through an app store, one at a time, and has the server check each receipt.
// Nothing is tried twice here. A purchase stays in the store until the server has accepted it, and on the server's list
// until the game has given it: wherever it was interrupted, the next QueryPurchases hands it over.
// Each operation tells its handler once how it ended.
class PaymentSystem : public Object {
 public:
  struct Parts {
    Ref<IGamePayments> GamePayments;
    Ref<IPaymentsPlatform> Platform;
    Ref<IPurchaseInventory> PurchaseInventory;
    Ref<ISkuStorage> SkuStorage;
    Ref<IClock> Clock;
  };
  explicit PaymentSystem(Parts parts);

  virtual TaskHandle Initialise(Ref<IResponseHandler<>> handler);  // connects, and asks for the prices
  TaskHandle Purchase(Ref<IGameProduct> gameProduct, std::string trafficSource,
                      Ref<IResponseHandler<PurchaseResult>> handler);
  // What has been paid for and not given yet. A restore first has the store look at the player's account.
  TaskHandle QueryPurchases(Ref<IResponseHandler<RecoveredPurchases>> handler);
  TaskHandle RestorePurchases(Ref<IResponseHandler<RecoveredPurchases>> handler);
  TaskHandle ClaimDirect(PurchasedProduct purchasedProduct, Ref<IResponseHandler<>> handler);
  void MarkGiven(const PurchasedProduct& purchasedProduct) { purchaseInventory->MarkGiven(purchasedProduct); }
  void Dispose();  // what is running ends without a word

  // For testers.
  // wipes what the store holds, and gives nothing for it
  virtual TaskHandle HardReset(Ref<IResponseHandler<>> handler);
  void TriggerAsyncPurchasesUpdated();  // as if the store had news

  bool IsEnabled() const { return isEnabled; }
  bool IsInitialising() const { return isInitialising; }
  bool IsReady() const { return isReady; }
  bool IsPurchasing() const { return isPurchasing; }
  bool IsQueryingPurchases() const { return isQueryingPurchases; }
  bool IsPurchasePending() const { return isPurchasePending; }
  bool HasUnfinishedPurchase() const { return !unfinishedIds.empty(); }  // paid for, and still in the store

  Signal<> OnSkusUpdated;
  Signal<> OnAsyncPurchaseUpdate;                // the store has news: time for QueryPurchases
  Signal<Ref<StorePurchase>> OnPurchaseDropped;  // one that is recent enough for the player to miss it

  static std::string HashClide(const std::string& clide);  // the store never learns the player's id

 private:
  enum class SkuProductBindingLogging { LogMissingBindings, Silent };

  template <class... T, class Result> TaskHandle Start(Task<Result> task, Ref<IResponseHandler<T...>> handler);
  IPaymentsPlatform& Platform() const;  // fails once it is disposed
  void RequireReady() const;

  Task<> InitialiseTask();
  void InitialiseSkus();
  void SetProductSkus(SkuProductBindingLogging bindingLogging);
  SkuDetails FindSku(const std::string& storeSkuId) const;

  Task<PurchaseResult> DoPurchaseTask(Ref<IGameProduct> gameProduct, std::string trafficSource);
  Task<> UpdatePurchase(std::optional<PurchasedProduct> record, payment::platform::PurchaseState state);
  Task<PurchaseResult> Consume(Ref<StorePurchase> purchase);
  void TellOfDropped(const Ref<StorePurchase>& purchase);

  Task<RecoveredPurchases> QueryPurchasesTask();
  Task<RecoveredPurchases> RestorePurchasesTask();
  Task<RecoveredPurchases> ProcessPurchasesTask();
  Task<RecoveredPurchases> ConsumeOutstandingPurchasesTask(StorePurchases purchases);
  void AsyncPurchasesUpdated(StorePurchases purchases);
  Task<> UpdatePendingPurchases(StorePurchases purchases);
  Task<> TriggerAsyncPurchasesUpdatedTask();
  Task<> HardResetTask();

  Ref<IGamePayments> gamePayments;
  Ref<IPaymentsPlatform> platform;
  Ref<IPurchaseInventory> purchaseInventory;
  Ref<ISkuStorage> skuStorage;
  Ref<IClock> clock;
  Ref<GameProductsConfig> gameProductsConfig;
  Ref<TaskRunner> coroutineRunner;  // its own: a payment goes on when the scene changes
  Ref<CoroutineHandler> coroutineHandler;
  bool isEnabled = false, isInitialising = false, isConnected = false, isReady = false;
  bool isPurchasing = false, isQueryingPurchases = false, isPurchasePending = false;
  // The store's ids of purchases. A purchase and a query may run at the same time.
  std::set<std::string> unfinishedIds;  // paid for, and not consumed in the store
  std::set<std::string> consumingIds;   // Consume is running
};

}  // namespace lumaro::payments
