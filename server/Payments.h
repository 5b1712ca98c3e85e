#pragma once
#include "BatchService.h"
#include "model/payment.commands.h"
#include "model/payment.config.h"

namespace lumaro::server {

namespace paying = payment::commands;

// The goods that a command gives for real money.
struct Goods {
  const payment::model::PurchasedProductTO& paid;  // the purchase, as the game describes it
  std::string productId;                           // the product that the command gives
  // The price of an offer. Null for a product of the shop's table, whose price was checked when the purchase started.
  const payment::config::IAPSkuTemplate* offerPrice = nullptr;
};

// The payment service. It accepts the receipts of the game's simulated store, and no real ones.
// A purchase has four steps: it is started, paid with a receipt, given by a command of the rules, and claimed. If the
// game ends between two steps, the purchase continues later.
class Payments final : public BatchService {
 public:
  explicit Payments(const Players& players);
  // Called before the rules run a command, because the rules do not check payments. Refuses goods that are not paid, or
  // that were given before.
  static void Give(const Goods& goods, Player& player);

  // These values replace the next result.
  std::optional<paying::StartPurchaseResultType> nextStart;
  std::optional<paying::ConsumePurchaseResultType> nextVerdict;

 private:
  bool HasOtherPlayerUsed(const payment::model::ReceiptTO& receipt, const Player& player) const;
  bool IsAwaitedByOtherPlayer(const payment::model::ReceiptTO& receipt, const Player& player) const;
  Ptr<paying::StartPurchaseResp> Start(const paying::StartPurchaseReq& request, Batch& batch);
  Ptr<paying::ConsumePurchaseResp> Consume(const paying::ConsumePurchaseReq& request, Batch& batch);
  Ptr<paying::GetUnclaimedPurchasesResp> Unclaimed(const paying::GetUnclaimedPurchasesReq& request, Batch& batch);
  void Claim(const paying::ClaimPurchaseReq& request, Batch& batch);
  void Update(const paying::UpdatePurchaseReq& request, Batch& batch);
  Ptr<paying::RefundPurchaseResp> Refund(const paying::RefundPurchaseReq& request, Batch& batch);

  const Players& players;
};

}  // namespace lumaro::server
