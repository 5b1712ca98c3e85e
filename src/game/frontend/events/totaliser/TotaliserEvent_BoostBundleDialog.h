#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class EventShopItem;
class LiveOpsTotaliserEvent;
class VantorTime;
}  // namespace logic
class ShopItemElement_TotaliserEventBooster;

// Offers a totaliser's boosts. One for each time: it closes with a purchase, or when they are no longer for sale.
class TotaliserEvent_BoostBundleDialog final : public EventDialog {
 public:
  // With `backAvailable` the player has opened it. Else it came by itself before a song, which follows in any case.
  void Setup(logic::LiveOpsTotaliserEvent& event, const Ref<logic::EventShopItem>& item, bool backAvailable);

 protected:
  bool IsOutOfTime() const override;

 private:
  Inject<logic::VantorTime> time;
  Ref<ShopItemElement_TotaliserEventBooster> shopItemElement;
  Ref<FlowMultiToggle> state;  // "backAvailable"

 public:
  using Authored =
      Fields<EventDialog, &TotaliserEvent_BoostBundleDialog::shopItemElement, &TotaliserEvent_BoostBundleDialog::state>;
};

}  // namespace lumaro
