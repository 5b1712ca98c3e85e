#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

// A kind of step, and the type of its record in the profile.
struct TransactionStepKind {
  const TypeInfo* stored;
  Ref<TransactionStep> (*create)();
};
std::span<const TransactionStepKind> TransactionStepKinds();  // rules/TransactionSteps.cpp lists them

// Creates transactions and steps from the records in the profile.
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
