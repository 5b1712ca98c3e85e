#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "model/assets.fwd.h"

namespace lumaro {

class SwayText;

// The season's pass, alone or with a booster's levels: what its paid track gives, and its songs.
class ShopItemElement_SeasonPremiumPass : public BaseShopItemElement {
 protected:
  void Refresh() override;
  assets::EngineAsset* DetailsDialog() const override;

 private:
  void ShowHighlights(int seasonNumber, int songCount);

  Ref<SwayText> highlights;  // a line for each
  int mostRewardsShown = 3;

 public:
  using Self = ShopItemElement_SeasonPremiumPass;
  using Authored = Fields<BaseShopItemElement, &Self::highlights, &Self::mostRewardsShown>;
};

}  // namespace lumaro
