#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsCycleUi.h"

#include "engine/app/Random.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

using CycleUi = SongLeaderboardEvent_RewardsCycleUi;

void CycleUi::Setup(std::vector<Ptr<Reward>> rewards, Func<bool, Reward&> isClaimed) {
  rewardTemplates = std::move(rewards);
  claimedPredicate = std::move(isClaimed);
  Owner()->SetActive(!rewardTemplates.empty());
  if (rewardTemplates.empty()) return;
  index = std::size_t(Random::Range(0, int(rewardTemplates.size())));
  OnEnabled();
}

void CycleUi::OnEnabled() {
  if (!rewardTemplates.empty()) StartCoroutine(ShowOneAfterAnother());
}

Task<> CycleUi::ShowOneAfterAnother() {
  const std::size_t first = index;  // if another run starts, `index` changes, and this one ends
  for (std::size_t shown = first; shown == index; ++shown) {
    ShowNext();
    co_await fadeInOutAni->PlayCoroutine();
  }
}

void CycleUi::ShowNext() {
  Reward& reward = *rewardTemplates[index++ % rewardTemplates.size()];
  rewardElement->Setup(&reward);
  claimedGO->SetActive(claimedPredicate(reward));
}

}  // namespace lumaro
