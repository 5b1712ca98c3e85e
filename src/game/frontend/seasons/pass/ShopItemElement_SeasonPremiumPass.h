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
class Season_PremiumPassElement;

// The season pass, alone or together with some levels (a "booster"). Shows its rewards and songs. If boosters are for
// sale and the template has a get button, that button replaces the price. It opens SelectTourPassDialog. The songs of
// its banner can be heard only while the item has the audio focus.
class ShopItemElement_SeasonPremiumPass : public BaseShopItemElement {
 public:
  bool TestRequiresAudioFocus() const override;
  void HandleAudioFocusStart() override;
  void HandleAudioFocusEnd() override;
  void OnInjected() override;

 protected:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;
  void OnDetailsDialog(bool isShown) override;

 private:
  Task<> OnGetButtonPressed();
  SeasonElement* Banner() const;  // null until it has loaded
  void PassAudioFocusToBanner();

  Inject<ScreenManager> screenManager;
  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;
  Ref<SeasonRewardHilightElement> highlights;  // the hidden template for one line
  std::vector<Ref<SeasonElement>> seasonPassElements;
  Ref<Season_PremiumPassElement> seasonPremiumPassElement;  // the banner; can be null
  Ref<UIButton> getButton;
  int mostRewardsShown = 3;
  bool hasAudioFocus = false;

 public:
  using Self = ShopItemElement_SeasonPremiumPass;
  using Authored = Fields<BaseShopItemElement, &Self::highlights, &Self::seasonPassElements,
                          &Self::seasonPremiumPassElement, &Self::getButton, &Self::mostRewardsShown>;
};

}  // namespace lumaro
