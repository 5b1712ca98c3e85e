#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro {

class BadgeElement;

// For shop items whose songs depend on the player's venue: shows the venue's name and badge.
class ShopItemCurrentVenueElement final : public UIElement, public ISubShopItemElement {
 public:
  void Populate(const Ref<logic::IShopItem>& shopItem) override {}
  void refresh() override;

 private:
  Inject<logic::UserStarMilestones> userStarMilestones;
  Ref<BadgeElement> badgeElement;
  Ref<SwayText> destText;
  std::string descTextLocId = "shopitem-gachabox-totalsongpulls";  // the text contains [rankNum] and [rankName]

 public:
  using Self = ShopItemCurrentVenueElement;
  using Authored = Fields<Component, &Self::badgeElement, &Self::destText, &Self::descTextLocId>;
};

}  // namespace lumaro
