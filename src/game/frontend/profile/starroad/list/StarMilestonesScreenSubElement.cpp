#include "game/frontend/profile/starroad/list/StarMilestonesScreenSubElement.h"

#include "engine/scene/RectTransform.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/rewardinfo/elements/RewardCard.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/rewards.h"

namespace lumaro {

using MilestoneState = logic::UserStarMilestones::MilestoneState;

void StarMilestonesScreenSubElement::OnInjected() {
  card->Button().AddListener({this, &Self::HandleSelectButtonPressed});
  AutoSignalDetach::Get(*this).Add(*milestoneClaimed, {this, &Self::HandleMilestoneClaimed}).RemoveOnPoolSleep = false;
}

void StarMilestonesScreenSubElement::Setup(
    const logic::StarMilestoneGroup& group, config::StarMilestoneTemplate* shown) {
  milestoneGroup = &group;
  milestone = shown;
  Owner()->SetActive(shown != nullptr);
  if (shown) OnSetup();
}

void StarMilestonesScreenSubElement::OnSetup() {
  const MilestoneState status = userStarMilestones->GetMilestoneStatus(*milestone);
  Ptr<config::BaseRewardTemplate> shown =
      status == MilestoneState::Claimed ? nullptr : milestoneBoxSystem->FindReplacement(*milestone);
  if (!shown) shown = FindReachedBox();
  card->Setup(shown ? shown.get() : milestone->reward.get(), controller->CardStateOf(*milestone, status));
  card->Button().SetInteractable(status == MilestoneState::Claimable);
}

// A box that the player has reached stays the same when the content changes.
Ptr<config::BaseRewardTemplate> StarMilestonesScreenSubElement::FindReachedBox() const {
  const vantor::model::GachaBoxTO* stored = milestoneBoxes->GetGachaBoxFromMilestone(milestone.get());
  if (!stored || !stored->box()) return nullptr;
  auto reward = New<config::GachaBoxRewardTemplate>(milestone->Root());
  reward->set_GachaBox(stored->box());
  return reward;
}

void StarMilestonesScreenSubElement::HandleMilestoneClaimed(const StarMilestoneClaimedEvent& event) {
  if (event.Milestone == milestone) OnSetup();
}

void StarMilestonesScreenSubElement::HandleSelectButtonPressed() {
  if (userStarMilestones->GetMilestoneStatus(*milestone) != MilestoneState::Claimable) return;
  if (!controller->IsContentAvailable(*milestone)) return ExplainUnclaimableBox();
  controller->HandleMilestoneSelected(*milestoneGroup, milestone, As<RectTransform>(Placement()), /*hideScreen=*/true);
}

void StarMilestonesScreenSubElement::ExplainUnclaimableBox() {
  const auto* box = logic::BaseRewardTemplateExtensions::GetBoxRewarded(milestone->reward.get());
  if (!logic::BoxTests::TestIsDeluxeBox(box))
    return playSongScreenController->Warn(Lang::Tran("starroad-gachabox-nomoresongs"));
  screenManager->RequestScreen<HowToGetDeluxeBeatmapsDialog>(
      {this, [this](HowToGetDeluxeBeatmapsDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(/*onClose=*/{}, /*onContinue=*/{controller.get(), &StarMilestonesScreenController::Hide});
         dialog->Enter();
       }});
}

}  // namespace lumaro
