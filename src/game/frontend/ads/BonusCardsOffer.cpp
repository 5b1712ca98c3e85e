#include "game/frontend/ads/BonusCardsOffer.h"

#include "core/tasks/Completes.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/vantor.commands/ads.h"

namespace lumaro {

namespace commands = vantor::commands;

static constexpr float kBeforeBoxOpens = 0.25f;  // seconds

template <class TAudit>
void BonusCardsOffer::Execute() {
  client->Execute(New<TAudit>(gameConfig->Root()));
}

void BonusCardsOffer::OnInjected() {
  // When the player owns the last song of all cases, no cards can drop any more.
  eventBus->AddListener<BeatmapPurchasedSequenceEnded>(
      {this, [this](const BeatmapPurchasedSequenceEnded&) { Changed.Dispatch(); }});
  popups->Add(HomePopup::BonusCards, {this, &BonusCardsOffer::PopBonusCardsRewardIfNecessary});
  popups->Completed.Add({this, [this] { hasOpened = false; }});
  putOff = bonusCards->BoxInProgress();  // the player has seen them in an earlier session
}

void BonusCardsOffer::Refresh() {
  const bool isOff = bonusCards->CurrentState() == logic::BonusCardsSystem::State::Disabled &&
                     !ads->IsSwitchedOn(VideoAdInProgressType::BonusCards);
  if (!isOff && !client->WaitingForRpcResult()) {
    Execute<commands::RefreshBonusCardsSystem_VexorAudit>();
    if (bonusCards->CanChangeToCollectable()) Execute<commands::SetHasSeenBonusCardsReward_VexorAudit>();
  }
  Changed.Dispatch();
}

bool BonusCardsOffer::CanCollectAtHome() const {
  return bonusCards->ShouldBonusCardsWidgetBeShownOnHomeScreen() && bonusCards->CanRewardGiveBonusCardsRewards();
}

bool BonusCardsOffer::IsAdReady() const { return ads->IsReady(VideoAdInProgressType::BonusCards); }

bool BonusCardsOffer::PopBonusCardsRewardIfNecessary(Callback<> done) {
  const bool isPutOff = putOff && putOff.get() == bonusCards->BoxInProgress();
  if (hasOpened || (isPutOff && CanCollectAtHome()) || bonusCards->HasUselessBox() ||
      !ads->CanAutoPopupBonusCardsVideoAd())
    return false;
  hasOpened = true;
  ShowBonusCardsPopup(std::move(done));
  return true;
}

Task<> BonusCardsOffer::Offer(Callback<> done) {
  co_await client->Answered();
  if (!bonusCards->BoxInProgress()) Execute<commands::GenerateBonusCardsRewardInProgress_VexorAudit>();
  if (bonusCards->BoxInProgress()) {
    const std::optional<int> choice = co_await LetPlayerChoose();
    if (choice) co_await WatchAndOpen(*choice);
    else putOff = bonusCards->BoxInProgress();
  }
  Refresh();
  if (done) done();
}

Task<std::optional<int>> BonusCardsOffer::LetPlayerChoose() {
  const Ref<AdChooseRewardDialog> dialog = co_await screenManager->GetScreen<AdChooseRewardDialog>();
  if (!dialog) co_return std::nullopt;
  Completion<std::optional<int>> answer;
  dialog->Setup(
      {.gachaBoxTO = bonusCards->BoxInProgress(),
       .OnLeft = {this, [answer]() mutable { answer.Set(std::nullopt); }},
       .OnWatchAdSelected = {this, [answer](vantor::model::GachaBoxTO*, int option) mutable { answer.Set(option); }}});
  dialog->Enter();
  co_return co_await answer;
}

// A newly won song is presented on the home screen, so go there first.
Task<> BonusCardsOffer::GoHome() {
  if (mainMenuController->SongFlowActive()) co_return;
  co_await mainMenuController->StartPlaySongFlow();
  co_await Wait(kBeforeBoxOpens);
}

Task<> BonusCardsOffer::WatchAndOpen(int choice) {
  Completion<Ref<logic::Transaction>> claimed;
  const Callback<> claim(this, [this, choice, claimed]() mutable {
    auto audit = New<commands::OpenBonusCardsRewardGachaBox_VexorAudit>(gameConfig->Root());
    audit->ChoiceIndex = choice;
    claimed.Set(client->ExecuteAndCaptureEvent<logic::Transaction>(audit));
  });
  if (!co_await ads->ShowVideoAdForBonusCardsSelection(choice, claim)) co_return;
  const Ref<logic::Transaction> cards = co_await claimed;
  if (!cards) co_return;
  Changed.Dispatch();
  if (!cards->FindStepsForType<logic::SongAddedTransactionStep>().empty()) co_await GoHome();
  Completion<> opened;
  boxOpener->ShowForUnseenTransaction(*cards, Completes(opened));
  co_await opened;
}

}  // namespace lumaro
