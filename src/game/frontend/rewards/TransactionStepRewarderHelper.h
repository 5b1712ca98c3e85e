#pragma once
#include <deque>

#include "game/frontend/rewards/TransactionSteps.h"
#include "model/config.fwd.h"

namespace lumaro {

class EngineFactory;

// Shows steps on a screen, and calls back once when that is over.
class ITransactionStepRewarder {
 public:
  virtual ~ITransactionStepRewarder() = default;
  virtual void AddSteps(const TransactionSteps& steps) = 0;
  virtual void AddStep(Ref<logic::TransactionStep> step) = 0;
  virtual void ShowReward(Callback<ITransactionStepRewarder*> onComplete) = 0;
};

// Tells the rules what the player has seen of what they gave, and shows steps that have no flow of their own, one after
// the other, each on the screen for its kind. One for the session.
class TransactionStepRewarderHelper final : public Object {
 public:
  TransactionStepRewarderHelper();

  // ---- Seen. None of them does anything for nothing.
  void SendTransactionStepsSeenAudit(const TransactionSteps& steps);
  template <class TStep> void SendTransactionStepsSeenAudit(const std::vector<TStep>& steps) {
    SendTransactionStepsSeenAudit(TransactionSteps(steps.begin(), steps.end()));
  }
  void SendTransactionStepSeenAudit(const logic::TransactionStep* step);
  void SendAllTransactionStepsSeenAudit(const logic::Transaction* transaction);

  // ---- Showing. Everybody who waits is called when nothing is left to show.
  // even a seen one
  void ShowUnseenRewardsForTransactionSteps(const Ref<logic::TransactionStep>& step, Callback<> onComplete);
  void ShowUnseenRewardsForTransactionSteps(
      const TransactionSteps& steps, const std::vector<Type>& stepTypesToIgnore, Callback<> onComplete);
  bool HasRewarder(const logic::TransactionStep& step) const;

  // ---- Money
  std::vector<config::CurrencyDefinition*> GetAllCurrenciesChanged(const logic::Transaction& transaction) const;
  CurrencySteps GetPositiveCurrencySteps() const;  // unseen, of the shop and of ads for gems
  CurrencySteps GetNegativeCurrencySteps() const;  // the same, and those that changed nothing

 private:
  using CreateRewarder = Ref<ITransactionStepRewarder> (*)(EngineFactory&);
  template <class TScreen, class... TSteps> void RegisterSingleRewarder();
  Ref<ITransactionStepRewarder> CreateSingleTransactionStepRewarder(const logic::TransactionStep& step);
  void AddTransactionToShow(const Ref<logic::TransactionStep>& step);
  void ShowNextTransaction();
  void TriggerOnComplete();
  CurrencySteps UnseenBoughtCurrencySteps(bool gained) const;

  Inject<EngineFactory> engineFactory;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserTransactions> userTransactions;
  std::vector<std::pair<Type, CreateRewarder>> singleRewardersForTransactionStep;
  std::deque<Ref<ITransactionStepRewarder>> transactionsToShow;  // the first is on the screen
  std::vector<Callback<>> onCompleteActions;
};

}  // namespace lumaro
