#include "game/devtools/qa/session/TransactionInspectorDataCollector.h"

#include "core/time/Clock.h"
#include "core/time/LocalOffset.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

void TransactionInspectorDataCollector::OnInjected() {
  *Instance = this;
  onTransactionCreatedSignal->Add(this, &TransactionInspectorDataCollector::OnTransactionCreated);
}

void TransactionInspectorDataCollector::OnTransactionCreated(const Ref<logic::Transaction>& transaction) {
  const DateTime now = SystemClock::Read();
  historicalTransactions.push_back({transaction, now + LocalOffsetAt(now)});
  if (historicalTransactions.size() > kMostKept) historicalTransactions.pop_front();
}

bool TransactionInspectorDataCollector::IsHistoricalTransactionStillActive(
    const HistoricalTransaction& historicalTransaction) const {
  const Ref<logic::Transaction>& transaction = historicalTransaction.Transaction;
  return transaction && transaction->TransactionTo &&
         userTransactions->FindTransactionByUid(transaction->TransactionTo->uid) != nullptr;
}

}  // namespace lumaro
