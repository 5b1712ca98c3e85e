#pragma once
#include "logic/transactions/TransactionStep.h"
#include "model/config/shop.h"

namespace lumaro::logic {

// What a command did to the balances, for those who hear of it.
struct BalanceChange {
  int Before = 0, After = 0, Change = 0;
};
using BalanceChanges = OrderedMap<const config::CurrencyDefinition*, BalanceChange>;

struct AuditHelpers {
  static BalanceChanges GetBalanceChanges(const Transaction* transaction);  // empty without one
  struct BalanceChangesSinceResult {
    logic::BalanceChanges BalanceChanges;
    Ref<CurrencyTransactionStep> LastSeenStep;
  };
  // What is new since the last time. It is given back what it returned then.
  static BalanceChangesSinceResult GetBalanceChangesSince(
      const Transaction& transaction, CurrencyTransactionStep* lastSeenStep);
};

// Where a grant came from.
struct RewardSourceData {
  RewardSource rewardSource = RewardSource::Unknown;
  Ptr<config::ShopItemTemplate> shopItemTemplate;
  std::string shopItemTitle, shopItemSubtitle;
  static RewardSourceData CreateFromRewardSystemSource(const Transaction& transaction);
};

}  // namespace lumaro::logic
