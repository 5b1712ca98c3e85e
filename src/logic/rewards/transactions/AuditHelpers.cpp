#include "logic/rewards/transactions/AuditHelpers.h"

#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

static BalanceChanges Sum(const std::vector<CurrencyTransactionStep*>& steps) {
  BalanceChanges changes;
  for (const CurrencyTransactionStep* step : steps) {
    bool isFirst = !changes.contains(step->Currency());
    BalanceChange& change = changes[step->Currency()];
    if (isFirst) change.Before = step->AmountBefore();
    change.After = step->AmountAfter();
    change.Change += step->AmountGained();
  }
  return changes;
}

BalanceChanges AuditHelpers::GetBalanceChanges(const Transaction* transaction) {
  return transaction ? Sum(transaction->FindStepsForType<CurrencyTransactionStep>()) : BalanceChanges();
}

AuditHelpers::BalanceChangesSinceResult AuditHelpers::GetBalanceChangesSince(
    const Transaction& transaction, CurrencyTransactionStep* lastSeenStep) {
  auto steps = transaction.FindStepsForType<CurrencyTransactionStep>(YesNoAny::No);
  auto seen = std::find(steps.begin(), steps.end(), lastSeenStep);
  if (lastSeenStep && seen != steps.end()) steps.erase(steps.begin(), seen + 1);
  return {Sum(steps), steps.empty() ? lastSeenStep : steps.back()};
}

RewardSourceData RewardSourceData::CreateFromRewardSystemSource(const Transaction& transaction) {
  RewardSourceData data;
  data.rewardSource = transaction.Source();
  if (const auto* item = transaction.ShopItemTrackingData()) {
    data.shopItemTemplate = item->shopItem();
    data.shopItemTitle = item->shopItemTitle;
    data.shopItemSubtitle = item->shopItemSubtitle;
  }
  return data;
}

}  // namespace lumaro::logic
