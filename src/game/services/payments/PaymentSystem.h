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
  static PurchaseResult Cancel() { return {.IsCancelled = true}; }  // by the player, or finally refused by the server
  static PurchaseResult Pending() { return {.IsPending = true}; }   // another person must still approve or pay

  std::optional<PurchasedProduct> PurchaseProduct{};
  bool IsCancelled = false, IsPending = false;
};

// Sells the game's products through an app store, one at a time. The server checks each receipt.
// Nothing is tried twice here. A purchase stays in the store until the server has accepted it, and on the server's list
// until the game has given it to the player. So if it is interrupted at any point, the next QueryPurchases returns it.
// Each operation calls its handler once with the result.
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

  virtual TaskHandle Initialise(Ref<IResponseHandler<>> handler);  // connects to the store and requests the prices
  TaskHandle Purchase(Ref<IGameProduct> gameProduct, std::string trafficSource,
                      Ref<IResponseHandler<PurchaseResult>> handler);
  // Returns the purchases that are paid, but not given yet. RestorePurchases first makes the store search the player's
  // account.
  TaskHandle QueryPurchases(Ref<IResponseHandler<RecoveredPurchases>> handler);
  TaskHandle RestorePurchases(Ref<IResponseHandler<RecoveredPurchases>> handler);
  TaskHandle ClaimDirect(PurchasedProduct purchasedProduct, Ref<IResponseHandler<>> handler);
  void MarkGiven(const PurchasedProduct& purchasedProduct) {
    coroutineRunner->StartCoroutine(purchaseInventory->MarkGiven(purchasedProduct));
  }
  void Dispose();  // ends running operations without calling their handlers

  // For testers.
  // Removes all purchases from the store, without giving anything for them.
  virtual TaskHandle HardReset(Ref<IResponseHandler<>> handler);
  void TriggerAsyncPurchasesUpdated();  // as if the store had reported a change

  bool IsEnabled() const { return isEnabled; }
  bool IsInitialising() const { return isInitialising; }
  bool IsReady() const { return isReady; }
  bool IsPurchasing() const { return isPurchasing; }
  bool IsQueryingPurchases() const { return isQueryingPurchases; }
  bool IsPurchasePending() const { return isPurchasePending; }
  // This account has paid for something that is still in the store.
  bool HasUnfinishedPurchase() const { return !unfinishedIds.empty(); }

  Signal<> OnSkusUpdated;
  Signal<> OnAsyncPurchaseUpdate;                // the store has reported a change, so call QueryPurchases
  Signal<Ref<StorePurchase>> OnPurchaseDropped;  // dispatched only for a purchase that the player may still remember

  static std::string HashClide(const std::string& clide);  // the store must not get the player's id

 private:
  enum class SkuProductBindingLogging { LogMissingBindings, Silent };

  // By default, the log shows only the debug message of an error.
  template <class... T, class Result>
  TaskHandle Start(Task<Result> task, Ref<IResponseHandler<T...>> handler, bool logsWholeError = false);
  IPaymentsPlatform& Platform() const;  // throws after Dispose
  void RequireReady() const;

  Task<> InitialiseTask();
  void InitialiseSkus();
  void SetProductSkus(SkuProductBindingLogging bindingLogging);
  SkuDetails FindSku(const std::string& storeSkuId) const;

  Task<PurchaseResult> DoPurchaseTask(Ref<IGameProduct> gameProduct, std::string trafficSource);
  Task<> UpdatePurchase(std::optional<PurchasedProduct> record, payment::platform::PurchaseState state);
  bool IsOfOtherAccount(const StorePurchase& purchase) const;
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
  Ref<TaskRunner> coroutineRunner;  // its own runner, because a payment continues when the scene changes
  Ref<CoroutineHandler> coroutineHandler;
  bool isEnabled = false, isInitialising = false, isConnected = false, isReady = false;
  bool isPurchasing = false, isQueryingPurchases = false, isPurchasePending = false;
  // The store's ids of purchases. A purchase and a query may run at the same time.
  std::set<std::string> unfinishedIds;  // paid by this account, and not consumed in the store
  std::set<std::string> consumingIds;   // Consume is running for these
};

}  // namespace lumaro::payments
