#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class CostElement;
class EventPurchases;
class Face;
class SongInfoElement;
class UIButton;

// Sells a song of the segment, and says how much less than usual it costs.
class SongLeaderboardEvent_BuySongDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BeatmapTemplate>& song);

 private:
  bool IsOutOfTime() const override;
  Task<> Buy();

  Inject<EventPurchases> purchases;
  Ref<SongInfoElement> songElement;
  Ref<CostElement> buyCost;
  Ref<Face> buyOffPercentTxt;
  Ref<UIButton> buySongBtn;
  Ptr<config::BeatmapTemplate> beatmap;
  int price = 0;

 public:
  using Self = SongLeaderboardEvent_BuySongDialog;
  using Authored = Fields<EventDialog, &Self::songElement, &Self::buyCost, &Self::buyOffPercentTxt, &Self::buySongBtn>;
};

}  // namespace lumaro
