#pragma once
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassDialog.h"

namespace lumaro::logic {
class PremiumSeasonPassBoosterShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class SwayText;

// The same for those who are still low on the ladder: the pass alone, or with some levels.
class SelectTourPassDialog final : public SeasonPurchasePremiumPassDialog {
 public:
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
