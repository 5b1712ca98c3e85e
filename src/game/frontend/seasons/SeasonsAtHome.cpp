#include "game/frontend/seasons/SeasonsAtHome.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/ShowSeasonEvent.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/features/FeatureFlags.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

// Seconds, so that the player sees the home screen before the dialog opens.
static constexpr float kPauseBeforeDialog = 0.2f, kPauseBeforePass = 0.25f;

void SeasonsAtHome::OnInjected() {
  eventBus->AddListener<ShowSeasonEvent>(
      {this, [this](const ShowSeasonEvent&) { coroutineRunner->StartCoroutine(ShowSeason()); }});
  popups->Add(HomePopup::SeasonPremiumPass,
              {this, [this](Callback<> next) { return ShowSeasonPremiumPassUnlockReward(std::move(next)); }});
  popups->Add(
      HomePopup::SeasonChange,
      {this, [this](Callback<>) {
         return seasonsFrontEnd->TryStartSeasonChangeSequenceIfRequired({this, &SeasonsAtHome::OnSeasonChangeComplete});
       }});
  rewardProcess->AddPresenter<PassStep>(
      {this, [this](PassStep* step, Callback<> done) {
         coroutineRunner->StartCoroutine(PresentPass(step, std::move(done)));
       }});
}

Task<> SeasonsAtHome::GoToSeasonDialog() {
  co_await mainMenuController->StartPlaySongFlow(/*forced=*/false, PlaySongScreen_TransitionInType::TriggerNothing);
  co_await Wait(kPauseBeforeDialog);
  if (seasonsFrontEnd->TryStartSeasonChangeSequenceIfRequired() || !userSeasons->ActiveSeason()) co_return;
  const Ref<SeasonDialog> dialog = co_await screenManager->GetScreen<SeasonDialog>();
  if (!dialog || !dialog->CanEnter()) co_return;
  dialog->Setup(/*onClosed=*/{});
  dialog->Enter();
}

Task<> SeasonsAtHome::ShowSeason() {
  const InteractionLock lock(*eventBus, "ShowSeason");
  co_await GoToSeasonDialog();
}

// No more popups until the home screen opens again, because the rewards of the new season are being presented.
void SeasonsAtHome::OnSeasonChangeComplete() {
  if (featureFlags->TurnOnEventTrackerAfterStartSeasonSequence()) popups->ShowOutOfTurn(HomePopup::EventTracker);
  popups->HandleTransitionEndComplete();
}

bool SeasonsAtHome::ShowSeasonPremiumPassUnlockReward(Callback<> next) {
  TransactionSteps refunded;
  TransactionSteps failed;
  TransactionSteps current;
  for (PassStep* step : transactions->GetUnseenSteps<PassStep>())
    (step->IsValidNow() ? current : step->IsRefunded() ? refunded : failed).push_back(step);
  if (!refunded.empty()) {
    rewarder->SendTransactionStepsSeenAudit(refunded);
    ShowPopupWithButtonsEvent popup;
    popup.Description = Lang::Tran("season-pass-refunded");
    popup.ButtonA = {.Text = Lang::Tran("button-ok"), .Action = std::move(next), .ActionAfterClose = true};
    popup.DisableBackButton = true;
    showPopup->Dispatch(popup);
    return true;
  }
  if (!failed.empty()) {
    rewarder->SendTransactionStepsSeenAudit(failed);
    ShowFailedClaim(next);
    return true;
  }
  if (current.empty()) return false;
  rewarder->SendTransactionStepsSeenAudit(current);
  screenManager->RequestScreen<SeasonDialog>(
      {this, [next](SeasonDialog* dialog) {
         if (!dialog) return next();
         dialog->Setup(next);
         dialog->Enter();
       }});
  return true;
}

void SeasonsAtHome::ShowFailedClaim(const Callback<>& next) {
  auto writeToSupport = [this, next] { SeasonsFrontEnd::OpenCustomSupport(*container, next); };
  ShowPopupWithButtonsEvent popup;
  popup.Description = Lang::Tran("season-failed-premium-claim-body");
  popup.ButtonA = {
      .Text = Lang::Tran("season-failed-premium-claim-supportbtn"),
      .Action = {this, writeToSupport},
      .ActionAfterClose = true};
  popup.ButtonB = {
      .Text = Lang::Tran("season-failed-premium-claim-closebtn"), .Action = next, .ActionAfterClose = true};
  popup.DisableBackButton = true;
  popup.ClosedByGame = next;
  showPopup->Dispatch(popup);
}

// Opens the season dialog for a new pass. If the pass came too late, the step stays unseen, and the home screen
// explains it.
Task<> SeasonsAtHome::PresentPass(Ref<PassStep> step, Callback<> done) {
  if (step->IsValidNow()) {
    const config::CurrencyDefinition* points = gameConfig->CommonCurrencies->TourPassCurrency();
    const bool cameWithLevels = Exists(
        step->ParentTransaction->FindStepsForType<logic::CurrencyTransactionStep>(),
        [points](const auto* gained) { return gained->Currency() == points; });
    rewarder->SendTransactionStepSeenAudit(step.get());
    const InteractionLock lock(*eventBus, "SeasonPremiumPassUnlock_gotoMainMenu");
    if (!playSongScreenController->Active()) {
      mainMenuController->ShowSilently = true;
      co_await mainMenuController->StartPlaySongFlow(/*forced=*/false, PlaySongScreen_TransitionInType::Normal);
    }
    co_await Wait(kPauseBeforePass);
    const Ref<SeasonDialog> dialog = co_await screenManager->GetScreen<SeasonDialog>();
    if (dialog && dialog->CanEnter()) {
      dialog->Setup({});
      dialog->FastForwardRewardAnimations(cameWithLevels);
      dialog->Enter();
    }
  }
  done();
}

}  // namespace lumaro
