/*
 * Runs the star road dialog from fade-in to close. TransitionIn fills the list, registers the star
 * counter with the currency HUD and picks the group to open at. Once the fade is over,
 * OnTransitionInComplete asks again for unseen venue steps and starts the celebration if there are
 * some. It pays the money of the lower venues silently, climbs to the highest and hands that one
 * to the reward flow. While isCelebrating is set, the back key and the song previews are held
 * back.
 */
#include "game/frontend/starroad/StarMilestonesScreen.h"

#include "game/app/events/ActionRequest.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/frontend/starroad/StarMilestonesScreenVenueRewardFlow.h"
#include "game/frontend/starroad/list/StarMilestonesScreenListElement.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/Face.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/transactions/Transaction.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

using logic::StarMilestoneGroup;

static constexpr const char* kLock = "StarMilestoneScreen:AnimateIn";
static constexpr float kClimb = 1, kArrival = 0.6f;  // seconds: on the way to a new venue, and before it is celebrated

void StarMilestonesScreen::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
}

// The interaction lock ends before the reward page opens, so it is this flag that keeps the back
// key from closing the road while rewards are still being handed over.
BackKey StarMilestonesScreen::OnBackKey() { return isCelebrating ? BackKey::Stays : UIDialog::OnBackKey(); }

// A venue's songs are heard only while nothing lies in front of the road.
void StarMilestonesScreen::OnUpdate() {
  milestoneScreenListElement->UpdatePreviews(
      State() == ScreenState::Active && !isCelebrating && !gameCanvas->HasOtherDialogsApartFrom(this));
}

// ---- Coming and going

Task<> StarMilestonesScreen::TransitionIn() {
  const int stars = userCurrencies->ActualStarCurrencyAmount();
  starCountLabel->SetText(Concat(stars));
  milestoneScreenListElement->ShowRoad(stars);
  currencyBar = co_await screenManager->GetScreen<CurrencyHUD>();
  // The totalizer stays registered until OnTransitionOutComplete takes it out again.
  currencyBar->RegisterTotalizer(currencyTotalizer.get());
  currencyTotalizer->InitialiseCurrencyValue();

  // The fade runs alongside, so the list can be placed during it. It is awaited further down,
  // before a tour scroll begins.
  const TaskHandle fadingIn = coroutineRunner->StartCoroutine(UIDialog::TransitionIn());
  co_await NextFrame();  // the list has its size by then
  const VenueSteps venues = VenuesToCelebrate();
  const StarMilestoneGroup* tourStart = venues.empty() ? StartOfFtueScroll() : nullptr;
  const StarMilestoneGroup* start = tourStart ? tourStart : CurrentProgress();
  // The lowest new venue is at the front, so the road opens one group below it and the climb
  // passes every new one. With new venues at 12 and 26 stars it starts at the group before 12.
  if (!venues.empty())
    start = starMilestonesSystem->FindStarMilestoneGroupForVenue(venues.front()->Venue())->PreviousGroup;
  milestoneScreenListElement->MoveToMilestone(start);
  co_await fadingIn;
  if (tourStart) co_await milestoneScreenListElement->LerpToMilestone(CurrentProgress(), ftueScrollDuration);
}

void StarMilestonesScreen::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (VenueSteps venues = VenuesToCelebrate(); !venues.empty())
    coroutineRunner->StartCoroutine(PostTransitionInAnimations(std::move(venues)));
}

void StarMilestonesScreen::OnTransitionOutComplete() {
  // Empty until TransitionIn has obtained the HUD.
  if (currencyBar) currencyBar->UnregisterTotalizer(currencyTotalizer.get());
  milestoneScreenListElement->Clear();
  UIDialog::OnTransitionOutComplete();
  playSongScreenController->PlayCurrentSong();
  // The member is emptied before the call, so the callback runs once per Setup, even if it opens
  // the road again and sets a new one.
  if (const Callback<> done = std::exchange(onClosed, {})) done();
}

// ---- Where it opens

// At the first box that waits, else at the last milestone that was reached.
const StarMilestoneGroup* StarMilestonesScreen::CurrentProgress() {
  const config::StarMilestoneTemplate* waiting =
      starMilestonesSystem->GetFirstClaimableMilestone(userCurrencies->ActualStarCurrencyAmount());
  // With 20 stars and a reward waiting at 7, the limit is 7, so the loop ends on that group and
  // not on the furthest one reached.
  const int stars = waiting ? waiting->starsRequired : userCurrencies->ActualStarCurrencyAmount();
  const StarMilestoneGroup* reached = nullptr;
  // There is no early exit: the last group that fits wins, which is the highest while the groups
  // are in rising order. With fewer stars than the first group needs, the result is null.
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups())
    if (group.StarsRequired <= stars) reached = &group;
  return reached;
}

// A new player is shown what lies ahead: the road glides down to him from there.
const StarMilestoneGroup* StarMilestonesScreen::StartOfFtueScroll() {
  config::RequirementTemplate* isNew = gameConfig->FtueConfig->starRoadScrollDownAnimationReq();
  if (!isNew || !requirements->IsRequirementsMet(isNew)) return nullptr;
  int venues = 0;
  // Only groups with a venue count. A setting of 0 or 1 acts as 2; the default of 4 starts the
  // tour at the fourth venue. On a road with fewer venues there is no tour.
  for (const StarMilestoneGroup& group : starMilestonesSystem->MilestoneGroups())
    if (group.GetVenueReward() && ++venues >= std::max(ftueScrollFromVenueNum, 2)) return &group;
  return nullptr;
}

// ---- New venues

StarMilestonesScreen::VenueSteps StarMilestonesScreen::VenuesToCelebrate() {
  auto groupOf = [this](const auto& step) {
    return starMilestonesSystem->FindStarMilestoneGroupForVenue(step->Venue());
  };
  // A step whose venue has no group cannot be shown on the road. It is marked as seen here, since
  // an unseen one would make the home popup open the road again. What remains has a group, which
  // the sort and the callers rely on.
  VenueSteps onTheRoad, gone;
  for (auto* step : transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>())
    (groupOf(step) ? onTheRoad : gone).push_back(step);
  rewarder->SendTransactionStepsSeenAudit(gone);
  SortStable(
      onTheRoad, [&](const auto& a, const auto& b) { return groupOf(a)->StarsRequired <=> groupOf(b)->StarsRequired; });
  return onTheRoad;
}

Task<> StarMilestonesScreen::PostTransitionInAnimations(VenueSteps steps) {
  isCelebrating = true;
  InteractionLock lock(*eventBus, kLock);
  // Needs at least one step; the last is the highest because VenuesToCelebrate sorts by stars.
  const Ref<logic::VenueUnlockedTransactionStep> highest = steps.back();
  steps.pop_back();
  for (const auto& step : steps) PassQuietly(*step);

  const Ptr<config::VenueTemplate> venue = highest->Venue();
  const StarMilestoneGroup* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(venue.get());
  co_await milestoneScreenListElement->LerpToMilestone(group, kClimb);
  // Marked as seen before the page opens, so a celebration that is broken off does not start again
  // at the next visit.
  rewarder->SendTransactionStepSeenAudit(highest.get());
  milestoneScreenListElement->RefreshActiveElements();
  co_await Wait(kArrival);
  // Released here because the player has to press the continue button on the page that follows.
  lock.End();

  co_await rewardFlow->PlayRewardSequence(*group);
  isCelebrating = false;
  actions->Run(ActionRequest::FromActions(venue->actionsOnUnlock));
  const auto& triggerables = gameConfig->FtueTriggerablesConfig;
  if (const auto* unlocked = triggerables ? triggerables->starRoadVenueUnlocked() : nullptr)
    ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableEntered, unlocked->id));
}

void StarMilestonesScreen::PassQuietly(logic::VenueUnlockedTransactionStep& step) {
  const StarMilestoneGroup* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(step.Venue());
  rewarder->SendTransactionStepSeenAudit(&step);
  // Only money is claimed here. Other rewards of a passed venue, such as a box, keep their state
  // and can still be claimed from the road.
  for (config::StarMilestoneTemplate* milestone : group->Milestones) {
    const auto* money = As<config::CurrencyRewardTemplate>(milestone->reward.get());
    if (!money) continue;
    rewarder->SendAllTransactionStepsSeenAudit(controller->Claim(*milestone).get());
    // These rewards get no presentation of their own, so the HUD is told to take over the new
    // amount directly.
    currencyBar->UpdateCurrencyToCurrent(money->Currency());
  }
}

}  // namespace lumaro
