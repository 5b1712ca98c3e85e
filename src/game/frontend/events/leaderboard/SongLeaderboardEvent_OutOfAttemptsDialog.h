#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class CostElement;
class EventPurchases;
class LiveOpsLeaderboardEventsFrontEnd;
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
  Inject<LiveOpsLeaderboardEventsFrontEnd> frontEnd;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Ref<CostElement> payWithGemElement;
  Ref<UIButton> payWithGemBtn;
  Ref<RewardedAdButton> watchAdBtn;

 public:
  using Self = SongLeaderboardEvent_OutOfAttemptsDialog;
  using Authored = Fields<EventDialog, &Self::payWithGemElement, &Self::payWithGemBtn, &Self::watchAdBtn>;
};

}  // namespace lumaro
