#pragma once
#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"

namespace lumaro {

class CurrencyCollector;
class CurrencyElement;
class SwayText;

// Shows an amount of a currency that the player has received. It flies into the currency bar before the dialog closes.
class CurrencyRewardScreen final : public BaseRewardScreen {
  void ShowSteps() override;
  Task<> TransitionOut() override;

  Inject<CurrencyCollector> currencyCollector;
  Ref<CurrencyElement> currencyImage;
  Ref<SwayText> dialogTitle, amountLabel;
  Ref<logic::CurrencyTransactionStep> currencyTransactionStep;

 public:
  using Authored = Fields<BaseRewardScreen, &CurrencyRewardScreen::currencyImage, &CurrencyRewardScreen::dialogTitle,
                          &CurrencyRewardScreen::amountLabel>;
};

}  // namespace lumaro
