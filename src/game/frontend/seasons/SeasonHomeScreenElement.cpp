#include "game/frontend/seasons/SeasonHomeScreenElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/events/SeasonLevelProgressBar.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

using logic::UserSeasons;

static constexpr int kDaysOfNotice = 14;  // an upcoming season is announced this early

void SeasonHomeScreenElement::OnInjected() {
  openDialogBtn->AddListener({this, &Self::Open});
  progressBar->OnDrawn.Add(this, &Self::Refresh);
  auto refresh = [this](const auto&) { ForceRefresh(); };
  AutoSignalDetach::Add(*levelClaimed, {this, refresh}, *this);
  AutoSignalDetach::Add(*premiumPassClaimed, {this, refresh}, *this);
  AutoSignalDetach::Add(*seasonChanged, {this, refresh}, *this);
  AutoSignalDetach::Add(
      *seasonStarted, {this, [this](const SeasonStarted&) { coroutineRunner->StartCoroutine(PlaySeasonStarted()); }},
      *this);
}

void SeasonHomeScreenElement::ForceRefresh() {
  Owner()->SetActive(featureFlags->SeasonsEnabled());
  progressBar->SetNewValue(
      userSeasons->ActiveSeason() ? userCurrencies->GetLastSeenValue(userSeasons->SeasonPointsCurrency()) : 0);
}

// A reward counts as claimable when the displayed points have reached its level. Points that are still flying do not
// count.
void SeasonHomeScreenElement::Refresh(int points) {
  std::vector<UserSeasons::LevelRewardPointer> claimable = userSeasons->GetAllClaimableRewards();
  std::erase_if(claimable, [points](const auto& reward) { return reward.Level()->pointsRequired > points; });
  openDialogBtn->EnableNewRooster(!claimable.empty(), int(claimable.size()));
  ShowState(/*hasClaimableRewards=*/!claimable.empty());
  ShowTitle();
  ShowNextReward(claimable.empty() ? std::nullopt : std::optional(claimable[0]));
}

void SeasonHomeScreenElement::ShowState(bool hasClaimableRewards) {
  using State = SeasonHomeScreenLook;
  const bool isActive = userSeasons->ActiveSeason() != nullptr;
  const bool isUpcoming = !isActive && !IsRequirementLocked() && HasUpcomingSeason();
  states->SetStateActive(State::Active, isActive);
  states->SetStateActive(State::PremiumActive, userSeasons->PremiumPassActive());
  states->SetStateActive(State::HasClaimableRewards, hasClaimableRewards);
  states->SetStateActive(State::ReachedEndNoRewards, !hasClaimableRewards && userSeasons->ReachedEndLevel());
  states->SetStateActive(State::RequirementLocked, IsRequirementLocked());
  states->SetStateActive(State::HasUpcomingSeason, isUpcoming);
  states->SetStateActive(State::HasNothing, !isUpcoming);
}

void SeasonHomeScreenElement::ShowTitle() {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  // The player joins a season that has begun after the home screen has shown the last song's rewards.
  const logic::LiveOpsSeasonTemplate* next = userSeasons->FindSeasonNowOrUpcoming();
  if (!season && next && next->startTime() <= time->Timestamp()) season = next;
  if (IsRequirementLocked()) return seasonTitleTxt->SetText(Lang::Tran("season-locked"));
  if (!season) return seasonTitleTxt->SetText(Lang::Tran(HasUpcomingSeason() ? "season-upcoming" : "season-none"));
  const std::string name = SeasonElement::GetLocalisedName(season);
  seasonTitleTxt->SetText(
      seasonTitleLoc.empty() ? name : SwayLang::GetTranslator(seasonTitleLoc).Bind("name", name).ToString());
}

bool SeasonHomeScreenElement::IsRequirementLocked() const {
  return !userSeasons->ActiveSeason() && !userSeasons->IsRequirementsMet();
}

void SeasonHomeScreenElement::ShowNextReward(std::optional<UserSeasons::LevelRewardPointer> firstClaimable) {
  Ptr<config::BaseRewardTemplate> reward;
  if (firstClaimable) reward = userSeasons->FindRewardToGive(*firstClaimable);
  for (UserSeasons::RewardType type : {UserSeasons::RewardType::Free, UserSeasons::RewardType::Premium})
    if (!reward)
      reward = userSeasons->FindRewardToGive(userSeasons->CreateRewardPointer(userSeasons->LevelIndex() + 1, type));
  rewardElement->Owner()->SetActive(reward != nullptr);
  rewardElement->Setup(reward.get());
}

bool SeasonHomeScreenElement::HasUpcomingSeason() const {
  const logic::LiveOpsSeasonTemplate* next = userSeasons->FindSeasonNowOrUpcoming();
  return next && next->startTime() < time->Timestamp() + TimeSpan::FromHours(24 * kDaysOfNotice);
}

void SeasonHomeScreenElement::Open() {
  if (seasonsFrontEnd->TryStartSeasonChangeSequenceIfRequired()) return;
  if (userSeasons->ActiveSeason()) {
    return screenManager->RequestScreen<SeasonDialog>(
        {this, [this](SeasonDialog* dialog) {
           if (!dialog) return;
           dialog->Setup({this, &Self::OnDialogClosed});
           dialog->Enter();
         }});
  }
  if (IsRequirementLocked()) return;
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupBoxScreen();
  popup.Description = Lang::Tran("season-inactive-dialog-body");
  popup.ButtonA.Text = Lang::Tran("season-inactive-dialog-btn");
  showPopup->Dispatch(popup);
}

// The season can end while its dialog is open.
void SeasonHomeScreenElement::OnDialogClosed() {
  ForceRefresh();
  seasonsFrontEnd->TryStartSeasonChangeSequenceIfRequired();
}

Task<> SeasonHomeScreenElement::PlaySeasonStarted() {
  ForceRefresh();
  if (ActiveInHierarchy()) {
    const InteractionLock lock(*eventBus, "SeasonStartedAni");
    co_await seasonStartedAni->PlayCoroutine();
  }
  if (seasonStartedAniEndedFtueTrigger.empty()) co_return;
  FtueTriggerEvent entered(FtueTriggerEventType::OnTriggerableEntered);
  entered.TriggerId = seasonStartedAniEndedFtueTrigger;
  ftueTrigger->Dispatch(entered);
}

}  // namespace lumaro
