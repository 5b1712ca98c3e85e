#include "game/frontend/profile/starroad/StarMilestonesScreen.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/ActionRequest.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenModel.h"
#include "game/frontend/profile/starroad/celebration/StarMilestonesScreenVenueRewardFlow.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenListElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSongPreviewer.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/rewards.h"

namespace lumaro {

static constexpr const char* kRoadIntroLock = "StarMilestoneScreen:AnimateIn";
static constexpr float kClimbSeconds = 1, kArrivalSeconds = 1, kFtuePauseSeconds = 0.5f;

void StarMilestonesScreen::OnInjected() {
  AutoSignalDetach::Add(*currencyStepSeen, {this, &Self::OnCurrencyStepSeenEvent}, *this);
}

bool StarMilestonesScreen::IsLerping() const { return milestoneScreenListElement->Scrolling(); }

bool StarMilestonesScreen::ShowingRewardProcess() const { return rewardFlow->ActiveAndEnabled(); }

bool StarMilestonesScreen::HasTransitionInAnimationsToShow() const {
  return !transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty();
}

const config::VenueTemplate* StarMilestonesScreen::CurrentVenue() const {
  const config::VenueRewardTemplate* reward = model->GetMilestoneGroupOfFurthestUnlockedVenue()->GetVenueReward();
  return reward ? reward->Venue() : nullptr;
}

void StarMilestonesScreen::OnCurrencyStepSeenEvent(const CurrencyStepSeen& event) {
  if (ActiveInHierarchy() && event.Step->Currency() == userCurrencies->StarCurrencyDefinition()) OnStarsUpdated();
}

void StarMilestonesScreen::OnStarsUpdated() {
  model->Setup();
  starCountLabel->SetText(Concat(userCurrencies->GetLastSeenValue(userCurrencies->StarCurrencyDefinition())));
  milestoneScreenListElement->ShowRoad(model->EntryData);
}

// ---- Opening and closing

Task<> StarMilestonesScreen::AnimateIn() {
  const bool hasVenuesToCelebrate = HasTransitionInAnimationsToShow();
  InteractionLock lock(*eventBus, kRoadIntroLock);
  if (hasVenuesToCelebrate) {
    profileScreenController->EnsureHudHidden();
    enableTabs->Dispatch({.Enable = false});  // not later, because the road would jump when its view grows
  }
  animatingIn = true;
  OnStarsUpdated();
  screenCanvasGroup->SetAlpha(0);
  co_await NextFrame();  // the list gets its size in this frame

  screenCanvasGroup->SetAlpha(1);

  if (hasVenuesToCelebrate)
    milestoneScreenListElement->MoveToMilestone(model->GetMilestoneGroupOfFurthestUnlockedVenue());
  else if (FindStartOfFtueScroll()) StartCoroutine(FtueScrollToTopAni());
  else MoveToCurrentProgress();
  milestoneToFocusOn = nullptr;
  co_await animateIn->PlayCoroutine();
  lock.End();

  if (hasVenuesToCelebrate) {
    co_await PostTransitionInAnimations();
    profileScreenController->EnsureHudShown();
  }
  // The celebration can end with a box, which closes the road.
  starMilestonesScreenSongPreviewer->SetStarMilestoneScreenIsOpen(animatingIn && ActiveInHierarchy());
  animatingIn = false;
}

void StarMilestonesScreen::AnimateOut() {
  animatingIn = false;
  starMilestonesScreenSongPreviewer->SetStarMilestoneScreenIsOpen(false);
}

// Scrolls to the group that the caller asked for, or else to the first box that can be claimed, or else to the player's
// position between two groups.
void StarMilestonesScreen::MoveToCurrentProgress() {
  const config::StarMilestoneTemplate* waiting =
      starMilestonesSystem->GetFirstClaimableMilestone(userCurrencies->ActualStarCurrencyAmount());
  const Group* target = milestoneToFocusOn;
  for (const Group& group : starMilestonesSystem->MilestoneGroups())
    if (!target && waiting && group.StarsRequired == waiting->starsRequired) target = &group;
  if (target) return milestoneScreenListElement->MoveToMilestone(target);
  milestoneScreenListElement->MoveToMilestoneWithProgressToNext(
      model->LastClaimableMilestoneGroup, model->NextClaimableMilestoneGroup, model->ProgressToNextMilestoneGroup);
}

// New players see a preview of the star road: it scrolls down from this venue to the first one.
const logic::StarMilestoneGroup* StarMilestonesScreen::FindStartOfFtueScroll() const {
  if (!requirements->IsRequirementsMet(gameConfig->FtueConfig->starRoadScrollDownAnimationReq())) return nullptr;
  int venues = 0;
  for (const Group& group : starMilestonesSystem->MilestoneGroups())
    if (group.GetVenueReward() && ++venues >= std::max(ftueScrollFromVenueNum, 2)) return &group;
  return nullptr;
}

Task<> StarMilestonesScreen::FtueScrollToTopAni() {
  const InteractionLock lock(*eventBus, "StarMilestonesScreenFtueScroll");
  milestoneScreenListElement->MoveToMilestone(FindStartOfFtueScroll());
  co_await Wait(kFtuePauseSeconds);
  const Group* firstVenue =
      logic::StarMilestonesSystem::FindNextVenueMilestone(&starMilestonesSystem->MilestoneGroups().front());
  co_await milestoneScreenListElement->LerpToMilestone(firstVenue, ftueScrollDuration);
}

// ---- New venues

// Returns the unseen new venues. Venues that are no longer on the road are marked as seen.
std::vector<StarMilestonesScreen::VenueStep> StarMilestonesScreen::TakeVenuesToCelebrate() {
  auto groupOf = [this](const auto& step) {
    return starMilestonesSystem->FindStarMilestoneGroupForVenue(step->Venue());
  };
  std::vector<VenueStep> onTheRoad;
  std::vector<VenueStep> gone;
  for (auto* step : transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>())
    (groupOf(step) ? onTheRoad : gone).push_back(step);
  rewarder->SendTransactionStepsSeenAudit(gone);
  SortStable(
      onTheRoad, [&](const auto& a, const auto& b) { return groupOf(a)->StarsRequired <=> groupOf(b)->StarsRequired; });
  return onTheRoad;
}

Task<> StarMilestonesScreen::PostTransitionInAnimations() {
  std::vector<VenueStep> steps = TakeVenuesToCelebrate();
  if (steps.empty()) {
    enableTabs->Dispatch({.Enable = true});
    co_return MoveToCurrentProgress();
  }
  const VenueStep highest = steps.back();
  steps.pop_back();
  for (const VenueStep& step : steps) PassQuietly(*step);

  const Ptr<config::VenueTemplate> venue = highest->Venue();
  const Group* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(venue.get());
  InteractionLock lock(*eventBus, kRoadIntroLock);
  co_await milestoneScreenListElement->LerpToMilestone(group, kClimbSeconds);
  rewardFlow->SetFeatureFlagsSeen(*group);  // must come first, in case the game ends during the celebration
  rewarder->SendTransactionStepSeenAudit(highest.get());
  co_await Wait(kArrivalSeconds);
  lock.End();

  rewardFlow->Setup(*group);
  co_await rewardFlow->PlayRewardSequence();
  enableTabs->Dispatch({.Enable = true});
  actions->Run(ActionRequest::FromActions(venue->actionsOnUnlock));
  if (rewardFlow->ShouldShowLerpToNext())
    co_await ScrollOnToCurrentProgress(/*standsAtVenue=*/group == model->LastClaimableMilestoneGroup);

  const auto& triggerables = gameConfig->FtueTriggerablesConfig;
  if (const auto* unlocked = triggerables ? triggerables->starRoadVenueUnlocked() : nullptr)
    ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableEntered, unlocked->id));
}

// For venues below the celebrated one: claims their currency and unlocks their features without a presentation.
void StarMilestonesScreen::PassQuietly(logic::VenueUnlockedTransactionStep& step) {
  const Group* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(step.Venue());
  rewardFlow->SetFeatureFlagsSeen(*group);
  rewarder->SendTransactionStepSeenAudit(&step);
  for (config::StarMilestoneTemplate* milestone : group->Milestones) {
    const auto* money = As<config::CurrencyRewardTemplate>(milestone->reward.get());
    if (!money) continue;
    rewarder->SendAllTransactionStepsSeenAudit(controller->Claim(*milestone).get());
    if (const auto bar = screenManager->Container().GetScreen<CurrencyHUD>())
      bar->UpdateCurrencyToCurrent(money->Currency());
  }
}

Task<> StarMilestonesScreen::ScrollOnToCurrentProgress(bool standsAtVenue) {
  const float progress = model->ProgressToNextMilestoneGroup;

  if (standsAtVenue && progress <= 0) co_return;
  const InteractionLock lock(*eventBus, kRoadIntroLock);
  const float seconds = standsAtVenue ? std::max(progress, 0.5f) : 1;
  co_await milestoneScreenListElement->LerpToMilestoneWithProgressToNext(
      model->LastClaimableMilestoneGroup, model->NextClaimableMilestoneGroup, progress, seconds);
}

}  // namespace lumaro
