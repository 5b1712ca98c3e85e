#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class EngineFactory;
class FlowMultiToggle;
class ProgressBar;
class RewardDetails;
class RewardDetailsPopup;
class RewardWithButtonElement;
class SwayText;

// All rewards of a totaliser side by side, on a track that fills with the points. The counter travels along it, and the
// view follows. A tap takes a reward, or says what it is. Milestones are rewards that are worth a look ahead: a button
// leads to the next one. States: "hasNextScrollMilestone".
class TotaliserRewardsListElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim, int points);
  void UpdateState(int points, CurrencyTotaliserSource source);
  void UpdateMilestoneIfRequired();  // the player may have scrolled

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void CreateTiers();
  void OnRewardButtonClicked(int index);
  void OnFinalRewardClicked();
  void OnNextMileStoneClicked();
  int FindNextMilestone() const;  // the first that is beyond the view; -1: none
  int FindTierToShow(int points) const;
  float CentreOf(int index) const;  // in the row; below 0: where the track begins
  void ShowCounter(int points);
  void ScrollToTier(int index, float viewShare, float seconds);

  Inject<EngineFactory> engineFactory;
  Inject<RewardDetails> rewardDetails;
  Ref<TotaliserRewardElement> rewardPrefab, mileStoneRewardPrefab;
  Ref<RewardWithButtonElement> finalReward;  // leads to the end of the row
  Ref<RewardWithButtonElement> nextMilestoneReward;
  Ref<FlowMultiToggle> state;
  Ref<ProgressBar> lvlZeroProgressImg;     // the way to the first reward
  Ref<RectTransform> countTrackingHolder;  // the counter that travels
  Ref<SwayText> countTxt;
  Ref<RewardDetailsPopup> rewardDetailsPopup;
  Ref<RectTransform> view, autoScrollTarget;
  float autoScrollPercent = 0.32f;  // where in the view the tier of the moment stands
  std::vector<Ref<TotaliserRewardElement>> tiers;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Callback<int> claimClickedCallback;
  int shownPoints = 0, shownTier = 0;
  int drawnMilestone = -1;
  bool snapsToTier = false;  // once it has been laid out
  Tween scroll;

 public:
  using Self = TotaliserRewardsListElement;
  using Authored =
      Fields<Component, &Self::rewardPrefab, &Self::mileStoneRewardPrefab, &Self::finalReward,
             &Self::nextMilestoneReward, &Self::state, &Self::lvlZeroProgressImg, &Self::countTrackingHolder,
             &Self::countTxt, &Self::rewardDetailsPopup, &Self::view, &Self::autoScrollTarget,
             &Self::autoScrollPercent>;
};

}  // namespace lumaro
