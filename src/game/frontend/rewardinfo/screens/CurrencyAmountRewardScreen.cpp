#include "game/frontend/rewardinfo/screens/CurrencyAmountRewardScreen.h"

#include "game/ui/currency/CostElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void CurrencyAmountRewardScreen::OnInjected() {
  BaseRewardScreen::OnInjected();
  ActAtTap(*this, confirmationButton, {this, &CurrencyAmountRewardScreen::ButtonPressed});
}

void CurrencyAmountRewardScreen::Initialise(
    const Ptr<vantor::model::CurrencyAmountTO>& reward, Callback<> whenConfirmed) {
  onConfirmed = std::move(whenConfirmed);
  costElement->Initialise(reward);
}

void CurrencyAmountRewardScreen::ButtonPressed() {
  AnimateCurrency({this, [this] {
                     Close();
                     if (onConfirmed) std::exchange(onConfirmed, {})();
                   }});
}

void CurrencyAmountRewardScreen::AnimateCurrency(Callback<> then) {
  screenManager->RequestScreen<CurrencyHUD>({this, [then](CurrencyHUD*) { then(); }});
}

}  // namespace lumaro
