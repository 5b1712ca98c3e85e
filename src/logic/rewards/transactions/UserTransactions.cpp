#include "logic/rewards/transactions/UserTransactions.h"

#include "logic/rewards/transactions/TransactionStepsMapping.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

void UserTransactions::OnInjected() {
  if (!profile->transactions) profile->transactions = New<model::PlayerTransactionsTO>(profile->Root());
  Data = profile->transactions;
}

const std::vector<Ref<Transaction>>& UserTransactions::UnSeenTransactions() {
  if (!unseen) {
    unseen.emplace();
    for (model::TransactionTO& stored : Data->unseenTransactions)
      unseen->push_back(stepsMapping->CreateTransactionFromTO(&stored));
  }
  return *unseen;
}

Transaction* UserTransactions::FindTransactionByUid(int uid) {
  for (auto& transaction : UnSeenTransactions())
    if (transaction->TransactionTo->uid == uid) return transaction.get();
  return nullptr;
}

TransactionStep* UserTransactions::FindStepByUid(int uid) {
  for (auto& transaction : UnSeenTransactions())
    for (auto& step : transaction->RawSteps())
      if (step->Uid() == uid) return step.get();
  return nullptr;
}

std::vector<Transaction*> UserTransactions::GetAllTransactions(const std::vector<RewardSource>& sources) {
  std::vector<Transaction*> found;
  for (const Ref<Transaction>& transaction : UnSeenTransactions())
    if (Contains(sources, transaction->Source())) found.push_back(transaction.get());
  return found;
}

bool UserTransactions::ShouldLeaveTransactionStep(const TransactionStep& step, const std::vector<Type>& stepsToLeave) {
  return Contains(stepsToLeave, step.GetLife().Type());
}

bool UserTransactions::HasUnseenTransactionSteps(const std::vector<Type>& typesToIgnore) {
  return AnyOf(GetAllUnseenSteps(), [&](const TransactionStep* step) {
    return !ShouldLeaveTransactionStep(*step, typesToIgnore);
  });
}

void UserTransactions::AddUnseenTransactions(Ref<Transaction> transaction) {
  UnSeenTransactions();  // loads the stored transactions before the new record is added
  model::TransactionTO& record = *transaction->TransactionTo;
  if (record.uid != 0)
    throw InvalidOperationError(Concat("For some reason this transaction already have a uid!? ", record.uid));
  record.uid = ++Data->lastUid;
  for (auto& step : transaction->RawSteps()) {
    auto* stored = step->BaseStepTO();
    if (!stored) continue;
    if (stored->uid != 0)
      throw InvalidOperationError(
          Concat("For some reason this step already have a uid!? ", stored->Type().name, " -> ", stored->uid));
    stored->uid = ++Data->lastUid;
  }
  // Completed only now, because a parent may have been added after its child.
  for (auto& step : transaction->RawSteps())
    if (auto* stored = step->BaseStepTO(); stored && step->ParentStep) stored->parentUid = step->ParentUid();

  unseen->push_back(transaction);
  Data->unseenTransactions.Add(transaction->TransactionTo);
  while (Data->unseenTransactions.size() > MaxRecords) {
    std::erase_if(
        *unseen, [&](const Ref<Transaction>& old) { return old->TransactionTo.get() == &Data->unseenTransactions[0]; });
    Data->unseenTransactions.RemoveAt(0);
  }
}

void UserTransactions::TransactionHasBeenSeen(Ref<Transaction> transaction) {
  UnSeenTransactions();
  std::erase(*unseen, transaction);
  Data->unseenTransactions.Remove(*transaction->TransactionTo);
}

void UserTransactions::MarkAllTransactionStepsSeen(Transaction& transaction) {
  for (TransactionStep* step : transaction.FindSteps(YesNoAny::No)) step->Cmd_SetSeen(*events);
  TransactionHasBeenSeen(&transaction);
}

void UserTransactions::MarkTransactionStepSeen(TransactionStep& step) {
  step.Cmd_SetSeen(*events);
  if (step.ParentTransaction && step.ParentTransaction->HaveAllStepsBeenSeen())
    TransactionHasBeenSeen(step.ParentTransaction.get());
}

void UserTransactions::Cmd_SanitiseCompleteTransactions() {
  std::vector<Ref<Transaction>> all = UnSeenTransactions();
  for (auto& transaction : all)
    if (transaction->HaveAllStepsBeenSeen()) TransactionHasBeenSeen(transaction);
}

}  // namespace lumaro::logic
