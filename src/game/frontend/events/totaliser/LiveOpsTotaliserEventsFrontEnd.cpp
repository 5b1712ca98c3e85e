#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"

#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/totaliser/TotaliserEvent_BoostBundleDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SwapSongDialog.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using FrontEnd = LiveOpsTotaliserEventsFrontEnd;
using MenuSound = VantorAudioState::eMenuAudioSubFlowState;

// ---- Dialogs

void FrontEnd::ShowMainDialog(Totaliser& game, MainMenuState fromMenu) {
  mainDialogOpenedFrom = fromMenu;
  roostersClient->SetSeen(game.GetStartedRoosterQuery());
  if (fromMenu == MainMenuState::PlaySong) appMusicSelector->StopMusic();
  OpenMainDialog(game, /*postResults=*/false, nullptr);
}

void FrontEnd::ShowMainDialogRewardFlow(Totaliser& game, const Ptr<config::BeatmapTemplate>& playedBeatmap) {
  appMusicSelector->StopMusic();
  OpenMainDialog(game, /*postResults=*/true, playedBeatmap);
}

bool FrontEnd::AreThereAnyRewardsPostResults() const {
  using enum logic::RewardSource;
  return !userTransactions->GetUnseenSteps<logic::CampaignGachaBoxSlotTransactionStep>(SongEnd).empty() ||
         !userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>(SongEnd).empty();
}

void FrontEnd::OpenMainDialog(Totaliser& game, bool postResults, const Ptr<config::BeatmapTemplate>& playedBeatmap) {
  const auto open =
      [this, game = Ref<Totaliser>(&game), postResults, playedBeatmap](TotaliserEvent_MainDialog* dialog) {
        if (!dialog || !dialog->CanEnter()) return;
        vantorAudioState->ChangeMenuAudioSubFlowState(MenuSound::LiveOpsTotaliserScreen);
        const Callback<> onLeft(
            this, postResults ? &FrontEnd::OnMainDialogClosedFromRewardFlow : &FrontEnd::OnMainDialogClosed);
        dialog->Setup(*game, postResults, /*hasRewardsToShow=*/postResults && AreThereAnyRewardsPostResults(), onLeft);
        if (playedBeatmap) dialog->AddLastPlayedSongToAnimate(*playedBeatmap);
        dialog->Enter();
      };
  screenManager->RequestScreen<TotaliserEvent_MainDialog>({this, open});
}

// After an event song the game returns to the events tab. A player who opened the dialog on the home screen goes back
// there.
void FrontEnd::OnMainDialogClosed() {
  const bool toHome = mainDialogOpenedFrom == MainMenuState::PlaySong;
  vantorAudioState->ChangeMenuAudioSubFlowState(toHome ? MenuSound::PlayTab : MenuSound::EventsTab);
  if (!toHome) return;
  if (!playSongScreenController->Active()) {
    mainMenuModel->AnimateInFromSongShown = false;  // the events tab has shown nothing of what the song gave
    runner->StartCoroutine(mainMenuController->StartPlaySongFlow());
    return;
  }
  playSongScreenController->PlayCurrentSong();
  playSongScreenController->ShowQueuedHardGateAnimation();
  mainMenuController->RefreshRoostering();
}

// While the dialog showed what the song gave, the events tab could not offer bonus cards.
void FrontEnd::OnMainDialogClosedFromRewardFlow() {
  OnMainDialogClosed();
  if (mainDialogOpenedFrom == MainMenuState::Events)
    runner->StartCoroutine(mainMenuController->StartEventsFlow(/*showRewardsIfPossible=*/true));
}

void FrontEnd::ShowInfoDialog(Totaliser& game) {
  screenManager->RequestScreen<TotaliserEvent_InfoDialog>(
      {this, [game = Ref<Totaliser>(&game)](TotaliserEvent_InfoDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(*game, /*opensFast=*/true);
         dialog->Enter();
       }});
}

// ---- Songs

Task<> FrontEnd::PlaySong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap) {
  if (IsBoostBundleDue(*game)) {
    const bool isHeldBack = hardGates->IsUserHardGated();
    boostOffers[game->Template().id] = {game->Data().totalPlayedBeatmapsCount, isHeldBack};
    if (!isHeldBack) co_await ShowBoostBundle(game, /*backAvailable=*/false);
  }
  // The event can have ended while the offer was open.
  const auto canStart = [&game, &beatmap] { return !game->CanEndEventNow() && game->IsBeatmapActive(beatmap.get()); };
  if (!canStart()) co_return;
  const Ref<TotaliserEvent_MainDialog> mainDialog = screenManager->Container().GetScreen<TotaliserEvent_MainDialog>();
  if (mainDialog && mainDialog->CanClose() && !co_await mainDialog->DisplayAnimationsWhenEventSongSelected()) co_return;
  if (canStart()) liveOpsEventsFrontEnd->StartRhythmGameForEvent(*game, *beatmap, /*fromHomeScreen=*/false);
}

bool FrontEnd::TryRefreshSongsIfRequired(Totaliser& game) {
  const DateTime now = vantorTime->Timestamp();
  if (game.Template().refreshDurationMsecs <= 0 || vexorClient->WaitingForResult()) return false;
  if (liveOpsEventsFrontEnd->IsGoingIntoRhythmGame()) return false;  // the song that starts must stay one of them
  if (now <= game.Data().nextRefreshTime() || now >= game.EventEndTime()) return false;
  vexorClient->Execute(NewCommand<vantor::commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit>(game));
  if (vantorTime->Timestamp() > game.Data().nextRefreshTime())
    throw Error("We still need to refresh songs after audit is called.");
  return true;
}

bool FrontEnd::CanRefreshSongs(const Totaliser& game) {
  return game.CanRefreshSongs() && (game.FreeToRefreshSongs() || game.PayToRefreshAllSongsCost() > 0);
}

Task<bool> FrontEnd::PayToRefreshSongs(Ref<Totaliser> game) {
  if (game->CanEndEventNow() || !CanRefreshSongs(*game)) co_return false;
  co_return co_await purchases->Buy(
      gameConfig->CommonCurrencies->HardCurrency(), game->PayToRefreshAllSongsCost(),
      IAPTrafficSource::TotaliserEvent_RefreshSongs,
      NewCommand<vantor::commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit>(*game));
}

Task<> FrontEnd::ShowSwapSong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap, Callback<> onSuccess) {
  if (!game->Settings().swapSongDialog()) {
    if (CanSwapSongViaAd(*game) && co_await SwapSongViaAd(*game, *beatmap)) onSuccess();
    co_return;
  }
  const Ref<TotaliserEvent_SwapSongDialog> dialog =
      co_await engineFactory->InstantiateOnDialogLayer<TotaliserEvent_SwapSongDialog>(
          game->Settings().swapSongDialog());
  if (!dialog) co_return;
  dialog->Setup(*game, *beatmap, onSuccess);
  co_await dialog->ShowOnce();
}

bool FrontEnd::CanSwapSongViaAd(const Totaliser& game) const {
  return game.CanShowSongSwapAd() && videoAdShowHelper->IsReady(VideoAdInProgressType::TotaliserEventSongReroll);
}

VideoAdShowHelper::Show FrontEnd::SwapSongViaAd(Totaliser& game, config::BeatmapTemplate& beatmap) {
  return videoAdShowHelper->ShowVideoAdGeneric([&game, &beatmap](VideoAdShowHelper::Ad& ad) {
    ad.WatchType = VideoAdInProgressType::TotaliserEventSongReroll;
    ad.set_LiveOpEvent(&game.BaseTemplate());
    ad.set_Beatmap(&beatmap);
  });
}

Task<bool> FrontEnd::SwapSongViaGem(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap) {
  const int price = game->Template().singleSongSwapGemCost;
  if (price <= 0 || game->CanEndEventNow() || !game->IsBeatmapActive(beatmap.get()) || !game->CanSwapSong())
    co_return false;
  auto swap = NewCommand<vantor::commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit>(*game);
  swap->set_beatmap(beatmap.get());
  co_return co_await purchases->Buy(
      gameConfig->CommonCurrencies->HardCurrency(), price, IAPTrafficSource::TotaliserEvent_SwapSong, swap);
}

// ---- Rewards and boosts

Task<> FrontEnd::ClaimTotaliserReward(Ref<Totaliser> game, int rewardIndex) {
  return liveOpsEventsFrontEnd->ClaimRewardAndWait(game, rewardIndex);
}

bool FrontEnd::CanBuyBoosts(const Totaliser& game) const {
  const auto isOfGame = [&](const Ref<logic::EventShopItem>& item) {
    return item->Event.get() == &game.BaseTemplate();
  };
  return std::ranges::any_of(totaliserEvtBoosterShopSystem->GetOfferedItems(), isOfGame);
}

bool FrontEnd::IsBoostBundleDue(const Totaliser& game) {
  const int played = game.Data().totalPlayedBeatmapsCount;
  const BoostOffer& offer = boostOffers[game.Template().id];
  if (game.NumberBoostersLeft() > 0 || played == offer.playedCountAtLastOffer || !CanBuyBoosts(game)) return false;
  const int sinceFirst = played - int(game.Settings().songsUntilInitialBundlePopupShow);
  const int period = game.Settings().songsPerBundlePopupShow;
  return offer.isHeldBack || sinceFirst == 0 || (sinceFirst > 0 && period > 0 && sinceFirst % period == 0);
}

Task<> FrontEnd::ShowBoostBundle(Ref<Totaliser> game, bool backAvailable) {
  const Ref<TotaliserEvent_BoostBundleDialog> dialog =
      co_await engineFactory->InstantiateOnDialogLayer<TotaliserEvent_BoostBundleDialog>(
          game->Settings().boostBundlePopupPrefab());
  if (!dialog) co_return;
  dialog->Setup(*game, totaliserEvtBoosterShopSystem->GetShopItemForEvent(game->BaseTemplate()), backAvailable);
  co_await dialog->ShowOnce();
}

}  // namespace lumaro
