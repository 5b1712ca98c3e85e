#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class AppMusicSelector;
class RewardElement;
class RewardElementTexts;
class SwayText;

// Explains one prize of the wheel, and names its tier. If the prize is a song, its music plays until the dialog closes.
class SongLeaderboardEvent_RewardInfoDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BaseRewardTemplate>& prize);
  void Close(Callback<> onComplete = {}) override;

  // Tier 0 contains the prizes that can be won only once. The repeatable tiers follow. A prize in no tier gets the
  // number after the last one.
  static int FindRewardTierIndex(const config::TieredGachaRewardsSet& prizes, const config::BaseRewardTemplate& prize);

 private:
  bool IsOutOfTime() const override { return false; }  // the last tickets can be used after the event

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
