#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "logic/milestones/UserStarMilestones.h"

namespace lumaro {

class BadgeElement;

// Beside a shop item whose songs depend on the player's venue: names that venue, with its rank badge.
class ShopItemCurrentVenueElement final : public UIElement, public ISubShopItemElement {
 public:
  void Populate(const Ref<logic::IShopItem>& shopItem) override {}
  void refresh() override;

 private:
  Inject<logic::UserStarMilestones> userStarMilestones;
  Ref<BadgeElement> badgeElement;
  Ref<SwayText> destText;
  std::string descTextLocId = "shopitem-gachabox-totalsongpulls";  // with [rankNum] and [rankName]

 public:
  using Self = ShopItemCurrentVenueElement;
  using Authored = Fields<Component, &Self::badgeElement, &Self::destText, &Self::descTextLocId>;
};

}  // namespace lumaro
