#pragma once
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
struct TotaliserEventRewardClaimedEvent;
}  // namespace logic
class FlowMultiToggle;
class ProgressBar;
class Rooster;
class ScreenManager;
class TotaliserRewardElement;
class TotaliserRewardsListElement;

// Counts the points of a totaliser event. While points fly in, it also updates the next reward and the list of rewards.
class TotaliserEvent_CurrencyTotaliser final : public CurrencyTotalizerElement {
 public:
  // Starts with the points that the player has seen last.
  void Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim);
  void UpdateMilestoneIfRequired();
  void RegisterCurrency();
  void UnregisterCurrency();

  void SetNewValue(int newValue, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode) override;
  void OnInjected() override;

 private:
  Inject<ScreenManager> screenManager;
  Inject<Signal<logic::TotaliserEventRewardClaimedEvent>> claimedListener;
  Ref<TotaliserRewardElement> rewardElement;
  Ref<TotaliserRewardsListElement> listElement;  // can be null
  Ref<ProgressBar> wholeWay;                     // can be null; the progress to the last reward
  Ref<Rooster> rooster;                          // can be null
  Ref<FlowMultiToggle> state;                    // can be null; states: "default", "hasRewards", "reachedEnd"
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_CurrencyTotaliser;
  using Authored = Fields<CurrencyTotalizerElement, &Self::rewardElement, &Self::listElement, &Self::wholeWay,
                          &Self::rooster, &Self::state>;
};

}  // namespace lumaro
