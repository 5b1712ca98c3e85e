#pragma once
#include "BatchService.h"
#include "model/payment.commands.h"
#include "model/payment.config.h"

namespace lumaro::server {

namespace paying = payment::commands;

// What a command wants to give for money.
struct Goods {
  const payment::model::PurchasedProductTO& paid;  // as the game says
  std::string productId;                           // what the command gives
  const payment::config::IAPSkuTemplate* price;    // what that costs; none: it is not for sale
};

// The payment service. It knows the receipts of the game's fake store, and of no real one.
// A purchase is started, paid by a receipt, given by a command of the rules, and claimed; it survives an end at any
// step.
class Payments final : public BatchService {
 public:
  Payments();
  // For the rules, which take the game's word for it. Refuses goods for which the player has not paid their price, and
  // those that have been given.
  static void Give(const Goods& goods, Player& player);

  // In place of the next outcome.
  std::optional<paying::StartPurchaseResultType> NextStart;
  std::optional<paying::ConsumePurchaseResultType> NextVerdict;

 private:
  Ptr<paying::StartPurchaseResp> Start(const paying::StartPurchaseReq& request, Batch& batch);
  Ptr<paying::ConsumePurchaseResp> Consume(const paying::ConsumePurchaseReq& request, Batch& batch);
  Ptr<paying::GetUnclaimedPurchasesResp> Unclaimed(const paying::GetUnclaimedPurchasesReq& request, Batch& batch);
  void Claim(const paying::ClaimPurchaseReq& request, Batch& batch);
  void Update(const paying::UpdatePurchaseReq& request, Batch& batch);
  Ptr<paying::RefundPurchaseResp> Refund(const paying::RefundPurchaseReq& request, Batch& batch);
};

}  // namespace lumaro::server
