#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"

namespace lumaro {

namespace logic {
class UserLiveOpsEvents;
}
class EventHeaderElement;
class SwayText;

// A totaliser's boosts for sale, in the shop and in the event's own dialog.
class ShopItemElement_TotaliserEventBooster final : public BaseShopItemElement {
 protected:
  void Refresh() override;

 private:
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<EventHeaderElement> header;  // may be missing
  Ref<SwayText> pointMultiplierText;

 public:
  using Self = ShopItemElement_TotaliserEventBooster;
  using Authored = Fields<BaseShopItemElement, &Self::header, &Self::pointMultiplierText>;
};

}  // namespace lumaro
