#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "game/services/payments/IPurchaseInventory.h"

namespace lumaro::payments {

// The list of purchases for a game without a server, stored in the device's preferences. It accepts every receipt, and
// lists the purchase as unclaimed until the profile has the goods.
class LocalPurchaseInventory final : public IPurchaseInventory {
 public:
  LocalPurchaseInventory(Ref<IGamePayments> gamePayments, Ref<IPrefsStorage> prefs, Ref<IClock> clock)
      : gamePayments(std::move(gamePayments)), prefs(std::move(prefs)), clock(std::move(clock)) {}

  Task<std::optional<PurchasedProduct>> StartPurchase(Ref<IGameProduct> product, std::string trafficSource) override;
  Task<> UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) override;
  Task<std::optional<PurchasedProduct>> ConsumePurchase(
      Ref<StorePurchase> purchase, std::string validationReceipt) override;
  Task<> RefundPurchase(std::string transactionId, std::string validationReceipt) override { return {}; }
  Task<RecoveredPurchases> GetUnclaimed() override;
  Task<> Claim(PurchasedProduct purchasedProduct) override { return MarkGiven(purchasedProduct); }
  Task<> MarkGiven(PurchasedProduct purchasedProduct) override;
  void HardReset() override { Save({}); }

 private:
  enum class Stage { Started, Paid, Given };
  struct Entry {
    std::string purchaseId;  // the store's transaction id once it is paid
    std::string productId, sku;
    std::int64_t startedMs = 0;
    Stage stage = Stage::Started;
  };
  using Entries = std::vector<Entry>;  // the oldest first

  static Entry* EntryFor(const StorePurchase& purchase, Entries& entries);
  std::string PrefKey() const;
  Entries Load() const;
  void Save(const Entries& entries);

  Ref<IGamePayments> gamePayments;
  Ref<IPrefsStorage> prefs;
  Ref<IClock> clock;
};

}  // namespace lumaro::payments
