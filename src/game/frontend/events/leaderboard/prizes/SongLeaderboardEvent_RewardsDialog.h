#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/events/EventDialog.h"
#include "model/config/rewards.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class EngineFactory;
class RewardDetails;
class RewardWithButtonElement;
class SwayText;

// The prizes of one tier of the wheel, and the chance to draw one of them.
class SongLeaderboardEvent_RewardsSection final : public Component {
 public:
  // Tier 0 has the prizes that can be won only once.
  void Setup(const logic::LiveOpsLeaderboardEvent& game, const config::TieredGachaRewardTier& tier, int tierIndex,
             int percent);

 private:
  Inject<EngineFactory> engineFactory;
  Inject<RewardDetails> rewardDetails;
  Ref<SwayText> subTitleTxt;
  Ref<RewardWithButtonElement> slotPrefab;  // with a group that dims what has been won

 public:
  using Self = SongLeaderboardEvent_RewardsSection;
  using Authored = Fields<Component, &Self::subTitleTxt, &Self::slotPrefab>;
};

// All that is on the wheel, tier by tier.
class SongLeaderboardEvent_RewardsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

 private:
  Ref<SongLeaderboardEvent_RewardsSection> sectionPrefab;
  Ref<SwayText> uniquesCollectedTxt;

 public:
  using Self = SongLeaderboardEvent_RewardsDialog;
  using Authored = Fields<EventDialog, &Self::sectionPrefab, &Self::uniquesCollectedTxt>;
};

}  // namespace lumaro
