#include "game/frontend/events/totaliser/track/TotaliserRewardsListElement.h"

#include "core/math/Vec.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Layout.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/rewardinfo/elements/RewardDetailsPopup.h"
#include "game/frontend/rewardinfo/elements/RewardWithButtonElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Theme.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro {

using RewardsList = TotaliserRewardsListElement;
using CollectionState = logic::TotaliserProgress::CollectionState;

// Units from the left edge, so that the counter stays inside the margin.
static constexpr float kFirstCounterPlace = 130;
static constexpr float kScrollAhead = 1, kUntilNextPoints = 0.1f;  // seconds
static constexpr float kFinalInView = 0.8f, kMilestoneInView = 0.85f;

void RewardsList::OnInjected() {
  for (const Ref<TotaliserRewardElement>& prefab : {rewardPrefab, mileStoneRewardPrefab})
    prefab->Owner()->SetActive(false);
  finalReward->Button()->AddListener({this, &RewardsList::OnFinalRewardClicked});
  nextMilestoneReward->Button()->AddListener({this, &RewardsList::OnNextMileStoneClicked});
}

void RewardsList::Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim, int points) {
  claimClickedCallback = std::move(onClaim);
  if (std::exchange(totaliserEvent, &event).get() != &event) CreateTiers();
  for (int index = 0; index < std::ssize(tiers); ++index) tiers[index]->Setup(event, index, points);
  const auto last = event.Progress().FindRewardToGive(int(tiers.size()) - 1);
  finalReward->Setup(logic::RewardTemplateWrapper::Create(last.get()));
  shownPoints = points;
  snapsToPlace = true;
}

void RewardsList::CreateTiers() {
  for (const Ref<TotaliserRewardElement>& tier : std::exchange(tiers, {})) Destroy(tier->Owner());
  drawnMilestone = -1;
  const Ref<Transform> row = rewardPrefab->Placement()->Parent();
  for (const config::TotaliserReward& reward : totaliserEvent->Template().rewards) {
    const int index = int(tiers.size());
    TotaliserRewardElement* tier =
        engineFactory->InstantiateFromPrefab(reward.isMilestone ? mileStoneRewardPrefab : rewardPrefab, row);
    tier->Owner()->SetActive(true);
    tier->ClaimButton().AddListener({this, [this, index] { OnRewardButtonClicked(index); }});
    tiers.push_back(tier);
  }
  countTrackingHolder->SetAsLastSibling();  // draws the counter above the rewards
}

void RewardsList::UpdateState(int points, CurrencyTotaliserSource source) {
  for (const Ref<TotaliserRewardElement>& tier : tiers) tier->UpdateState(points, source);
  shownPoints = points;
  if (snapsToPlace) return;
  // The counter and the row move together, so that the counter stands still on the screen.
  ShowCounter(points, kUntilNextPoints);
  const float place = PlaceToShow(points);
  if (std::exchange(shownPlace, place) == place) return;
  if (IsCounting(points)) ScrollTo(place, autoScrollPercent, kUntilNextPoints, EaseKind::Linear);
  else ScrollTo(place, autoScrollPercent, Motion::kNumbers.seconds);
}

void RewardsList::OnLateUpdate() {
  if (!snapsToPlace || autoScrollTarget->Rect().width <= 0) return;
  snapsToPlace = false;
  Layout::RebuildNow(*autoScrollTarget);
  ShowCounter(shownPoints, 0);
  shownPlace = PlaceToShow(shownPoints);
  ScrollTo(shownPlace, autoScrollPercent, 0);
}

// ---- The row of rewards

float RewardsList::CentreOf(int index) const {
  if (index < 0 || tiers.empty()) return 0;
  const auto* place = As<RectTransform>(tiers[std::size_t(index)]->Placement());
  return place->AnchoredPosition().x + place->Rect().width * (0.5f - place->Pivot().x);
}

bool RewardsList::IsCounting(int points) const { return points < totaliserEvent->Progress().TotalPointsCollected(); }

// Returns the place of the counter until all points have flown in. Then returns the first reward that can be claimed,
// or else the next one that the player will reach.
float RewardsList::PlaceToShow(int points) const {
  if (IsCounting(points)) return CounterPlace(points);
  const int next = totaliserEvent->Progress().GetRewardIndexWorkingTowardsAt(points);
  const std::vector<int> waiting = totaliserEvent->Progress().FindIndexes(CollectionState::Collectable);
  return CentreOf(waiting.empty() ? next : std::min(next, waiting.front()));
}

float RewardsList::CounterPlace(int points) const {
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  const int next = progress.GetRewardIndexWorkingTowardsAt(points);
  if (next < 0) return countTrackingHolder->AnchoredPosition().x;
  const config::TotaliserReward* before = progress.GetTotaliserAtIndex(next - 1);
  const int start = before ? before->countRequired : 0;
  const int required = progress.GetTotaliserAtIndex(next)->countRequired;
  const float share = required > start ? std::clamp(float(points - start) / float(required - start), 0.0f, 1.0f) : 1;
  const float from = CentreOf(next - 1), to = CentreOf(next);
  return std::max(from + (to - from) * share, kFirstCounterPlace);
}

void RewardsList::ShowCounter(int points, float seconds) {
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  const int next = progress.GetRewardIndexWorkingTowardsAt(points);
  if (next < 0) return;
  const int required = progress.GetTotaliserAtIndex(next)->countRequired;
  counterMove.Kill();
  const Vec2 place{CounterPlace(points), countTrackingHolder->AnchoredPosition().y};
  counterMove = AnchoredMoveTo(*countTrackingHolder, place, seconds).Ease(EaseKind::Linear);
  const std::string reached = Lang::Number(points).ToString();
  countTxt->SetLocalisedText(Concat("<b>", reached, "</b>/", Lang::Number(required).ToString()));

  const int first = progress.GetTotaliserAtIndex(0)->countRequired;
  lvlZeroProgressImg->SetValue(first > 0 ? std::clamp(float(points) / float(first), 0.0f, 1.0f) : 1);
}

void RewardsList::ScrollTo(float place, float viewShare, float seconds, EaseKind ease) {
  const float row = autoScrollTarget->Rect().width, window = view->Rect().width;
  const Vec2 rowPlace{-std::clamp(place - window * viewShare, 0.0f, std::max(0.0f, row - window)), 0};
  scroll.Kill();
  scroll = AnchoredMoveTo(*autoScrollTarget, rowPlace, seconds).Ease(ease);
}

// ---- Milestones

int RewardsList::FindNextMilestone() const {
  const float rightEdge = view->Rect().width - autoScrollTarget->AnchoredPosition().x;
  const auto& rewards = totaliserEvent->Template().rewards;
  for (int index = 0; index < std::ssize(tiers); ++index)
    if (rewards[std::size_t(index)].isMilestone && CentreOf(index) > rightEdge) return index;
  return -1;
}

void RewardsList::UpdateMilestoneIfRequired() {
  if (snapsToPlace || !totaliserEvent) return;
  const int next = FindNextMilestone();
  state->SetStateActive("hasNextScrollMilestone", next >= 0);
  if (next < 0 || std::exchange(drawnMilestone, next) == next) return;
  const auto reward = totaliserEvent->Progress().FindRewardToGive(next);
  nextMilestoneReward->Setup(logic::RewardTemplateWrapper::Create(reward.get()));
}

void RewardsList::OnNextMileStoneClicked() {
  if (const int next = FindNextMilestone(); next >= 0) ScrollTo(CentreOf(next), kMilestoneInView, kScrollAhead);
}

void RewardsList::OnFinalRewardClicked() {
  const int last = int(tiers.size()) - 1;
  if (!rewardDetails->TryShowPreview(totaliserEvent->Progress().FindRewardToGive(last).get()))
    ScrollTo(CentreOf(last), kFinalInView, kScrollAhead);
}

void RewardsList::OnRewardButtonClicked(int index) {
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  if (progress.GetStateAtIndex(index) == CollectionState::Collectable && !progress.MustWait(index))
    return claimClickedCallback(index);
  const Ptr<config::BaseRewardTemplate> reward = progress.FindRewardToGive(index);
  if (!reward || rewardDetails->TryShowPreview(reward.get())) return;
  auto& anchor = *As<RectTransform>(tiers[std::size_t(index)]->Placement());
  if (progress.CanGetReward(*reward)) rewardDetailsPopup->Setup(*reward, anchor);
  else rewardDetailsPopup->SetupForNotClaimable(*reward, anchor);
}

}  // namespace lumaro
