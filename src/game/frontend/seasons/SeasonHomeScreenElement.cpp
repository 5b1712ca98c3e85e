#include "game/frontend/seasons/SeasonHomeScreenElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/SeasonElement.h"
#include "game/frontend/seasons/levels/SeasonLevelProgressBar.h"
#include "game/text/Lang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/Face.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

using logic::UserSeasons;

static constexpr int kDaysOfNotice = 14;  // of a season that is to come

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
  Owner()->SetActive(userSeasons->SeasonEnabled());
  progressBar->SetNewValue(
      userSeasons->ActiveSeason() ? userCurrencies->GetLastSeenValue(userSeasons->SeasonPointsCurrency()) : 0);
}

// A reward becomes claimable here when the count reaches its level, not while its points are still in the air.
void SeasonHomeScreenElement::Refresh(int points) {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  face->SetText(season ? SeasonElement::GetLocalisedName(season)
                       : Lang::Tran(HasUpcomingSeason() ? "season-upcoming" : "season-none"));

  std::vector<UserSeasons::LevelRewardPointer> claimable = userSeasons->GetAllClaimableRewards();
  std::erase_if(claimable, [points](const auto& reward) { return reward.Level()->pointsRequired > points; });
  openDialogBtn->EnableNewRooster(!claimable.empty(), int(claimable.size()));
  ShowNextReward(claimable.empty() ? std::nullopt : std::optional(claimable[0]));
}

void SeasonHomeScreenElement::ShowNextReward(std::optional<UserSeasons::LevelRewardPointer> firstClaimable) {
  config::BaseRewardTemplate* reward = firstClaimable ? firstClaimable->GetReward() : nullptr;
  for (UserSeasons::RewardType type : {UserSeasons::RewardType::Free, UserSeasons::RewardType::Premium})
    if (!reward) reward = userSeasons->CreateRewardPointer(userSeasons->LevelIndex() + 1, type).GetReward();
  rewardElement->Owner()->SetActive(reward != nullptr);
  rewardElement->Setup(reward);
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
           dialog->Setup({this, &Self::ForceRefresh});
           dialog->Enter();
         }});
  }
  ShowPopupWithButtonsEvent popup;
  popup.Description = Lang::Tran("season-inactive-dialog-body");
  popup.ButtonA.Text = Lang::Tran("season-inactive-dialog-btn");
  showPopup->Dispatch(popup);
}

Task<> SeasonHomeScreenElement::PlaySeasonStarted() {
  ForceRefresh();
  if (ActiveInHierarchy()) co_await seasonStartedAni->PlayCoroutine();
  if (seasonStartedAniEndedFtueTrigger.empty()) co_return;
  FtueTriggerEvent entered(FtueTriggerEventType::OnTriggerableEntered);
  entered.TriggerId = seasonStartedAniEndedFtueTrigger;
  ftueTrigger->Dispatch(entered);
}

}  // namespace lumaro
