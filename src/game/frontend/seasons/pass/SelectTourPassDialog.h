#pragma once
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassDialog.h"

namespace lumaro::logic {
class PremiumSeasonPassBoosterShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class SwayText;

// The season pass dialog for players at low levels. It offers the pass alone, or the pass together with some levels.
class SelectTourPassDialog final : public SeasonPurchasePremiumPassDialog {
 public:
  std::string AnalayticsTrackingName() const override { return "SeasonPurchasePremiumPassLateStartDialog"; }
  void OnInjected() override;

 protected:
  void ShowOffers() override;

 private:
  Inject<logic::PremiumSeasonPassBoosterShopSystem> boosterShop;
  Ref<BaseShopItemElement> tourPassBoosterShopItemElement;
  Ref<SwayText> tourPassBoosterAmountText, seasonLevelRequirementDescText;

 public:
  using Self = SelectTourPassDialog;
  using Authored = Fields<SeasonPurchasePremiumPassDialog, &Self::tourPassBoosterShopItemElement,
                          &Self::tourPassBoosterAmountText, &Self::seasonLevelRequirementDescText>;
};

}  // namespace lumaro
