#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class EventShopItem;
class LiveOpsTotaliserEvent;
class VantorTime;
}  // namespace logic
class ShopItemElement_TotaliserEventBooster;

// Offers boosts for a totaliser event. Closes after a purchase, or when the boosts are no longer for sale. Each
// instance is used once.
class TotaliserEvent_BoostBundleDialog final : public EventDialog {
 public:
  // `backAvailable`: true if the player has opened the dialog. False if it opened by itself before a song: then the
  // song starts in any case.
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
