#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/rewards/elements/RewardCard.h"
#include "game/text/Lang.h"
#include "game/ui/buttons/UIButton.h"
#include "logic/milestones/StarMilestoneGachaBoxSystem.h"

namespace lumaro {

using MilestoneState = logic::UserStarMilestones::MilestoneState;

void StarMilestonesScreenSubElement::OnInjected() {
  card->Button().AddListener({this, &StarMilestonesScreenSubElement::HandleSelectButtonPressed});
  AutoSignalDetach::Add(
      *milestoneClaimed,
      {this,
       [this](const StarMilestoneClaimedEvent& claimed) {
         if (claimed.Milestone == milestone) Setup(milestone.get());
       }},
      *this);
}

void StarMilestonesScreenSubElement::Setup(config::StarMilestoneTemplate* shown) {
  milestone = shown;
  Owner()->SetActive(shown != nullptr);
  if (!shown) return;
  using enum RewardCard::State;
  const MilestoneState state = userStarMilestones->GetMilestoneStatus(*shown);
  const RewardCard::State waiting =
      state == MilestoneState::Claimable && TestContentIsAvailable() ? Claimable : NotAvailable;
  card->Setup(
      shown->reward.get(),
      state == MilestoneState::Locked ? NotReached
      : state == MilestoneState::Claimed
          ? Claimed
          : waiting);
}

bool StarMilestonesScreenSubElement::TestContentIsAvailable() const {
  return !As<config::GachaBoxRewardTemplate>(milestone->reward) || boxes->GachaBoxCanBeClaimed(milestone.get());
}

void StarMilestonesScreenSubElement::HandleSelectButtonPressed() {
  if (userStarMilestones->GetMilestoneStatus(*milestone) != MilestoneState::Claimable) return;
  if (!TestContentIsAvailable()) return playSongScreenController->Warn(Lang::Tran("starroad-gachabox-nomoresongs"));
  coroutineRunner->StartCoroutine(controller->ClaimMilestoneCoroutine(milestone, As<RectTransform>(Placement())));
}

}  // namespace lumaro
