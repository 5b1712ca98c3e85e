#pragma once
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassDialog.h"

namespace lumaro::logic {
class PremiumSeasonPassBoosterShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class SwayText;

// The pass dialog for a player who is still at a low level: the pass alone, or the pass with some levels.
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
