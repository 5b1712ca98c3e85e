#include "game/services/payments/session/PurchaseClaims.h"

#include "data/ProtoInput.h"
#include "game/services/attribution/ExternalAppEventDispatcher.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/service/ServerPurchaseInventory.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/payment.model.h"

namespace lumaro {

using payments::PurchasedProduct;

bool PurchaseClaims::WasGiven(const PurchasedProduct& paid) const {
  for (const payment::model::PurchasedProductTO& recent : profile->recentIAPs)
    if (recent.purchaseId == paid.UniquePurchaseId) return true;
  return givenInThisSession.contains(paid.UniquePurchaseId);
}

void PurchaseClaims::Remember(const PurchasedProduct& paid) {
  givenInThisSession.Add(paid.UniquePurchaseId);
  paymentSystem->MarkGiven(paid);
}

void PurchaseClaims::RememberAndReport(const PurchasedProduct& paid) {
  Remember(paid);
  if (const auto& sku = paid.Product->SkuDetails)
    externalEvents->PurchaseComplete(paid.UniquePurchaseId, sku->PriceCurrencyCode, sku->PriceAmount.ToString());
}

std::optional<logic::CompleteIAPPurchaseEvent> PurchaseClaims::GiveOffer(const PurchasedProduct& paid) {
  if (WasGiven(paid)) return {};
  auto audit = New<vantor::commands::CompleteIAPPurchase_VexorAudit>(profile->Root());
  audit->purchasedProduct = payments::ToRecord(paid);
  // The offer may have changed since the session's start. The offer at the time of the purchase counts.
  const vantor::model::PlayerPurchasingItemTO* begun =
      userPurchasing->GetTrackedPurchase(paid.Product->GameProductId());
  audit->purchaseData = DeepCopy(begun ? *begun->Purchase : *Cast<IAPProduct>(paid.Product)->Data);
  auto completed = client->ExecuteAndCaptureEvent<logic::CompleteIAPPurchaseEvent>(audit);
  if (completed) RememberAndReport(paid);
  return completed;
}

Ref<logic::Transaction> PurchaseClaims::GiveShopItem(
    const PurchasedProduct& paid, const config::ShopItemTemplate& item, logic::RewardSource source) {
  if (WasGiven(paid)) return nullptr;
  auto audit = New<vantor::commands::BuyShopItem_VexorAudit>(profile->Root());
  audit->ToBuy_id = item.id;
  audit->IAPPurchasesProduct = payments::ToRecord(paid);
  audit->RewardSource = source;
  Ref<logic::Transaction> transaction = client->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  if (transaction) RememberAndReport(paid);
  return transaction;
}

bool PurchaseClaims::GiveProduct(const PurchasedProduct& paid) {
  if (WasGiven(paid)) return false;
  auto audit = New<vantor::commands::ClaimIAP_VexorAudit>(profile->Root());
  audit->IAPTemplate_id = paid.Product->GameProductId();
  audit->PurchasesProduct = payments::ToRecord(paid);
  if (!client->ExecuteAndCaptureEvent<logic::ClaimIAPEvent>(audit)) return false;
  Remember(paid);
  return true;
}

}  // namespace lumaro
