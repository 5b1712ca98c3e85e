#pragma once
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro {

// Shows transaction steps on the reward screen T. The steps are marked as seen before the screen opens. So they are not
// shown again if the game ends in the meantime.
template <class T>
class GenericSingleTransactionStepRewarder final : public Object, public ITransactionStepRewarder {
 public:
  void AddSteps(const TransactionSteps& steps) override {
    transactionSteps.insert(transactionSteps.end(), steps.begin(), steps.end());
  }
  void AddStep(Ref<logic::TransactionStep> step) override { transactionSteps.push_back(std::move(step)); }
  void ShowReward(Callback<ITransactionStepRewarder*> whenShown) override {
    onComplete = std::move(whenShown);
    runner->StartCoroutine(Show());
  }

 private:
  Task<> Show() {
    rewardHelper->SendTransactionStepsSeenAudit(transactionSteps);
    const bool deservesScreen = transactionSteps.size() != 1 || transactionSteps[0]->CanShowReward();
    Ref<T> screen;
    if (deservesScreen) screen = co_await screenManager->GetScreen<T>();
    if (!screen) co_return Finish();
    screen->SetupForTransactionSteps(transactionSteps, {this, [this](const TransactionSteps&) { Finish(); }});
    screen->Enter();
  }
  void Finish() {
    if (onComplete) std::exchange(onComplete, {})(this);
  }

  Inject<ScreenManager> screenManager;
  Inject<ICoroutineRunner> runner;
  Inject<TransactionStepRewarderHelper> rewardHelper;
  TransactionSteps transactionSteps;
  Callback<ITransactionStepRewarder*> onComplete;
};

// Shows steps of these types on the reward screen TScreen.
template <class TScreen, class... TSteps>
void AddRewardScreen(TransactionStepRewarderHelper& rewarderHelper) {
  const auto create = [](EngineFactory& factory) -> Ref<ITransactionStepRewarder> {
    return factory.Instantiate<GenericSingleTransactionStepRewarder<TScreen>>();
  };
  (rewarderHelper.RegisterSingleRewarder(TypeOf<TSteps>(), create), ...);
}

}  // namespace lumaro
