#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class CostElement;
class CurrencyTotalizerElement;
class SeasonsFrontEnd;
class UIButton;

// Asks the player to confirm the purchase of a level. It stays open while the player buys missing gems.
class SkipSeasonLevelConfirmationDialog final : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Task<> Confirm();

  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<logic::UserSeasons> userSeasons;

  Ref<UIButton> confirmButton, closeButton;
  Ref<CostElement> cost;
  Ref<CurrencyTotalizerElement> currencyTotalizer;

 public:
  using Self = SkipSeasonLevelConfirmationDialog;
  using Authored = Fields<UIDialog, &Self::confirmButton, &Self::closeButton, &Self::cost, &Self::currencyTotalizer>;
};

}  // namespace lumaro
