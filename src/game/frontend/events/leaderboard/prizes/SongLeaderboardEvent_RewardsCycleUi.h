#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class FlowMotion;
class RewardElement;

// Shows prizes one after another, with a fade between them. Starts with a random one.
class SongLeaderboardEvent_RewardsCycleUi final : public Component {
 public:
  using Reward = config::BaseRewardTemplate;
  void Setup(std::vector<Ptr<Reward>> rewards, Func<bool, Reward&> isClaimed);

  void OnEnabled() override;

 private:
  Task<> ShowOneAfterAnother();
  void ShowNext();

  Ref<RewardElement> rewardElement;
  Ref<FlowMotion> fadeInOutAni;
  Ref<SceneObject> claimedGO;
  std::vector<Ptr<Reward>> rewardTemplates;
  Func<bool, Reward&> claimedPredicate;
  std::size_t index = 0;

 public:
  using Self = SongLeaderboardEvent_RewardsCycleUi;
  using Authored = Fields<Component, &Self::rewardElement, &Self::fadeInOutAni, &Self::claimedGO>;
};

}  // namespace lumaro
