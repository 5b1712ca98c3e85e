#include "game/frontend/events/totaliser/track/TotaliserRewardsListElement.h"

#include "core/geometry/Vec.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Layout.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/rewards/elements/RewardWithButtonElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/Theme.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro {

using RewardsList = TotaliserRewardsListElement;
using CollectionState = logic::TotaliserProgress::CollectionState;

static constexpr float kScrollToEnd = 1;  // seconds

void RewardsList::OnInjected() {
  tiers = {engineFactory.get(), rewardPrefab};
  finalReward->Button()->AddListener({this, [this] { ScrollToTier(tiers.NumVisibleItems() - 1, kScrollToEnd); }});
}

void RewardsList::Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim, int points) {
  totaliserEvent = &event;
  claimClickedCallback = std::move(onClaim);
  const int count = int(event.Template().rewards.size());
  tiers.ResetIndex();
  for (int index = 0; index < count; ++index) {
    TotaliserRewardElement& tier = *tiers.GetNext();
    tier.Setup(event, index, points);
    tier.ClaimButton().ClearListener();
    tier.ClaimButton().AddListener({this, [this, index] { OnRewardButtonClicked(index); }});
  }
  tiers.HideRemaining();
  finalReward->Setup(logic::RewardTemplateWrapper::Create(event.Progress().GetRewardAtIndex(count - 1)));
  shownTier = FindTierToShow(points);
  snapsToTier = true;
}

// What waits to be taken goes before what is being worked for.
int RewardsList::FindTierToShow(int points) const {
  const int next = totaliserEvent->Progress().GetRewardIndexWorkingTowardsAt(points);
  const std::vector<int> waiting = totaliserEvent->Progress().FindIndexes(CollectionState::Collectable);
  return waiting.empty() ? next : std::min(next, waiting.front());
}

void RewardsList::UpdateState(int points, CurrencyTotaliserSource source) {
  for (const Ref<TotaliserRewardElement>& tier : tiers.GetVisibleItems()) tier->UpdateState(points, source);
  const int tier = FindTierToShow(points);
  if (std::exchange(shownTier, tier) != tier) ScrollToTier(tier, Motion::kNumbers.seconds);
}

void RewardsList::OnLateUpdate() {
  if (!snapsToTier || autoScrollTarget->Rect().width <= 0) return;
  snapsToTier = false;
  Layout::RebuildNow(*autoScrollTarget);
  ScrollToTier(shownTier, 0);
}

void RewardsList::ScrollToTier(int index, float seconds) {
  const float row = autoScrollTarget->Rect().width, window = view->Rect().width;
  const float middle = row * (float(index) + 0.5f) / float(std::max(1, tiers.NumVisibleItems()));
  const Vec2 place{-std::clamp(middle - window * autoScrollPercent, 0.0f, std::max(0.0f, row - window)), 0};
  scroll.Kill();
  scroll = AnchoredMoveTo(*autoScrollTarget, place, seconds).Ease(EaseKind::InOutQuad);
}

void RewardsList::OnRewardButtonClicked(int index) {
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  if (progress.GetStateAtIndex(index) == CollectionState::Collectable) claimClickedCallback(index);
  else rewardDetails->Show(progress.GetRewardAtIndex(index));
}

}  // namespace lumaro
