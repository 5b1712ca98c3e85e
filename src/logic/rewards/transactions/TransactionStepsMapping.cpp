#include "logic/rewards/transactions/TransactionStepsMapping.h"

#include "logic/utilities/Queries.h"

namespace lumaro::logic {

Ref<TransactionStep> TransactionStepsMapping::CreateStepFromTO(model::BaseTransactionStepTO& stored) const {
  for (auto& kind : kinds->All) {
    if (kind.stored != &stored.Type()) continue;
    Ref<TransactionStep> step = kind.create();
    step->SetFromTransactionStepTo(stored);
    return step;
  }
  return {};
}

Ref<Transaction> TransactionStepsMapping::CreateTransactionFromTO(Ptr<model::TransactionTO> stored) {
  Ref<Transaction> transaction = container->Create<Transaction>();
  transaction->PopulateFromTransactionTO(stored);
  List<model::BaseTransactionStepTO> records = std::exchange(stored->steps, {});
  std::unordered_map<int, Ref<TransactionStep>> stepsByUid;
  for (model::BaseTransactionStepTO& record : records) {
    Ref<TransactionStep> step = CreateStepFromTO(record);
    if (!step) continue;
    transaction->AddStep(step);
    if (!stepsByUid.emplace(record.uid, step).second)
      throw InvalidOperationError(Concat("Two transaction steps have the UID:", record.uid));
  }
  for (auto& step : transaction->RawSteps()) {
    int parentUid = step->BaseStepTO()->parentUid;
    if (parentUid == 0) continue;
    auto parent = stepsByUid.find(parentUid);
    if (parent == stepsByUid.end())
      throw InvalidOperationError(
          Concat("Transaction Step references parent UID:", parentUid, " that does not exist in mapping"));
    step->ParentStep = parent->second.get();
  }
  return transaction;
}

bool TransactionStepsMapping::HasStepMapping(const TransactionStep& step) const {
  return AnyOf(kinds->All, [&](auto& kind) { return kind.create()->GetLife().Type() == step.GetLife().Type(); });
}

}  // namespace lumaro::logic
