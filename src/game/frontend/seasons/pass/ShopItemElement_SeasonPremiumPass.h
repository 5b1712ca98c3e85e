#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {
class SeasonPassContents;
}  // namespace lumaro::logic

namespace lumaro {

class ScreenManager;
class SeasonElement;
class SeasonRewardHilightElement;

// The season pass, alone or together with some levels (a "booster"). Shows its rewards and songs. If boosters are for
// sale and the template has a get button, that button replaces the price. It opens SelectTourPassDialog.
class ShopItemElement_SeasonPremiumPass : public BaseShopItemElement {
 public:
  void OnInjected() override;

 protected:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;
  void OnDetailsDialog(bool isShown) override;

 private:
  Task<> OnGetButtonPressed();

  Inject<ScreenManager> screenManager;
  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonRewardHilightElement> highlights;  // the hidden template for one line
  std::vector<Ref<SeasonElement>> seasonPassElements;
  Ref<UIButton> getButton;
  int mostRewardsShown = 3;

 public:
  using Self = ShopItemElement_SeasonPremiumPass;
  using Authored = Fields<BaseShopItemElement, &Self::highlights, &Self::seasonPassElements, &Self::getButton,
                          &Self::mostRewardsShown>;
};

}  // namespace lumaro
