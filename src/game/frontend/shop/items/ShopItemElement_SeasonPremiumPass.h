#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class ScreenManager;
class SeasonElement;
class SeasonRewardHilightElement;

// The season's pass, alone or with a booster's levels: what its paid track gives, and its songs.
// While boosters are on sale, a template with a get button shows that in place of the price. It opens the choice.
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
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonRewardHilightElement> highlights;  // the hidden template of a line
  std::vector<Ref<SeasonElement>> seasonPassElements;
  Ref<UIButton> getButton;
  int mostRewardsShown = 3;

 public:
  using Self = ShopItemElement_SeasonPremiumPass;
  using Authored = Fields<BaseShopItemElement, &Self::highlights, &Self::seasonPassElements, &Self::getButton,
                          &Self::mostRewardsShown>;
};

}  // namespace lumaro
