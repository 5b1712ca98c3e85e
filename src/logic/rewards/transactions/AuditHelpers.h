#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/shop.h"

namespace lumaro::logic {

// The changes of balances by a command, for the events that report them.
struct BalanceChange {
  int Before = 0, After = 0, Change = 0;
};
using BalanceChanges = OrderedMap<const config::CurrencyDefinition*, BalanceChange>;

struct AuditHelpers {
  static BalanceChanges GetBalanceChanges(const Transaction* transaction);  // empty without a transaction
  struct BalanceChangesSinceResult {
    logic::BalanceChanges BalanceChanges;
    Ref<CurrencyTransactionStep> LastSeenStep;
  };
  // Returns the changes since the last call. Pass the previous result each time.
  static BalanceChangesSinceResult GetBalanceChangesSince(
      const Transaction& transaction, CurrencyTransactionStep* lastSeenStep);
};

// The source of a grant.
struct RewardSourceData {
  RewardSource rewardSource = RewardSource::Unknown;
  Ptr<config::ShopItemTemplate> shopItemTemplate;
  std::string shopItemTitle, shopItemSubtitle;
  static RewardSourceData CreateFromRewardSystemSource(const Transaction& transaction);
};

}  // namespace lumaro::logic
