#pragma once
#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"
#include "model/vantor.model.h"

namespace lumaro {

class CostElement;

// Shows an amount of a currency, and a button to confirm it. Unlike CurrencyRewardScreen, it needs no transaction and
// has no flying animation.
class CurrencyAmountRewardScreen final : public BaseRewardScreen {
 public:
  void Initialise(const Ptr<vantor::model::CurrencyAmountTO>& reward, Callback<> whenConfirmed);
  void OnInjected() override;

 private:
  void ShowSteps() override {}
  void ButtonPressed();
  void AnimateCurrency(Callback<> then);

  Ref<UIButton> confirmationButton;
  Ref<CostElement> costElement;

  Callback<> onConfirmed;

 public:
  using Self = CurrencyAmountRewardScreen;
  using Authored = Fields<BaseRewardScreen, &Self::confirmationButton, &Self::costElement>;
};

}  // namespace lumaro
