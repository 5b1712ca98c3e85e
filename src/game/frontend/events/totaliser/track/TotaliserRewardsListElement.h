#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/lists/LocalPrefabPool.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class EngineFactory;
class RewardDetails;
class RewardWithButtonElement;

// All rewards of a totaliser side by side. It scrolls along with the points. A tap takes a reward, or says what it is.
class TotaliserRewardsListElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim, int points);
  void UpdateState(int points, CurrencyTotaliserSource source);

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void OnRewardButtonClicked(int index);
  int FindTierToShow(int points) const;
  void ScrollToTier(int index, float seconds);

  Inject<EngineFactory> engineFactory;
  Inject<RewardDetails> rewardDetails;
  Ref<TotaliserRewardElement> rewardPrefab;
  Ref<RewardWithButtonElement> finalReward;  // leads to the end of the row
  Ref<RectTransform> view, autoScrollTarget;
  float autoScrollPercent = 0.32f;  // where in the view the tier of the moment stands
  LocalPrefabPool<TotaliserRewardElement> tiers;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  Callback<int> claimClickedCallback;
  int shownTier = 0;
  bool snapsToTier = false;  // once it has been laid out
  Tween scroll;

 public:
  using Self = TotaliserRewardsListElement;
  using Authored = Fields<Component, &Self::rewardPrefab, &Self::finalReward, &Self::view, &Self::autoScrollTarget,
                          &Self::autoScrollPercent>;
};

}  // namespace lumaro
