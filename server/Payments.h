#pragma once
#include "BatchService.h"
#include "model/payment.commands.h"

namespace lumaro::server {

namespace paying = payment::commands;

// The payment service. It knows the receipts of the game's fake store, and of no real one.
// A purchase is started, paid by a receipt, given by a command of the rules, and claimed; it survives an end at any
// step.
class Payments final : public BatchService {
 public:
  Payments();
  // For the rules, which take the game's word for it: refuses goods that were not paid for, or have been given.
  static void Give(const payment::model::PurchasedProductTO& product, Player& player);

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
