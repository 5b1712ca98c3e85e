#include "game/frontend/events/totaliser/TotaliserEvent_ListElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "model/config/beatmaps.h"

namespace lumaro {

using ListElement = TotaliserEvent_ListElement;

logic::LiveOpsTotaliserEvent& ListElement::Totaliser() const {
  return *Cast<logic::LiveOpsTotaliserEvent>(BaseEvent());
}

void ListElement::OnInjected() {
  dialogBtn->AddListener(
      {this, [this] { totaliserEventsFrontEnd->ShowMainDialog(Totaliser(), MainMenuState::Events); }});
  AutoSignalDetach::Add(
      *claimedListener, {this, [this](const logic::TotaliserEventRewardClaimedEvent&) { SetupForAnimateIn(); }}, *this);
}

void ListElement::SetupForAnimateIn() {
  const logic::TotaliserProgress& progress = Totaliser().Progress();
  const int claimable = progress.FindNumClaimableRewards();
  nextReward->ShowNextAt(Totaliser(), progress.TotalPointsCollected());
  finalReward->Setup(progress.GetRewardAtIndex(int(Totaliser().Template().rewards.size()) - 1));
  dialogBtn->EnableAlertRooster(claimable > 0, claimable);
  state->SetStateActive("totaliserInProgress", !IsTotaliserComplete(Totaliser()));
}

Task<> ListElement::ShowLastPlay() {
  const Ptr<config::BeatmapTemplate> started = liveOpsEventsFrontEnd->LastStartedBeatmapForEvent();
  const auto& played = Totaliser().Data().playedBeatmaps;
  const bool hasCounted = !played.empty() && played[played.size() - 1].beatmap() == started.get();
  totaliserEventsFrontEnd->ShowMainDialogRewardFlow(Totaliser(), hasCounted ? started : nullptr);
  return {};
}

}  // namespace lumaro
