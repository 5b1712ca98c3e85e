#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class CostElement;
class CurrencyTotalizerElement;
class SeasonsFrontEnd;
class UIButton;

// Asks before a level is bought. It stays open while the player gets the gems that he lacks.
class SkipSeasonLevelConfirmationDialog final : public UIDialog {
 public:
  Task<> Ask();  // enters, and ends when it has closed
  void OnInjected() override;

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
