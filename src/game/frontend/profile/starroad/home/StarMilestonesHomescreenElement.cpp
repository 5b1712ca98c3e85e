#include "game/frontend/profile/starroad/home/StarMilestonesHomescreenElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/home/StarMilestonesHomescreenTotalizer.h"
#include "game/frontend/rewardinfo/elements/RewardCard.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"

namespace lumaro {

void StarMilestonesHomescreenElement::OnInjected() {
  rewardPool = {engineFactory.get(), rewardPrefab};
  toScreenButton->AddListener({this, [this] { controller->Show(); }});
  const auto update = [this](const auto&) { UpdateClaimAndRewardState(); };
  AutoSignalDetach::Get(*this)
      .Add(*totalizerUpdated, {this, &Self::OnTotalizerUpdated})
      .Add(*milestoneClaimed, {this, update})
      .Add(*venueUnlockSeen, {this, update});
}

// Runs in OnStarted, because the venues and rewards do not have their services in OnInjected.
void StarMilestonesHomescreenElement::OnStarted() {
  shownStars = progressBar->GetLastSeenValue();
  const logic::StarMilestoneGroup* group = starMilestonesSystem->GetVenueGroupForTotalStars(shownStars);
  SetupState(group ? group->GetVenueReward()->Venue() : nullptr);
  UpdateClaimAndRewardState();
}

// The stars of an event's song are already shown on the event's screen. They do not fly to this counter.
void StarMilestonesHomescreenElement::TransitionIn() {
  progressBar->InitialiseCurrencyValue();
  UpdateClaimAndRewardState();
}

void StarMilestonesHomescreenElement::OnLateUpdate() {
  if (rewardsContainer->Rect().width != placedForWidth) PlaceRewards();
}

void StarMilestonesHomescreenElement::SetupState(config::VenueTemplate* forVenue) {
  if (!forVenue) forVenue = userStarMilestones->CurrentVenue();
  const auto stretch = starMilestonesSystem->CalcRewardListBetweenVenues(forVenue);
  currentVenueElement->Setup(forVenue);
  nextVenueElement->Owner()->SetActive(stretch.NextVenueGroup != nullptr);
  if (stretch.NextVenueGroup) nextVenueElement->Setup(stretch.NextVenueGroup->GetVenueReward()->Venue());

  const config::StarMilestoneTemplate* start = userStarMilestones->GetStarMilestoneTemplateForVenue(forVenue);
  const logic::StarMilestoneGroup* end =
      stretch.NextVenueGroup || stretch.Groups.empty() ? stretch.NextVenueGroup : stretch.Groups.back();
  if (start && (!end || end->StarsRequired - start->starsRequired < 1))
    Logger::Warn("Stars range is 0. Probably a bad setup in CMS or a bug here.");

  rewardPool.HideAll();
  rewards.clear();
  for (const logic::StarMilestoneGroup* group : stretch.Groups) {
    config::StarMilestoneTemplate* milestone = group->GetMilestoneWithRewardOfType<config::GachaBoxRewardTemplate>();
    if (!milestone) milestone = group->GetMilestoneWithRewardOfType<config::CurrencyRewardTemplate>();
    rewards.push_back({milestone ? rewardPool.GetNext() : nullptr, milestone});
  }
  PlaceRewards();
}

void StarMilestonesHomescreenElement::PlaceRewards() {
  placedForWidth = rewardsContainer->Rect().width;
  const float iconWidth = As<RectTransform>(rewardPrefab->Placement())->SizeDelta().x;
  const float pitch = (placedForWidth + iconWidth) / float(rewards.size() + 1);
  for (std::size_t index = 0; index < rewards.size(); ++index)
    if (const Ref<RewardCard>& card = rewards[index].card)
      As<RectTransform>(card->Placement())->SetAnchoredPosition({pitch * float(index + 1) - iconWidth / 2, 0});
  progressBar->SetElementSizes(iconWidth, placedForWidth);
}

void StarMilestonesHomescreenElement::OnTotalizerUpdated(const StarMilestoneTotalizerUpdated& event) {
  if (event.NewVenueMilestone) SetupState(event.NewVenueTemplate.get());
  UpdateRewardStates(event.NewValue);
  UpdateClaimState(event.NewValue);
  if (std::exchange(shownStars, event.NewValue) != event.NewValue && ActiveInHierarchy())
    animValueUpdated->PlayFromStart();
}

void StarMilestonesHomescreenElement::UpdateClaimAndRewardState() {
  UpdateClaimState(progressBar->GetLastSeenValue());
  UpdateRewardStates(progressBar->GetLastSeenValue());
}

void StarMilestonesHomescreenElement::UpdateClaimState(int stars) {
  const bool wasReady = std::exchange(rewardReadyToClaim, controller->HasAnyRewardToClaim(stars));
  toScreenButton->EnableAlertRooster(rewardReadyToClaim);
  if (rewardReadyToClaim && !wasReady && ActiveInHierarchy()) animRewardReady->PlayFromStart();
}

void StarMilestonesHomescreenElement::UpdateRewardStates(int stars) {
  for (const auto& [card, milestone] : rewards) {
    if (!card) continue;
    const auto status = userStarMilestones->GetMilestoneStatusForNumStars(*milestone, stars);
    card->Setup(milestone->reward.get(), controller->CardStateOf(*milestone, status));
  }
}

}  // namespace lumaro
