#include "game/services/payments/service/LocalPurchaseInventory.h"

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/services/payments/IAPLog.h"
#include "game/services/payments/Json.h"
#include "logic/platform/Text.h"

namespace lumaro::payments {

// Given purchases are remembered, because the store returns a receipt again if it could not consume it.
static constexpr int kGivenPurchasesKept = 50;

std::string LocalPurchaseInventory::PrefKey() const { return "LocalPurchases." + gamePayments->GetClide(); }

LocalPurchaseInventory::Entries LocalPurchaseInventory::Load() const {
  Entries entries;
  try {
    for (const Json& stored : Json::parse(prefs->GetString(PrefKey(), "[]")))
      entries.push_back({Member<std::string>(stored, "purchaseId"), Member<std::string>(stored, "productId"),
                         Member<std::string>(stored, "sku"), Member<std::int64_t>(stored, "started"),
                         Member<Stage>(stored, "stage")});
  } catch (const Json::exception& error) {
    IAPLog::Warn(PaymentResponseCode::ResultJsonError, "Failed to read the device's purchases: ", error.what());
  }
  return entries;
}

void LocalPurchaseInventory::Save(const Entries& entries) {
  auto toForget = std::ranges::count(entries, Stage::Given, &Entry::stage) - kGivenPurchasesKept;
  Json stored = Json::array();
  for (const Entry& entry : entries) {
    if (entry.stage == Stage::Given && toForget > 0) {
      --toForget;
      continue;
    }
    stored.push_back(
        {{"purchaseId", entry.purchaseId},
         {"productId", entry.productId},
         {"sku", entry.sku},
         {"started", entry.startedMs},
         {"stage", entry.stage}});
  }
  prefs->SetString(PrefKey(), ToText(stored));
  prefs->Save();
}

Task<std::optional<PurchasedProduct>> LocalPurchaseInventory::StartPurchase(Ref<IGameProduct> product, std::string) {
  const std::string purchaseId = logic::NewGuidText();
  Entries entries = Load();
  entries.push_back(
      {purchaseId, product->GameProductId(), product->SkuDetails.value().StoreSkuId, clock->Now().UnixMilliseconds()});
  Save(entries);
  co_return PurchasedProduct{product, purchaseId};
}

Task<> LocalPurchaseInventory::UpdatePurchase(PurchasedProduct product, payment::platform::PurchaseState state) {
  if (state != payment::platform::PurchaseState::Cancelled) co_return;
  Entries entries = Load();
  std::erase_if(entries, [&](const Entry& entry) { return entry.purchaseId == product.UniquePurchaseId; });
  Save(entries);
}

// Several products may use the same SKU. A new receipt belongs to the last attempt that started before the store sold
// it, or to the oldest attempt if the store's clock is behind.
LocalPurchaseInventory::Entry* LocalPurchaseInventory::EntryFor(const StorePurchase& purchase, Entries& entries) {
  Entry* waiting = nullptr;
  for (Entry& entry : entries) {
    if (entry.purchaseId == purchase.UniquePurchaseId) return &entry;
    if (entry.stage != Stage::Started || entry.sku != purchase.StoreSkuId) continue;
    if (!waiting || entry.startedMs <= purchase.PurchaseDateTime.UnixMilliseconds()) waiting = &entry;
  }
  return waiting;
}

Task<std::optional<PurchasedProduct>> LocalPurchaseInventory::ConsumePurchase(
    Ref<StorePurchase> purchase, std::string) {
  IAPLog::Debug("Consuming", purchase->UniquePurchaseId);
  Entries entries = Load();
  Entry* entry = EntryFor(*purchase, entries);
  if (!entry) {
    IAPLog::Debug("MockedConsume Missing the response. ");
    throw PaymentFailure(PurchaseNotMapped(*purchase));
  }
  const Ref<IGameProduct> product = gamePayments->GetGameProducts()->Get(entry->productId);
  if (!product) throw PaymentFailure(ProductNotFound(entry->productId, "consume"));
  if (entry->stage == Stage::Started) {
    entry->stage = Stage::Paid;
    entry->purchaseId = purchase->UniquePurchaseId;
    Save(entries);
    co_await EnginePlayerPrefsStorage::UntilSaved();  // the store forgets the purchase next
  }
  co_return PurchasedProduct{product, entry->purchaseId};
}

Task<RecoveredPurchases> LocalPurchaseInventory::GetUnclaimed() {
  RecoveredPurchases unclaimed;
  for (const Entry& entry : Load())
    if (entry.stage == Stage::Paid) unclaimed.Add(*gamePayments->GetGameProducts(), entry.productId, entry.purchaseId);
  co_return unclaimed;
}

// Marks it only when the profile with the goods is on the disk. Otherwise the next start gives them again if they are
// missing.
Task<> LocalPurchaseInventory::MarkGiven(PurchasedProduct purchasedProduct) {
  if (!co_await EnginePlayerPrefsStorage::UntilSaved())
    co_return Logger::WarnCh(IAPLog::LogCh, "A purchase is not marked as given");
  Entries entries = Load();
  for (Entry& entry : entries)
    if (entry.purchaseId == purchasedProduct.UniquePurchaseId) entry.stage = Stage::Given;
  Save(entries);
}

}  // namespace lumaro::payments
