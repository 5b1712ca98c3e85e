#pragma once
#include "game/frontend/rewards/TransactionSteps.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// A dialog that shows steps until the player goes on. Whoever set it up is called once, when it has closed.
class BaseRewardScreen : public UIDialog {
 public:
  void SetupForTransactionSteps(TransactionSteps steps, Callback<const TransactionSteps&> whenClosed);
  void OnInjected() override;

 protected:
  virtual void ShowSteps() = 0;
  void OnTransitionOutComplete() override;
  void InformFinished();
  logic::TransactionStep* SingleStep() const;  // none, and an error, for any other number

  TransactionSteps transactionSteps;

 private:
  Ref<UIButton> continueButton;
  Callback<const TransactionSteps&> onComplete;

 public:
  using Authored = Fields<UIDialog, &BaseRewardScreen::continueButton>;
};

}  // namespace lumaro
