#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class EventShopItem;
class LiveOpsTotaliserEvent;
}  // namespace logic
class ShopItemElement_TotaliserEventBooster;
class SwayText;

// Offers boosts for a totaliser event. Closes after a purchase. If the offer ends before, the dialog says so and stays
// open. Each instance is used once.
class TotaliserEvent_BoostBundleDialog final : public EventDialog {
 public:
  // `backAvailable`: true if the player has opened the dialog. False if it opened by itself before a song: then the
  // song starts in any case.
  void Setup(logic::LiveOpsTotaliserEvent& event, const Ref<logic::EventShopItem>& item, bool backAvailable);
  void OnUpdate() override;

 private:
  void ShowOtherRewards();

  Ref<ShopItemElement_TotaliserEventBooster> shopItemElement;
  Ref<SwayText> numberOfGemsText, minsOfUnlimitedPlayText;  // hidden if the offer contains no gems or no pass
  Ref<FlowMultiToggle> state;  // "backAvailable", and "bundleAvailable", "bundleUnavailable" or "bundleEventEnding"
  Ref<logic::EventShopItem> boostShopItem;

 public:
  using Self = TotaliserEvent_BoostBundleDialog;
  using Authored = Fields<EventDialog, &Self::shopItemElement, &Self::numberOfGemsText, &Self::minsOfUnlimitedPlayText,
                          &Self::state>;
};

}  // namespace lumaro
