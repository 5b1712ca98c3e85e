#pragma once
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
struct TotaliserEventRewardClaimedEvent;
}  // namespace logic
class FlowMultiToggle;
class Rooster;
class ScreenManager;
class TotaliserRewardElement;
class TotaliserRewardsListElement;

// The counter of a totaliser's points. While they fly in, the next reward and the whole row move with it.
class TotaliserEvent_CurrencyTotaliser final : public CurrencyTotalizerElement {
 public:
  // with the points that the player has been shown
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
  Ref<TotaliserRewardsListElement> listElement;  // may be missing
  Ref<Rooster> rooster;                          // so may this
  Ref<FlowMultiToggle> state;                    // and this: "default", "hasRewards", "reachedEnd"
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_CurrencyTotaliser;
  using Authored =
      Fields<CurrencyTotalizerElement, &Self::rewardElement, &Self::listElement, &Self::rooster, &Self::state>;
};

}  // namespace lumaro
