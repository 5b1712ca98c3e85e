#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

// Creates transactions and steps from the records in the profile. To add a kind of step, add its line to the table in
// the .cpp.
class TransactionStepsMapping final : public Object {
 public:
  // Null for a kind that no longer exists.
  Ref<TransactionStep> CreateStepFromTO(model::BaseTransactionStepTO& stored) const;
  Ref<Transaction> CreateTransactionFromTO(Ptr<model::TransactionTO> stored);

  static bool HasStepMapping(const TransactionStep& step);  // false: the next session could not load this step

 private:
  Inject<DiContainer> container;
};

}  // namespace lumaro::logic
