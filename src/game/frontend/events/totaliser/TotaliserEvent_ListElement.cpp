#include "game/frontend/events/totaliser/TotaliserEvent_ListElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/EventsScreenController.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/RewardDetails.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/rewardinfo/elements/RewardWithButtonElement.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/beatmaps.h"

namespace lumaro {

using ListElement = TotaliserEvent_ListElement;

logic::LiveOpsTotaliserEvent& ListElement::Totaliser() const {
  return *Cast<logic::LiveOpsTotaliserEvent>(BaseEvent());
}

void ListElement::OnInjected() {
  const auto showDialog = [this] { totaliserEventsFrontEnd->ShowMainDialog(Totaliser(), MainMenuState::Events); };
  dialogBtn->AddListener({this, showDialog});
  finalReward->Button()->AddListener(
      {this, [=, this] {
         if (!rewardDetails->TryShowPreview(FinalReward().get())) showDialog();
       }});
  AutoSignalDetach::Add(
      *claimedListener, {this, [this](const logic::TotaliserEventRewardClaimedEvent&) { SetupForAnimateIn(); }}, *this);
}

Ptr<config::BaseRewardTemplate> ListElement::FinalReward() const {
  return Totaliser().Progress().FindRewardToGive(int(Totaliser().Template().rewards.size()) - 1);
}

void ListElement::SetupForAnimateIn() {
  const logic::TotaliserProgress& progress = Totaliser().Progress();
  const int claimable = progress.FindNumClaimableRewards();
  nextReward->ShowNextAt(Totaliser(), progress.TotalPointsCollected());
  finalReward->Setup(logic::RewardTemplateWrapper::Create(FinalReward().get()));
  auto* open = dialogBtn->GetComponent<Face>();
  open->SetText(Lang::Tran(claimable > 0 ? "totaliser-open-rewards" : "totaliser-open"));
  open->SetSign(claimable > 0 ? Sign::Box : Sign::Play);
  dialogBtn->EnableAlertRooster(claimable > 0, claimable);
  state->SetStateActive("totaliserInProgress", !IsTotaliserComplete(Totaliser()));
}

Task<> ListElement::ShowLastPlay(Ref<SeasonGainElement>) {
  const Ptr<config::BeatmapTemplate> started = liveOpsEventsFrontEnd->LastStartedBeatmapForEvent();
  const auto& played = Totaliser().Data().playedBeatmaps;
  const bool hasCounted = !played.empty() && played[played.size() - 1].beatmap() == started.get();
  eventsScreenController->AllowedToShowBonusCardsVideoAdPopup(false);
  totaliserEventsFrontEnd->ShowMainDialogRewardFlow(Totaliser(), hasCounted ? started : nullptr);
  return {};
}

}  // namespace lumaro
