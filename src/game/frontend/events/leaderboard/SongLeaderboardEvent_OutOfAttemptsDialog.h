#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class CostElement;
class EventPurchases;
class RewardedAdButton;
class UIButton;
class VideoAdShowHelper;

// Offers another attempt for gems or for an ad. Closes when there is no time left to use it.
class SongLeaderboardEvent_OutOfAttemptsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

 private:
  bool IsOutOfTime() const override;
  Task<> PayWithGems();

  Inject<EventPurchases> purchases;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::VantorTime> vantorTime;
  Ref<CostElement> payWithGemElement;
  Ref<UIButton> payWithGemBtn;
  Ref<RewardedAdButton> watchAdBtn;

 public:
  using Self = SongLeaderboardEvent_OutOfAttemptsDialog;
  using Authored = Fields<EventDialog, &Self::payWithGemElement, &Self::payWithGemBtn, &Self::watchAdBtn>;
};

}  // namespace lumaro
