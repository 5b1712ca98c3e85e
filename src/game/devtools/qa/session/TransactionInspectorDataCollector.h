#pragma once
#include <deque>

#include "core/time/DateTime.h"
#include "logic/Systems.h"
#include "logic/transactions/Transaction.h"

namespace lumaro {

struct HistoricalTransaction {
  Ref<logic::Transaction> Transaction;
  DateTime Timestamp;  // local time
};

// Remembers what the player was granted in this session, for a developer who asks where something came from.
class TransactionInspectorDataCollector final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr std::size_t kMostKept = 1000;  // then the oldest are forgotten

  static inline Static<Weak<TransactionInspectorDataCollector>> Instance;  // none once its session has ended

  const std::deque<HistoricalTransaction>& HistoricalTransactions() const { return historicalTransactions; }
  // The player has not seen all of it yet.
  bool IsHistoricalTransactionStillActive(const HistoricalTransaction& historicalTransaction) const;

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnTransactionCreated(const Ref<logic::Transaction>& transaction);

  Inject<Signal<Ref<logic::Transaction>>> onTransactionCreatedSignal;
  Inject<logic::UserTransactions> userTransactions;
  std::deque<HistoricalTransaction> historicalTransactions;  // oldest first
};

}  // namespace lumaro
