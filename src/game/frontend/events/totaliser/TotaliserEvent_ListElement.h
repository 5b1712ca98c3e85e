#pragma once
#include "game/frontend/events/EventElement.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
struct TotaliserEventRewardClaimedEvent;
}  // namespace logic
class EventsScreenController;
class FlowMultiToggle;
class LiveOpsEventsFrontEnd;
class LiveOpsTotaliserEventsFrontEnd;
class RewardDetails;
class RewardWithButtonElement;
class TotaliserRewardElement;
class UIButton;

// The card of a totaliser event in the events tab. It shows the next reward and the last one.
class TotaliserEvent_ListElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay(Ref<SeasonGainElement> seasonGain) override;
  void OnInjected() override;

 private:
  logic::LiveOpsTotaliserEvent& Totaliser() const;
  Ptr<config::BaseRewardTemplate> FinalReward() const;

  Inject<EventsScreenController> eventsScreenController;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<RewardDetails> rewardDetails;
  Inject<Signal<logic::TotaliserEventRewardClaimedEvent>> claimedListener;
  Ref<TotaliserRewardElement> nextReward;
  Ref<RewardWithButtonElement> finalReward;
  Ref<UIButton> dialogBtn;
  Ref<FlowMultiToggle> state;  // "totaliserInProgress"

 public:
  using Self = TotaliserEvent_ListElement;
  using Authored = Fields<EventElement, &Self::nextReward, &Self::finalReward, &Self::dialogBtn, &Self::state>;
};

}  // namespace lumaro
