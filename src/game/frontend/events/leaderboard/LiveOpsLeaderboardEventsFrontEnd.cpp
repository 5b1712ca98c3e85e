#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"

#include "core/tasks/Completes.h"
#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_BuySongDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_InfoDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_OutOfAttemptsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardInfoDialog.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/widgets/Face.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using FrontEnd = LiveOpsLeaderboardEventsFrontEnd;

static constexpr TimeSpan kUntilAttemptBegins = TimeSpan::FromMilliseconds(60'000);  // an ad, and loading the song
static constexpr float kAttemptGoesOut = 1, kUntilWheelIsSeen = 0.5f;                // seconds

// ---- Dialogs

template <class TDialog, class... A>
Task<> FrontEnd::Show(Ref<Game> game, A... arguments) {
  const Ref<TDialog> dialog = co_await screenManager->GetScreen<TDialog>();
  if (!dialog) co_return;
  dialog->Setup(*game, arguments...);
  co_await dialog->ShowOnce();
}

Task<> FrontEnd::OpenLeaderboard(Ref<Game> game) { return Show<SongLeaderboardEvent_LeaderboardDialog>(game); }
Task<> FrontEnd::ShowEventInfoDialog(Ref<Game> game) { return Show<SongLeaderboardEvent_InfoDialog>(game); }

Task<> FrontEnd::ShowGachaRewardsDialog(Ref<Game> game, bool forceClaimAll) {
  if (!game->Template().gachaRewards) co_return;
  vantorAudioState->LiveOpsEventWheelEnter();
  co_await Show<SongLeaderboardEvent_ClaimRewardsDialog>(game, forceClaimAll);
  vantorAudioState->ChangeMenuAudioSubFlowState(VantorAudioState::eMenuAudioSubFlowState::EventsTab);
}

void FrontEnd::OfferTicketAd(RewardedAdButton& button, Game& game, Callback<Ref<logic::Transaction>> onWatched) {
  const auto* place = userVideoAds->Settings(&logic::UserVideoAds::Profile::liveOpsLeaderboardBuyPrizeTokenSettings);
  if (place)
    button.GetComponent<Face>()->SetText(
        SwayLang::GetTranslator("songleaderboard-ad-token-prize").Bind("count", place->prizeTokenCount).ToString());
  button.Offer(
      {.Place = VideoAdInProgressType::SongLeaderboardEventBuyPrizeTokens,
       .CanWatch = game.Template().gachaRewards && game.TicketCurrency() &&
                   videoAdShowHelper->ReadyToWatchAdForSongLeaderboardEventBuyToken(game),
       .ShowAd = {this,
                  [this, event = Ref<Game>(&game)] {
                    return videoAdShowHelper->ShowVideoAdForSongLeaderboardEventBuyToken(&event->BaseTemplate());
                  }},
       .OnWatched = std::move(onWatched)});
}

Task<> FrontEnd::ShowRewardInfo(Ref<Game> game, Ptr<config::BaseRewardTemplate> reward) {
  return Show<SongLeaderboardEvent_RewardInfoDialog>(game, reward);
}

// ---- Songs

bool FrontEnd::CheckPlayable(const config::BeatmapTemplate* beatmap) {
  if (campaign->IsUserPlayable(beatmap)) return true;
  playSongScreenController->ShowDisabledSongAttemptScreen(beatmap);
  return false;
}

// The segment can end while a dialog is open, so this checks again after each one.
Task<bool> FrontEnd::BuySong(Ref<Game> game, Ptr<config::BeatmapTemplate> beatmap) {
  const auto findForSale = [&] {
    return beatmaps->IsOwned(beatmap.get()) ? nullptr : game->GetBeatmapSetInCurrentSegment(*beatmap);
  };
  if (!findForSale() || !CheckPlayable(beatmap.get())) co_return false;
  if (game->Settings().buySongDialog()) {
    bool wantsIt = false;
    const Callback<> onBuy(this, [&wantsIt] { wantsIt = true; });
    co_await Show<SongLeaderboardEvent_BuySongDialog>(game, beatmap, onBuy);
    if (!wantsIt || !findForSale()) co_return false;
  }
  const int cost = game->GetBuySongCost(*findForSale());
  const Ptr<config::CurrencyDefinition> currency = game->BuySongCurrency();
  using enum IAPTrafficSource;
  const auto answer = co_await buyingHelper->CanAffordOrShowDialog(
      logic::CurrencyAmounts::Create(*currency, cost), SongLeaderboardEvent_BuySong);
  if (answer != BuyingHelper::PurchaseResult::Success) co_return false;
  if (cost > 0 && !co_await ConfirmBuying(cost)) co_return false;
  if (!findForSale()) co_return false;
  auto buy = New<vantor::commands::BuySongForLeaderboardEvent_VexorAudit>(beatmap->Root());
  buy->set_beatmap(beatmap.get());
  if (!co_await purchases->Buy(currency, cost, SongLeaderboardEvent_BuySong, buy)) co_return false;
  co_await ShowUnlockedSong(beatmap, game->Settings().autoJoinAfterBuyingSong);
  co_return true;
}

Task<bool> FrontEnd::ConfirmBuying(int cost) {
  Completion<bool> answer;
  const auto answers = [&](bool yes) { return Callback<>(this, [answer, yes]() mutable { answer.Set(yes); }); };
  ShowPopupWithButtonsEvent question;
  question.PrefabAsset = gameConfig->UIConfig->Screens->PopupConfirmScreen();
  question.Title = SwayLang::GetTranslator("songleaderboard-buysong-conf-title").ToString();
  question.Description = SwayLang::GetTranslator("songleaderboard-buysong-conf-desc").Bind("cost", cost).ToString();
  question.ButtonA = {
      .Text = SwayLang::GetTranslator("songleaderboard-buysong-conf-no").ToString(), .Action = answers(false)};
  question.ButtonB = {
      .Text = SwayLang::GetTranslator("songleaderboard-buysong-conf-yes").ToString(), .Action = answers(true)};
  question.DisableBackButton = true;  // the player must choose one of the buttons
  showPopup->Dispatch(question);
  co_return co_await answer;
}

Task<> FrontEnd::ShowUnlockedSong(Ptr<config::BeatmapTemplate> beatmap, bool joinsNext) {
  const Ref<SongUnlockedDialog> dialog = co_await screenManager->GetScreen<SongUnlockedDialog>();
  if (!dialog) co_return;
  Completion<> closed;
  dialog->Setup(beatmap, Completes(closed), /*forceUnlock=*/false);
  if (joinsNext) dialog->SetCustomContinueButtonText("songleaderboard-joinbtn");
  dialog->Enter();
  co_await closed;
}

void FrontEnd::Join(Game& game, config::BeatmapTemplate& beatmap) {
  const bool isOpen =
      time->Timestamp() < game.EventEndTime() && game.Data().leaderboardSegmentIndex < game.GetSegmentIndexNow();
  if (isOpen && game.GetBeatmapSetInCurrentSegment(beatmap) && CheckPlayable(&beatmap))
    eventsClient->JoinLeaderboard(game, beatmap);
}

Task<> FrontEnd::PlayEventOrShowEnergyPopup(
    Ref<Game> game, Ref<SongLeaderboardEvent_AttemptsLeftElement> livesElementToAnimate) {
  const Ptr<config::BeatmapTemplate> song = game->Data().leaderboardBeatmap();
  if (!song || !CheckPlayable(song.get()) || !beatmaps->IsOwned(song.get())) co_return;
  if (game->NumAttemptsLeft() < 1) {
    co_await Show<SongLeaderboardEvent_OutOfAttemptsDialog>(game);
  } else if (livesElementToAnimate) {
    const InteractionLock lock(*eventBus, /*lockId=*/"");
    livesElementToAnimate->ShowAttemptUsed(*game);
    co_await Wait(kAttemptGoesOut);
  }
  if (game->CanPlayMore()) liveOpsEventsFrontEnd->StartRhythmGameForEvent(*game, *song, /*fromHomeScreen=*/false);
}

bool FrontEnd::IsTimeForAnotherAttempt(const Game& game) const {
  return time->Timestamp() + kUntilAttemptBegins < game.LeaderboardWrapUpStartTime();
}

// ---- When a room ends

bool FrontEnd::TryEndEventIfRequired(Game& game) {
  if (!game.CanEndLeaderboardNow() || loadingScreenController->Showing()) return false;
  if (!eventsClient->GetDataProvider(game).IsEnding && connection->ServerAnswers())
    coroutine->StartCoroutine(EndLeaderboard(&game));
  return true;
}

Task<> FrontEnd::EndLeaderboard(Ref<Game> game) {
  LiveOpsLeaderboardEventDataProvider& room = eventsClient->GetDataProvider(*game);
  room.IsEnding = true;
  co_await vexorClient->Answered();
  Ref<logic::Transaction> tickets;
  Completion<Ptr<logic::VexorRpcResponse>> answered;
  vexorClient->RequestAndCaptureEvents<logic::Transaction>(
      NewCommand<vantor::commands::EndShowdown_VexorRpcReq>(*game),
      {this, [&tickets](const Ref<logic::Transaction>& granted) { tickets = granted; }},
      {this, [answered](const logic::VexorResponseResult& result) mutable { answered.Set(result.Response); }});
  const Ptr<logic::VexorRpcResponse> response = co_await answered;
  room.IsEnding = false;

  const auto* ended = As<vantor::commands::EndShowdown_VexorRpcResp>(response.get());
  const bool hasPlayed = game->BestScoreInt() > 0;
  if (hasPlayed && ended && ended->showdownTO) room.OnShowdownDataLoaded(ended->showdownTO);
  const bool showsResult = hasPlayed && game->Settings().leaderboardEndedDialog();
  const bool isEventOver = game->CanEndEventNow();  // then ClaimWhatIsLeft opens the wheel
  if (!showsResult || isEventOver) transactionStepHelper->SendAllTransactionStepsSeenAudit(tickets.get());
  if (!showsResult) co_return;
  vantorAudioState->LiveOpsLeaderboardEventResultsEnter();
  co_await Show<SongLeaderboardEvent_LeaderboardEndedDialog>(game);
  if (!isEventOver) co_await ShowTicketsAtWheel(game, tickets);
}

Task<> FrontEnd::ShowTicketsAtWheel(Ref<Game> game, Ref<logic::Transaction> tickets) {
  coroutine->StartCoroutine(LetTicketsFly(tickets));
  co_await ShowGachaRewardsDialog(game, /*forceClaimAll=*/false);
}

Task<> FrontEnd::LetTicketsFly(Ref<logic::Transaction> tickets) {
  co_await Wait(kUntilWheelIsSeen);
  co_await rewardProcess->ShowRewardsProcess({.Transaction = tickets});
}

Task<> FrontEnd::ClaimWhatIsLeft(Ref<Game> game) {
  if (!connection->ServerAnswers()) co_return;
  while (eventsClient->GetDataProvider(*game).IsEnding) co_await NextFrame();
  const VantorAudioState::eMenuAudioSubFlowState menu = vantorAudioState->GetCurrentSubflowState();
  const bool seesResult = game->CanEndLeaderboardNow() && game->BestScoreInt() > 0;  // its button leads to the wheel
  if (game->CanEndLeaderboardNow()) co_await EndLeaderboard(game);
  if (HasPrizesLeft(*game)) {
    if (!seesResult) co_await TellOfTicketsLeft(game);
    co_await ShowGachaRewardsDialog(game, /*forceClaimAll=*/true);
  }
  vantorAudioState->ChangeMenuAudioSubFlowState(menu);
  if (playSongScreenController->Active()) playSongScreenController->PlayCurrentSong();  // the wheel has stopped it
}

bool FrontEnd::HasSomethingLeft(const Game& game) const { return game.CanEndLeaderboardNow() || HasPrizesLeft(game); }

// The tickets of a player who has not taken part remain for the next contest. So that player is not interrupted.
bool FrontEnd::HasPrizesLeft(const Game& game) const {
  const bool tookPart = game.Data().leaderboardSegmentIndex >= 0;
  const Ptr<config::TieredGachaRewardsSet>& prizes = game.Template().gachaRewards;
  return tookPart && SpinsLeft(game) > 0 && prizes && game.Data().gachaData &&
         tieredGachas->CanPull(*prizes, *game.Data().gachaData);
}

Task<> FrontEnd::TellOfTicketsLeft(Ref<Game> game) {
  Completion<> read;
  ShowPopupWithButtonsEvent notice;
  notice.Title = Lang::Tran("songleaderboard-left-title");
  notice.Description =
      SwayLang::GetTranslator("songleaderboard-left").Bind("count", game->GachaClaimTicketsLeft()).ToString();
  notice.ButtonA = {
      .Text = Lang::Tran("songleaderboard-to-wheel"), .Action = Completes(read), .ActionAfterClose = true};
  notice.DisableBackButton = true;  // the task waits for the button
  showPopup->Dispatch(notice);
  co_await read;
}

}  // namespace lumaro
