#pragma once
#include <deque>

#include "core/time/DateTime.h"
#include "logic/Systems.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro {

struct HistoricalTransaction {
  Ref<logic::Transaction> Transaction;
  DateTime Timestamp;  // local time
};

// Stores the rewards that the player got in this session, so that a developer can see where a reward came from.
class TransactionInspectorDataCollector final : public Object {
 public:
  static constexpr std::size_t kMostKept = 1000;  // when there are more, the oldest is removed

  static inline Static<Weak<TransactionInspectorDataCollector>> Instance;  // null when there is no session

  const std::deque<HistoricalTransaction>& HistoricalTransactions() const { return historicalTransactions; }
  // True while the player has not yet seen the whole transaction.
  bool IsHistoricalTransactionStillActive(const HistoricalTransaction& historicalTransaction) const;

  void OnInjected() override;

 private:
  void OnTransactionCreated(const Ref<logic::Transaction>& transaction);

  Inject<Signal<Ref<logic::Transaction>>> onTransactionCreatedSignal;
  Inject<logic::UserTransactions> userTransactions;
  std::deque<HistoricalTransaction> historicalTransactions;  // oldest first
};

}  // namespace lumaro
