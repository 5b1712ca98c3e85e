#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class CostElement;
class FlowMultiToggle;
class SongInfoElement;
class SwayText;
class UIButton;

// Offers a song of the current segment, and shows the discount. States: "freeForFtue", "hasDiscount".
class SongLeaderboardEvent_BuySongDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BeatmapTemplate>& song, Callback<> onBuy);

 private:
  bool IsOutOfTime() const override;
  void DrawCost(const logic::LiveOpsLeaderboardEvent& game,
                const liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet& beatmapSet);

  Ref<SongInfoElement> songElement;
  Ref<CostElement> buyCost, fullPriceBuySongCost;
  Ref<SwayText> buyOffPercentTxt;
  Ref<UIButton> buySongBtn;
  Ref<FlowMultiToggle> state;
  Ptr<config::BeatmapTemplate> beatmap;

 public:
  using Self = SongLeaderboardEvent_BuySongDialog;
  using Authored = Fields<EventDialog, &Self::songElement, &Self::buyCost, &Self::fullPriceBuySongCost,
                          &Self::buyOffPercentTxt, &Self::buySongBtn, &Self::state>;
};

}  // namespace lumaro
