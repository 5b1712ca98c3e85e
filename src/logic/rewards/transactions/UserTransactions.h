#pragma once
#include <ranges>
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

class TransactionStepsMapping;

// The transactions that the player has not been shown yet. They are stored in the profile, so they remain after a
// restart.
class UserTransactions final : public Object {
 public:
  static constexpr std::size_t MaxRecords = 100;  // beyond this limit, the oldest ones are removed

  void OnInjected() override;

  const std::vector<Ref<Transaction>>& UnSeenTransactions();  // the oldest first
  bool HasUnseenTransactions() { return !UnSeenTransactions().empty(); }
  Transaction* FindTransactionByUid(int uid);
  TransactionStep* FindStepByUid(int uid);
  template <class T> std::vector<T*> GetSteps(std::optional<RewardSource> source = {}, YesNoAny isSeen = YesNoAny::Any);
  template <class T> std::vector<T*> GetUnseenSteps(std::optional<RewardSource> source = {}) {
    return GetSteps<T>(source, YesNoAny::No);
  }
  template <class T> std::vector<T*> GetUnseenSteps(RewardSource source, const std::vector<Type>& typesToIgnore);
  template <class T, std::ranges::range TSources> std::vector<T*> GetSteps(const TSources& sources);
  std::vector<Transaction*> GetAllTransactions(const std::vector<RewardSource>& sources);
  std::vector<Transaction*> GetAllTransactions(RewardSource source) { return GetAllTransactions(std::vector{source}); }
  std::vector<TransactionStep*> GetAllSteps(std::optional<RewardSource> source = {}) {
    return GetSteps<TransactionStep>(source);
  }
  std::vector<TransactionStep*> GetAllUnseenSteps() { return GetUnseenSteps<TransactionStep>(); }

  // Returns steps whose parent is of another kind, such as the songs from boxes.
  template <class T, class TParent, std::ranges::range TSources> std::vector<T*> GetStepsWithDirectParent(
      const TSources& sources);
  template <class T, class TParent> std::vector<T*> GetStepsWithDirectParent(
      std::optional<RewardSource> source = {}, YesNoAny isSeen = YesNoAny::Any);
  template <class T, class TParent> std::vector<T*> GetStepsWithAnyParent(std::optional<RewardSource> source = {});
  bool HasUnseenTransactionSteps(const std::vector<Type>& typesToIgnore);
  // Whether the list contains the step's exact class. A base class does not count.
  static bool ShouldLeaveTransactionStep(const TransactionStep& step, const std::vector<Type>& stepsToLeave);

  void AddUnseenTransactions(Ref<Transaction> transaction);  // sets the ids of the transaction and its steps
  void MarkAllTransactionStepsSeen(Transaction& transaction);
  void MarkTransactionStepSeen(TransactionStep& step);
  void TransactionHasBeenSeen(Ref<Transaction> transaction);  // removes it, even if some steps were not seen
  void Cmd_SanitiseCompleteTransactions();                    // removes those without an unseen step

 private:
  Inject<model::MyProfileTO> profile;
  Inject<TransactionStepsMapping> stepsMapping;
  Inject<IVexorEventDispatcher> events;

  Ptr<model::PlayerTransactionsTO> Data;
  std::optional<std::vector<Ref<Transaction>>> unseen;  // loaded from the profile at the first use
};

template <class T>
std::vector<T*> UserTransactions::GetSteps(std::optional<RewardSource> source, YesNoAny isSeen) {
  std::vector<T*> found;
  for (auto& transaction : UnSeenTransactions()) {
    if (source && transaction->Source() != *source) continue;
    for (T* step : transaction->template FindStepsForType<T>(isSeen)) found.push_back(step);
  }
  return found;
}

template <class TParent>
bool StepHasParentOfType(const TransactionStep& step) {
  for (const TransactionStep* parent = step.ParentStep.get(); parent; parent = parent->ParentStep.get())
    if (dynamic_cast<const TParent*>(parent)) return true;
  return false;
}

template <class T, class TParent>
std::vector<T*> UserTransactions::GetStepsWithDirectParent(std::optional<RewardSource> source, YesNoAny isSeen) {
  std::vector<T*> found = GetSteps<T>(source, isSeen);
  std::erase_if(found, [](T* step) { return !dynamic_cast<TParent*>(step->ParentStep.get()); });
  return found;
}

template <class T, class TParent>
std::vector<T*> UserTransactions::GetStepsWithAnyParent(std::optional<RewardSource> source) {
  std::vector<T*> found = GetSteps<T>(source);
  std::erase_if(found, [](T* step) { return !StepHasParentOfType<TParent>(*step); });
  return found;
}

template <class T> std::vector<T*> UserTransactions::GetUnseenSteps(
    RewardSource source, const std::vector<Type>& typesToIgnore) {
  std::vector<T*> found = GetUnseenSteps<T>(source);
  std::erase_if(found, [&](T* step) { return ShouldLeaveTransactionStep(*step, typesToIgnore); });
  return found;
}

template <class T, std::ranges::range TSources> std::vector<T*> UserTransactions::GetSteps(const TSources& sources) {
  std::vector<T*> found;
  for (Transaction* transaction : GetAllTransactions(std::vector<RewardSource>(std::begin(sources), std::end(sources))))
    for (T* step : transaction->FindStepsForType<T>()) found.push_back(step);
  return found;
}

template <class T, class TParent, std::ranges::range TSources> std::vector<T*>
UserTransactions::GetStepsWithDirectParent(const TSources& sources) {
  std::vector<T*> found = GetSteps<T>(sources);
  std::erase_if(found, [](T* step) { return !dynamic_cast<TParent*>(step->ParentStep.get()); });
  return found;
}

}  // namespace lumaro::logic
