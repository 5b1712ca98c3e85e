#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

// A kind of step, and the type of its record in the profile.
struct TransactionStepKind {
  const TypeInfo* stored;
  Ref<TransactionStep> (*create)();
};
// All kinds. rules/TransactionSteps.cpp lists them, and the container hands them down.
class TransactionStepKinds final : public Object {
 public:
  std::span<const TransactionStepKind> All;
};

// Creates transactions and steps from the records in the profile.
class TransactionStepsMapping final : public Object {
 public:
  // Null for a kind that no longer exists.
  Ref<TransactionStep> CreateStepFromTO(model::BaseTransactionStepTO& stored) const;
  Ref<Transaction> CreateTransactionFromTO(Ptr<model::TransactionTO> stored);

  bool HasStepMapping(const TransactionStep& step) const;  // false: the next session could not load this step

 private:
  Inject<DiContainer> container;
  Inject<TransactionStepKinds> kinds;
};

}  // namespace lumaro::logic
