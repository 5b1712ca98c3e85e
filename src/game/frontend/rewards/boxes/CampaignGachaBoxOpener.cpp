#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"

#include "core/tasks/Completes.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/boxes/MoreSongs.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/shop.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro {

using namespace logic;

void CampaignGachaBoxOpener::OnInjected() {
  playSongScreenController->AnotherBoxFollows = {
      this, [this] { return openCaseFlow && openCaseFlow->HasAnotherBoxToOpen(); }};
}

template <class TAudit>
void CampaignGachaBoxOpener::Open(const Slot& slot, Callback<> opened) {
  if (!CanOpenOrShowDialog(slot)) return;
  auto audit = New<TAudit>(gameConfig->Root());
  audit->slotTemplate_id = slot.id;
  const Ref<Transaction> granted = vexorClient->ExecuteAndCaptureEvent<Transaction>(audit);
  if (!granted) return;
  const Callback<> finish{this, [this, opened = std::move(opened)] {
                            if (opened) opened();
                            ShowWhatElseCame();
                          }};
  if (granted->FindStepsForType<GachaBoxTransactionStep>().empty()) finish();
  else ShowForUnseenTransaction(*granted, finish);
}

// If the player has won all songs, a box gives something else. With the last song, saved cards also become something
// else. The home screen presents both like a gift.
void CampaignGachaBoxOpener::ShowWhatElseCame() {
  CurrencySteps payments =
      Held(userTransactions->GetUnseenSteps<CurrencyTransactionStep>(RewardSource::CampaignGachaBox));
  std::erase_if(payments, [](const auto& step) { return step->AmountGained() > 0; });
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(payments);
  if (userTransactions->HasUnseenTransactions()) popups->ShowPostTransitionPopupsIfNotAlready();
}

void CampaignGachaBoxOpener::StartOpening(const Slot& slot, Callback<> opened) {
  Open<commands::OpenCampaignGachaBox_VexorAudit>(slot, std::move(opened));
}

void CampaignGachaBoxOpener::SkipOpening(const Slot& slot, Callback<> opened) {
  Open<commands::SkipOpeningOfCampaignGachaBox_VexorAudit>(slot, std::move(opened));
}

void CampaignGachaBoxOpener::ForceOpenSlot(const Slot& slot, Callback<> opened) {
  Open<commands::PayToForceOpenCampaignGachaBox_VexorAudit>(slot, std::move(opened));
}

bool CampaignGachaBoxOpener::CanOpenOrShowDialog(const Slot& slot) {
  return campaignGachaBoxSystem->HasContent(slot) || CanOpenOrShowDialog(campaignGachaBoxSystem->GetGachaBox(slot));
}

bool CampaignGachaBoxOpener::CanOpenOrShowDialog(const model::GachaBoxTO* box) {
  if (box && gachaBoxSystem->HasSongToGiveFrom(*box)) return true;
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupBoxScreen();
  popup.Title = Lang::Tran("campaignGachaBox-nosongs-title");
  popup.Description = Lang::Tran("campaignGachaBox-nosongs-body");
  if (const std::optional<int> stars = StarsForMoreSongs(*campaignSongs)) {
    popup.Title = MoreSongsText(*stars);
    popup.Description = Lang::Tran("box-more-songs-about");
  }
  popup.ButtonA.Text = Lang::Tran("campaignGachaBox-nosongs-btn");
  popupSignal->Dispatch(popup);
  return false;
}

void CampaignGachaBoxOpener::ShowForUnseenTransaction(
    const Transaction& transaction, Callback<> opened, Destination destination) {
  ShowForUnseenTransactionSteps(
      Held(transaction.FindStepsForType<GachaBoxTransactionStep>(YesNoAny::No)), std::move(opened), destination);
}

void CampaignGachaBoxOpener::ShowAgain(const Transaction* transaction, Callback<> opened, Destination destination) {
  if (transaction) ShowForUnseenTransaction(*transaction, std::move(opened), destination);
}

void CampaignGachaBoxOpener::ShowForUnseenTransactionSteps(BoxSteps steps, Callback<> opened, Destination destination) {
  runner->StartCoroutine(Show(std::move(steps), std::move(opened), destination));
}

Task<> CampaignGachaBoxOpener::Show(BoxSteps steps, Callback<> opened, Destination destination) {
  const PostTransitionPopups::Presentation presentation(popups);
  openerEvent->Dispatch({.Open = true});
  for (const Ref<GachaBoxTransactionStep>& step : steps) transactionsShown.push_back(step->ParentTransaction.get());
  if (!steps.empty()) co_await RunFlow(steps, destination);

  std::vector<config::CurrencyDefinition*> currenciesRewarded;
  for (const Ref<Transaction>& transaction : std::exchange(transactionsShown, {}))
    for (config::CurrencyDefinition* currency : transactionStepRewarderHelper->GetAllCurrenciesChanged(*transaction))
      currenciesRewarded.push_back(currency);
  co_await ShowLastSeenAmounts(currenciesRewarded);

  // Currency that came with the boxes but was not shown in the opening.
  const CurrencySteps money =
      Held(userTransactions->GetUnseenSteps<CurrencyTransactionStep>(RewardSource::CampaignGachaBox));
  co_await currencyCollector->CollectCurrencies(nullptr, money);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(money);
  openerEvent->Dispatch({.Open = false});
  if (opened) opened();
}

Task<> CampaignGachaBoxOpener::RunFlow(BoxSteps steps, Destination destination) {
  Completion<> closed;
  InteractionLock loading(*eventBus, "Gacha Box Opened");
  co_await ShowLastSeenAmounts({gameConfig->CommonCurrencies->HardCurrency()});
  openCaseFlow = co_await screenManager->GetScreen<OpenCaseFlow>();
  loading.End();
  if (!openCaseFlow) co_return;
  openCaseFlow->Setup(
      {.Boxes = std::move(steps),
       .PostOpenRecordBoxDestination = destination,
       .OnRecordBoxTransitionOutComplete = Completes(closed),
       .OnTransactionStepsSeen = {this,
                                  [this](const TransactionSteps& seen) {
                                    transactionStepRewarderHelper->SendTransactionStepsSeenAudit(seen);
                                  }},
       .OnCardChoiceMade = {this, &CampaignGachaBoxOpener::OnCardChoiceMade}});
  openCaseFlow->Enter();
  co_await closed;
}

Task<> CampaignGachaBoxOpener::ShowLastSeenAmounts(std::vector<config::CurrencyDefinition*> currencies) {
  if (currencies.empty()) co_return;
  const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>();
  if (!bar) co_return;
  for (config::CurrencyDefinition* currency : currencies) bar->UpdateCurrencyToLastSeenValue(currency);
}

void CampaignGachaBoxOpener::OnCardChoiceMade(
    GachaBoxTransactionStep* box, int claimOption, config::CaseTemplate* caseOption) {
  auto audit = New<commands::ClaimCards_VexorAudit>(gameConfig->Root());
  audit->transactionId = box->Uid();
  audit->claimOption = claimOption;
  audit->set_caseOption(caseOption);
  const Ref<Transaction> claimed = vexorClient->ExecuteAndCaptureEvent<Transaction>(audit);
  if (!claimed) return;
  transactionsShown.push_back(claimed);
  for (TransactionStep* step : claimed->FindSteps(YesNoAny::No)) {
    if (auto* filledCase = As<GachaBoxTransactionStep>(step)) openCaseFlow->AddBox(filledCase);
    if (As<CardsClaimedTransactionStep>(step) || As<CurrencyTransactionStep>(step))
      openCaseFlow->AddTransactionStepToCurrentFlow(step);
  }
}

}  // namespace lumaro
