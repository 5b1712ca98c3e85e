#include "game/frontend/profile/starroad/StarMilestonesScreenController.h"

#include "core/tasks/Completes.h"
#include "engine/scene/RectTransform.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/ProfileScreenController.h"
#include "game/frontend/profile/starroad/StarMilestoneVenueInfoDialog.h"
#include "game/frontend/profile/starroad/StarMilestonesScreen.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/boxes/Wishlist.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/boxes.h"
#include "model/config/rewards.h"

namespace lumaro {

using MilestoneState = logic::UserStarMilestones::MilestoneState;

// Returns null if the milestone's reward is not a box.
static Ptr<vantor::model::GachaBoxTO> BoxOf(const config::StarMilestoneTemplate& milestone) {
  config::GachaBoxTemplate* kind = logic::BaseRewardTemplateExtensions::GetBoxRewarded(milestone.reward.get());
  if (!kind) return nullptr;
  const auto box = New<vantor::model::GachaBoxTO>(milestone.Root());
  box->set_box(kind);
  return box;
}

void StarMilestonesScreenController::OnInjected() {
  popups->Add(HomePopup::VenueUnlock, {this, &StarMilestonesScreenController::TryShowVenueUnlock});
  boxesOpened->Add({this, &StarMilestonesScreenController::OnBoxesOpened});
}

bool StarMilestonesScreenController::TryShowVenueUnlock(Callback<> next) {
  if (DisableVenueUnlockUI || transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty()) return false;
  Show(/*optionalMilestoneToFocusOn=*/nullptr, std::move(next));
  return true;
}

// Shows a new venue, unless PostTransitionPopups is at work: that queue shows it itself.
void StarMilestonesScreenController::OnBoxesOpened(const CampaignGachaBoxOpenerEvent& event) {
  if (event.Open || !playSongScreenController->Active() || popups->IsShowingPostTransitionPopup()) return;
  if (!transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty()) Show();
}

// ---- Opening and closing

void StarMilestonesScreenController::Show(const Group* optionalMilestoneToFocusOn, Callback<> onClose) {
  milestoneToFocusOn = optionalMilestoneToFocusOn;
  coroutineRunner->StartCoroutine(ShowCoroutine(std::move(onClose)));
}

Task<> StarMilestonesScreenController::ShowCoroutine(Callback<> onClose) {
  const InteractionLock lock(*eventBus, "Show StarMilstonesScreen");
  const Ref<ProfileScreen> screen = co_await screenManager->GetScreen<ProfileScreen>();
  if (screen) co_await screen->WaitUntilReady();  // it may still be closing
  if (!screen) {
    // Trying the popups again would only fail again.
    if (onClose) popups->HandleTransitionEndComplete();
    co_return;
  }
  if (screen->CanEnter()) {
    screen->StartMilestoneScreen().SetFocusMilestone(milestoneToFocusOn);
    co_await profileScreenController->ShowCoroutine(ProfileScreenTab::Journey);
  }
  // If the player has opened the profile, the popups of the home screen go on after it has closed.
  if (onClose) screen->SetOnCloseCallback(std::move(onClose));
}

void StarMilestonesScreenController::HideCommon(bool playHomescreenSong, bool callOnClose) {
  if (const auto screen = screenManager->Container().GetScreen<ProfileScreen>(); screen && screen->CanClose())
    screen->CloseWithSongOption(playHomescreenSong, callOnClose);
}

void StarMilestonesScreenController::HandleMilestoneInfoSelected(const Group& milestoneGroup) {
  screenManager->RequestScreen<StarMilestoneVenueInfoDialog>(
      {this, [group = &milestoneGroup](StarMilestoneVenueInfoDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(*group);
         dialog->Enter();
       }});
}

// ---- What can be claimed

bool StarMilestonesScreenController::IsContentAvailable(const config::StarMilestoneTemplate& milestone) const {
  const Ptr<vantor::model::GachaBoxTO> box = BoxOf(milestone);
  return !box || milestoneBoxSystem->FindReplacement(milestone) ||
         (milestoneBoxSystem->GachaBoxCanBeClaimed(&milestone) && gachaBoxSystem->HasSongToGiveFrom(*box));
}

RewardCard::State StarMilestonesScreenController::CardStateOf(
    const config::StarMilestoneTemplate& milestone, MilestoneState status) const {
  using enum RewardCard::State;
  if (status == MilestoneState::Locked) return NotReached;
  if (status == MilestoneState::Claimed) return Claimed;
  return IsContentAvailable(milestone) ? Claimable : NotAvailable;
}

bool StarMilestonesScreenController::HasAnyRewardToClaim(int upToStars) const {
  return std::ranges::any_of(userStarMilestones->StarMilestones(), [&](const config::StarMilestoneTemplate* milestone) {
    return !logic::UserStarMilestones::VenueOf(milestone) &&
           userStarMilestones->GetMilestoneStatusForNumStars(*milestone, upToStars) == MilestoneState::Claimable &&
           IsContentAvailable(*milestone);
  });
}

bool StarMilestonesScreenController::TestCanShowMilestoneReward(const config::StarMilestoneTemplate& milestone) const {
  const Group* group = starMilestonesSystem->GetVenueGroupForTotalStars(milestone.starsRequired);
  const config::VenueRewardTemplate* venueReward = group ? group->GetVenueReward() : nullptr;
  return !venueReward || userStarMilestones->HasSeenVenueReward(venueReward->Venue());
}

std::vector<StarMilestonesScreenController::Milestone> StarMilestonesScreenController::JourneyBoxesToClaim() const {
  std::vector<Milestone> milestones;
  for (const auto& entry : milestoneBoxes->GetBoxData())
    if (entry.starMilestone() &&
        userStarMilestones->GetMilestoneStatus(*entry.starMilestone()) == MilestoneState::Claimable &&
        TestCanShowMilestoneReward(*entry.starMilestone()) && milestoneBoxSystem->GachaBoxValid(entry.gachaBox.get()))
      milestones.push_back(entry.starMilestone());
  return milestones;
}

// ---- Claiming

bool StarMilestonesScreenController::CanOpenBoxOrTellWhy(const config::StarMilestoneTemplate& milestone) {
  const Ptr<vantor::model::GachaBoxTO> box = BoxOf(milestone);
  return !box || milestoneBoxSystem->FindReplacement(milestone) ||
         campaignGachaBoxOpener->CanOpenOrShowDialog(box.get());
}

bool StarMilestonesScreenController::HandleMilestoneSelected(
    const Group& milestoneGroup, const Milestone& specificMilestone, const Ref<RectTransform>& source,
    bool hideScreen) {
  std::vector<Milestone> chosen{specificMilestone};
  if (!specificMilestone) chosen.assign(milestoneGroup.Milestones.begin(), milestoneGroup.Milestones.end());
  std::erase_if(chosen, [this](const Milestone& milestone) { return !CanOpenBoxOrTellWhy(*milestone); });
  if (chosen.empty()) return false;
  coroutineRunner->StartCoroutine(ClaimAll(std::move(chosen), source, hideScreen));
  return true;
}

Task<> StarMilestonesScreenController::AutoClaimValidJourneyBoxes() {
  return ClaimAll(JourneyBoxesToClaim(), /*source=*/nullptr, /*hideScreen=*/false);
}

Task<> StarMilestonesScreenController::ClaimAll(
    std::vector<Milestone> milestones, Ref<RectTransform> source, bool hideScreen) {
  for (const Milestone& milestone : milestones) co_await ClaimMilestoneCoroutine(milestone, source, hideScreen);
}

Task<> StarMilestonesScreenController::ClaimMilestoneCoroutine(
    Milestone milestone, Ref<RectTransform> source, bool hideScreen) {
  if (!CanOpenBoxOrTellWhy(*milestone)) co_return;
  const Ptr<vantor::model::GachaBoxTO> box = BoxOf(*milestone);
  if (logic::BoxTests::TestIsWishlistBox(box.get()) && !likedBeatmaps->HasEnoughLikedSongsToOpen()) {
    co_await ShowWishlistSequence(box);
    if (!likedBeatmaps->HasEnoughLikedSongsToOpen()) co_return;
  }
  co_await ClaimMilestoneAndShowRewards(milestone, source, hideScreen);
}

Task<> StarMilestonesScreenController::ClaimMilestoneAndShowRewards(
    Milestone milestone, Ref<RectTransform> source, bool hideScreen) {
  const bool opensBox = BoxOf(*milestone) && !milestoneBoxSystem->FindReplacement(*milestone);
  co_await vexorClient->Answered();
  const Ref<logic::Transaction> transaction = Claim(*milestone);
  if (!transaction) co_return profileScreenController->EnsureHudShown();

  // The popups of the home screen continue after the presentation, and not when the road closes. Otherwise they would
  // present the reward a second time.
  if (opensBox) HideAndKeepCurrentSong();
  else if (hideScreen) HideCommon(/*playHomescreenSong=*/true, /*callOnClose=*/false);
  co_await rewardProcess->ShowRewardsProcess({.Transaction = transaction, .CurrencySourceTransform = source});
  if (!opensBox && !hideScreen) co_return;
  // Without a new song, which is shown at home, the preview of the road still plays.
  if (transaction->FindStepsForType<logic::SongAddedTransactionStep>().empty())
    playSongScreenController->PlayCurrentSong();
  popups->FinishedPostTransitionPopupsAndCallShowNext();
}

Ref<logic::Transaction> StarMilestonesScreenController::Claim(config::StarMilestoneTemplate& milestone) {
  if (userStarMilestones->GetMilestoneStatus(milestone) != MilestoneState::Claimable) return {};
  const auto audit = New<vantor::commands::ClaimStarMilestone_VexorAudit>(milestone.Root());
  audit->set_milestone(&milestone);
  const Ref<logic::Transaction> transaction = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  if (transaction) milestoneClaimed->Dispatch({&milestone});
  return transaction;
}

Task<> StarMilestonesScreenController::ShowWishlistSequence(Ptr<vantor::model::GachaBoxTO> box) {
  const Ref<NotEnoughLikesForWishlistBoxDialog> dialog =
      co_await screenManager->GetScreen<NotEnoughLikesForWishlistBoxDialog>();
  if (!dialog) co_return;
  const auto road = screenManager->Container().GetScreen<ProfileScreen>();
  const Ref<RectTransform> container = road && !road->CanEnter() ? As<RectTransform>(road->Placement()) : nullptr;
  Completion<> over;
  auto wish = [this, container, over] { ShowSongsToWishFor(*eventBus, container, Completes(over)); };
  dialog->Setup(box.get(), {this, wish}, /*whenCancelled=*/Completes(over), /*mayCancel=*/true);
  dialog->Enter();
  co_await over;
}

}  // namespace lumaro
