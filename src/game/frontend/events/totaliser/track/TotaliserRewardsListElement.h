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

// Shows all rewards of a totaliser event in a row, on a track that fills with the points. A counter moves along the
// track, and the view follows it. A tap on a reward claims it or explains it. Milestones are special rewards: a button
// scrolls to the next one. States: "hasNextScrollMilestone".
class TotaliserRewardsListElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim, int points);
  void UpdateState(int points, CurrencyTotaliserSource source);
  void UpdateMilestoneIfRequired();  // the next milestone changes when the player scrolls

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void CreateTiers();
  void OnRewardButtonClicked(int index);
  void OnFinalRewardClicked();
  void OnNextMileStoneClicked();
  int FindNextMilestone() const;      // the first milestone to the right of the view; -1: there is none
  bool IsCounting(int points) const;  // whether more points have yet to fly in
  float PlaceToShow(int points) const;
  float CentreOf(int index) const;       // x position in the row; for an index below 0, the start of the track
  float CounterPlace(int points) const;  // x position in the row
  void ShowCounter(int points, float seconds);
  // `place`: x position in the row
  void ScrollTo(float place, float viewShare, float seconds, EaseKind ease = EaseKind::InOutQuad);

  Inject<EngineFactory> engineFactory;
  Inject<RewardDetails> rewardDetails;
  Ref<TotaliserRewardElement> rewardPrefab, mileStoneRewardPrefab;
  Ref<RewardWithButtonElement> finalReward;  // scrolls to the end of the row
  Ref<RewardWithButtonElement> nextMilestoneReward;
  Ref<FlowMultiToggle> state;
  Ref<ProgressBar> lvlZeroProgressImg;     // the progress to the first reward
  Ref<RectTransform> countTrackingHolder;  // the counter that moves along the track
  Ref<SwayText> countTxt;
  Ref<RewardDetailsPopup> rewardDetailsPopup;
  Ref<RectTransform> view, autoScrollTarget;
  // Where in the view the counter or the current reward is shown: 0 is the left edge, 1 the right edge.
  float autoScrollPercent = 0.32f;
  std::vector<Ref<TotaliserRewardElement>> tiers;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Callback<int> claimClickedCallback;
  int shownPoints = 0;
  float shownPlace = 0;
  int drawnMilestone = -1;
  bool snapsToPlace = false;  // true: jump to the place to show when the row has been laid out
  Tween scroll, counterMove;

 public:
  using Self = TotaliserRewardsListElement;
  using Authored =
      Fields<Component, &Self::rewardPrefab, &Self::mileStoneRewardPrefab, &Self::finalReward,
             &Self::nextMilestoneReward, &Self::state, &Self::lvlZeroProgressImg, &Self::countTrackingHolder,
             &Self::countTxt, &Self::rewardDetailsPopup, &Self::view, &Self::autoScrollTarget,
             &Self::autoScrollPercent>;
};

}  // namespace lumaro
