#pragma once
#include "game/frontend/events/EventElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
struct TotaliserEventRewardClaimedEvent;
}  // namespace logic
class FlowMultiToggle;
class LiveOpsEventsFrontEnd;
class LiveOpsTotaliserEventsFrontEnd;
class RewardElement;
class TotaliserRewardElement;
class UIButton;

// A totaliser's card in the events tab: the reward that comes next, and the last one.
class TotaliserEvent_ListElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay() override;
  void OnInjected() override;

 private:
  logic::LiveOpsTotaliserEvent& Totaliser() const;

  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<Signal<logic::TotaliserEventRewardClaimedEvent>> claimedListener;
  Ref<TotaliserRewardElement> nextReward;
  Ref<RewardElement> finalReward;
  Ref<UIButton> dialogBtn;
  Ref<FlowMultiToggle> state;  // "totaliserInProgress"

 public:
  using Self = TotaliserEvent_ListElement;
  using Authored = Fields<EventElement, &Self::nextReward, &Self::finalReward, &Self::dialogBtn, &Self::state>;
};

}  // namespace lumaro
