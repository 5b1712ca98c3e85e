#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"

#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro {

void BaseRewardScreen::OnInjected() {
  UIDialog::OnInjected();
  if (continueButton) CloseAtTap(*this, continueButton);
}

void BaseRewardScreen::SetupForTransactionSteps(TransactionSteps steps, Callback<const TransactionSteps&> whenClosed) {
  transactionSteps = std::move(steps);
  onComplete = std::move(whenClosed);
  ShowSteps();
}

logic::TransactionStep* BaseRewardScreen::SingleStep() const {
  if (transactionSteps.size() == 1) return transactionSteps[0].get();
  Logger::ErrorCh(
      "Rewarding", 0,
      Concat(ShortName(ClassType().key), " should only have a single step - has ", transactionSteps.size()));
  return nullptr;
}

void BaseRewardScreen::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  InformFinished();
}

// The callback may call SetupForTransactionSteps() again, so the members are cleared first.
void BaseRewardScreen::InformFinished() {
  const TransactionSteps shown = std::exchange(transactionSteps, {});
  if (onComplete) std::exchange(onComplete, {})(shown);
}

}  // namespace lumaro
