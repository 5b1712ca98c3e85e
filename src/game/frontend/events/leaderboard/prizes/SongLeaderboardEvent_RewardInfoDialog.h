#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/rewards.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class AppMusicSelector;
class RewardElement;
class RewardElementTexts;
class SwayText;

// One prize of the wheel: what it is, and of which tier. A song is heard until the dialog closes.
class SongLeaderboardEvent_RewardInfoDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BaseRewardTemplate>& prize);
  void Close(Callback<> onComplete = {}) override;

  // 0: can be won once; then the repeatable ones, and behind the last of them whatever is in none
  static int FindRewardTierIndex(const config::TieredGachaRewardsSet& prizes, const config::BaseRewardTemplate& prize);

 private:
  Inject<AppMusicSelector> appMusicSelector;
  Inject<RewardElementTexts> rewardElementTexts;
  Ref<RewardElement> rewardElement;
  Ref<SwayText> detailsTxt;
  std::vector<Ref<SceneObject>> tierGos;
  Ptr<config::BaseRewardTemplate> reward;

 public:
  using Self = SongLeaderboardEvent_RewardInfoDialog;
  using Authored = Fields<EventDialog, &Self::rewardElement, &Self::detailsTxt, &Self::tierGos>;
};

}  // namespace lumaro
