#pragma once
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongsDialog.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class CostElement;
class LiveOpsTotaliserEventsFrontEnd;
class RewardedAdButton;
class SongInfoElement;
class UIButton;

// Offers to swap one song for another, for gems or for an ad. Each instance is used once.
class TotaliserEvent_SwapSongDialog final : public TotaliserEvent_SongsDialog {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& beatmap, Callback<> onSwapped);

  void OnInjected() override;

 private:
  Task<> SwapForGems();
  void OnSuccess();

  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Ref<SongInfoElement> song;
  Ref<CostElement> gemCost;
  Ref<UIButton> gemBtn;
  Ref<RewardedAdButton> adBtn;
  Ptr<config::BeatmapTemplate> beatmapTemplate;
  Callback<> onSuccess;

 public:
  using Self = TotaliserEvent_SwapSongDialog;
  using Authored = Fields<TotaliserEvent_SongsDialog, &Self::song, &Self::gemCost, &Self::gemBtn, &Self::adBtn>;
};

}  // namespace lumaro
