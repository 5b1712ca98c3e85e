#include "Payments.h"

#include <nlohmann/json.hpp>

#include "Secrets.h"
#include "model/attribution.model.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/payment.model.h"
#include "model/payment.platform.h"
#include "model/vantor.commands/session.h"

namespace lumaro::server {

using payment::model::PurchasedProductTO;
using payment::model::ReceiptTO;
using Verdict = paying::ConsumePurchaseResultType;

namespace {

constexpr std::size_t kLongestInstallId = 128;  // bytes

bool IsSkuOf(const payment::config::IAPSkuTemplate* price, const std::string& sku) {
  return price && (sku == price->AppStoreSkuId || sku == price->PlayStoreSkuId);
}

bool IsPaid(const Purchase& purchase) { return !purchase.transactionId.empty(); }

Ptr<PurchasedProductTO> RecordOf(const Purchase& purchase) {
  auto record = New<PurchasedProductTO>();
  record->purchaseId = purchase.id;
  record->productId = purchase.productId;
  return record;
}

Purchase& PaidPurchase(const PurchasedProductTO& product, Player& player) {
  const auto found = std::ranges::find(player.purchases, product.purchaseId, &Purchase::id);
  if (found == player.purchases.end() || !IsPaid(*found) || found->productId != product.productId)
    throw Refusal(Refusal::Forbidden, Concat("Nobody has paid for ", product.productId));
  return *found;
}

bool HasPayload(const ReceiptTO& receipt, const std::string& transactionId) {
  const nlohmann::json expected = {{"transactionId", transactionId}, {"productId", receipt.sku->skuId}};
  return !receipt.transactionId.empty() &&
         nlohmann::json::parse(receipt.jsonPayload, nullptr, /*allow_exceptions=*/false) == expected;
}
bool IsGenuine(const ReceiptTO& receipt) { return HasPayload(receipt, receipt.transactionId); }
// Testers mark a receipt in this way to see what the game does when the server cannot check it yet.
bool AsksForRetry(const ReceiptTO& receipt) { return HasPayload(receipt, "retry:" + receipt.transactionId); }

// Finds the purchase for a receipt. It is the one that the receipt has paid before. Otherwise, because products may
// share a SKU, it is the last one that started before the store sold it, or the oldest one if the store's clock is
// behind.
Purchase* PurchaseFor(const ReceiptTO& receipt, Player& player) {
  Purchase* waiting = nullptr;
  for (Purchase& purchase : player.purchases) {
    if (purchase.transactionId == receipt.transactionId) return &purchase;
    if (IsPaid(purchase) || purchase.sku != receipt.sku->skuId) continue;
    if (!waiting || purchase.startedMs <= receipt.purchaseDateMsecs) waiting = &purchase;
  }
  return waiting;
}

}  // namespace

Payments::Payments(const Players& players) : BatchService(paying::RpcType_info), players(players) {
  using paying::RpcType;
  On(RpcType::StartPurchase, &Payments::Start);
  On(RpcType::ConsumePurchase, &Payments::Consume);
  On(RpcType::GetUnclaimedPurchases, &Payments::Unclaimed);
  On(RpcType::ClaimPurchase, &Payments::Claim);
  On(RpcType::UpdatePurchase, &Payments::Update);
  On(RpcType::RefundPurchase, &Payments::Refund);
}

Ptr<paying::StartPurchaseResp> Payments::Start(const paying::StartPurchaseReq& request, Batch& batch) {
  auto answer = New<paying::StartPurchaseResp>();
  answer->result = std::exchange(nextStart, {}).value_or(paying::StartPurchaseResultType::Ok);
  const payment::model::PurchaseTO& wanted = *request.purchase;
  const auto* product = DefaultRoot().GetDb<config::GameConfig>()->IAPTemplates.ById(wanted.productId);
  if (product && !IsSkuOf(product->iapSku(), wanted.sku->skuId))
    answer->result = paying::StartPurchaseResultType::SkuNotAvailable;
  if (answer->result != paying::StartPurchaseResultType::Ok) return answer;
  batch.player.purchases.push_back({RandomText(8), wanted.productId, wanted.sku->skuId});
  batch.player.purchases.back().startedMs = request.timestampMsecs;
  answer->purchaseProduct = RecordOf(batch.player.purchases.back());
  return answer;
}

bool Payments::HasOtherPlayerUsed(const ReceiptTO& receipt, const Player& player) const {
  return std::ranges::any_of(players.All(), [&](const auto& entry) {
    return entry.first != player.clide &&
           std::ranges::count(entry.second.purchases, receipt.transactionId, &Purchase::transactionId) > 0;
  });
}

// The store returns a purchase on every device of its customer, even if another account is played there now.
bool Payments::IsAwaitedByOtherPlayer(const ReceiptTO& receipt, const Player& player) const {
  const auto isOpen = [&](const Purchase& each) { return !IsPaid(each) && each.sku == receipt.sku->skuId; };
  return std::ranges::any_of(players.All(), [&](const auto& entry) {
    return entry.first != player.clide && std::ranges::any_of(entry.second.purchases, isOpen);
  });
}

// The result Dropped makes the game forget the receipt. After Rejected, the game sends the receipt again at its next
// start.
Ptr<paying::ConsumePurchaseResp> Payments::Consume(const paying::ConsumePurchaseReq& request, Batch& batch) {
  const bool isUsable = IsGenuine(*request.receipt) && !HasOtherPlayerUsed(*request.receipt, batch.player);
  Purchase* purchase = isUsable ? PurchaseFor(*request.receipt, batch.player) : nullptr;
  auto answer = New<paying::ConsumePurchaseResp>();
  auto& verdict = *(answer->consumedPurchaseResult = New<paying::ConsumePurchaseResult>());
  const bool isForOtherPlayer = isUsable && !purchase && IsAwaitedByOtherPlayer(*request.receipt, batch.player);
  if (purchase && !purchase->claimed) verdict.result = std::exchange(nextVerdict, {}).value_or(Verdict::Accepted);
  else if (isForOtherPlayer || AsksForRetry(*request.receipt)) verdict.result = Verdict::Rejected;
  else verdict.result = Verdict::Dropped;
  if (verdict.result != Verdict::Accepted) return answer;
  purchase->transactionId = request.receipt->transactionId;
  if (request.attribution && request.attribution->appsflyerId.size() <= kLongestInstallId)
    purchase->installId = request.attribution->appsflyerId;
  verdict.product = RecordOf(*purchase);
  return answer;
}

Ptr<paying::GetUnclaimedPurchasesResp> Payments::Unclaimed(const paying::GetUnclaimedPurchasesReq&, Batch& batch) {
  auto answer = New<paying::GetUnclaimedPurchasesResp>();
  for (const Purchase& purchase : batch.player.purchases)
    if (IsPaid(purchase) && !purchase.given) answer->Unclaimed.Add(RecordOf(purchase));
  return answer;
}

// The SKU of an offer is checked here and not at the start of the purchase, because only the rules know its price.
void Payments::Give(const Goods& goods, Player& player) {
  Purchase& purchase = PaidPurchase(goods.paid, player);
  const bool isItsPrice = !goods.offerPrice || IsSkuOf(goods.offerPrice, purchase.sku);
  if (purchase.productId != goods.productId || !isItsPrice)
    throw Refusal(Refusal::Forbidden, Concat(purchase.sku, " is not the price of ", goods.productId));
  if (std::exchange(purchase.given, true))
    throw Refusal(Refusal::Forbidden, Concat(goods.productId, " has been given"));
}

// The claim can arrive before the command that gives the goods. If that command is lost, the purchase is still listed
// as unclaimed.
void Payments::Claim(const paying::ClaimPurchaseReq& request, Batch& batch) {
  PaidPurchase(*request.purchaseProduct, batch.player).claimed = true;
}

void Payments::Update(const paying::UpdatePurchaseReq& request, Batch& batch) {
  if (request.state != payment::platform::PurchaseState::Cancelled) return;
  std::erase_if(batch.player.purchases, [&](const Purchase& each) {
    return each.id == request.purchaseProduct->purchaseId && !IsPaid(each);
  });
}

Ptr<paying::RefundPurchaseResp> Payments::Refund(const paying::RefundPurchaseReq& request, Batch& batch) {
  std::erase_if(batch.player.purchases, [&](const Purchase& each) {
    return IsPaid(each) && each.transactionId == request.transactionId && !each.given;
  });
  auto answer = New<paying::RefundPurchaseResp>();
  answer->Result = paying::RefundPurchaseResultType::Accepted;
  return answer;
}

}  // namespace lumaro::server
