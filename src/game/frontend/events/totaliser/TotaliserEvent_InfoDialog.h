#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class SongSelectionCurator;
class UserBeatmaps;
class UserLiveOpsEvents;
}  // namespace logic
class SongArtworkElement;

// Explains a totaliser event, on a background of covers of songs that count for it. If Setup() has not been called, it
// shows the running event.
class TotaliserEvent_InfoDialog final : public EventDialog {
 public:
  // `opensFast`: the player asked for it in another dialog, and need not wait for the long animation.
  void Setup(logic::LiveOpsTotaliserEvent& event, bool opensFast);
  void OnStarted() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<logic::SongSelectionCurator> songSelectionCurator;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  std::vector<Ref<SongArtworkElement>> songArtworks;
  Ref<UIButton> dropRateInfoButton;
  Ref<FlowMotion> animateInFastChain;  // can be null
  bool playFastAnim = false;

 public:
  using Authored =
      Fields<EventDialog, &TotaliserEvent_InfoDialog::songArtworks, &TotaliserEvent_InfoDialog::dropRateInfoButton,
             &TotaliserEvent_InfoDialog::animateInFastChain>;
};

}  // namespace lumaro
