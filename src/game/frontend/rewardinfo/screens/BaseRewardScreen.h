#pragma once
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Base class of dialogs that show transaction steps. The caller is called back once, when the dialog has closed.
class BaseRewardScreen : public UIDialog {
 public:
  void SetupForTransactionSteps(TransactionSteps steps, Callback<const TransactionSteps&> whenClosed);
  void OnInjected() override;

 protected:
  virtual void ShowSteps() = 0;
  void OnTransitionOutComplete() override;
  void InformFinished();
  logic::TransactionStep* SingleStep() const;  // logs an error and returns null if there is not exactly one step

  TransactionSteps transactionSteps;

 private:
  Ref<UIButton> continueButton;
  Callback<const TransactionSteps&> onComplete;

 public:
  using Authored = Fields<UIDialog, &BaseRewardScreen::continueButton>;
};

}  // namespace lumaro
