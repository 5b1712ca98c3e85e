#pragma once
#include <deque>

#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro {

class EngineFactory;

// Shows transaction steps on a screen, and calls back once at the end.
class ITransactionStepRewarder {
 public:
  virtual ~ITransactionStepRewarder() = default;
  virtual void AddSteps(const TransactionSteps& steps) = 0;
  virtual void AddStep(Ref<logic::TransactionStep> step) = 0;
  virtual void ShowReward(Callback<ITransactionStepRewarder*> onComplete) = 0;
};

// Marks transaction steps as seen, and shows steps that have no presentation of their own. These are shown one after
// another, each on the screen for its type.
class TransactionStepRewarderHelper final : public Object {
 public:
  TransactionStepRewarderHelper();

  // ---- Marking steps as seen. Null and empty lists are allowed.
  void SendTransactionStepsSeenAudit(const TransactionSteps& steps);
  template <class TStep> void SendTransactionStepsSeenAudit(const std::vector<TStep>& steps) {
    SendTransactionStepsSeenAudit(TransactionSteps(steps.begin(), steps.end()));
  }
  void SendTransactionStepSeenAudit(const logic::TransactionStep* step);
  void SendAllTransactionStepsSeenAudit(const logic::Transaction* transaction);

  // ---- Showing steps. All waiting callbacks are called when no more steps are left to show.
  // Shows the step even if it has been seen.
  void ShowUnseenRewardsForTransactionSteps(const Ref<logic::TransactionStep>& step, Callback<> onComplete);
  void ShowUnseenRewardsForTransactionSteps(
      const TransactionSteps& steps, const std::vector<Type>& stepTypesToIgnore, Callback<> onComplete);
  bool HasRewarder(const logic::TransactionStep& step) const;
  // AddRewardScreen() calls this for each type of step. A later one replaces an earlier one.
  using CreateRewarder = Ref<ITransactionStepRewarder> (*)(EngineFactory&);
  void RegisterSingleRewarder(Type step, CreateRewarder create);

  // ---- Currencies
  std::vector<config::CurrencyDefinition*> GetAllCurrenciesChanged(const logic::Transaction& transaction) const;
  CurrencySteps GetPositiveCurrencySteps() const;  // unseen steps from the shop, and from ads that give gems
  CurrencySteps GetNegativeCurrencySteps() const;  // the same, also with an amount of 0

 private:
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
  std::deque<Ref<ITransactionStepRewarder>> transactionsToShow;  // the first one is being shown
  std::vector<Callback<>> onCompleteActions;
};

}  // namespace lumaro
