#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"

#include "game/frontend/boxes/FeaturedSongOpener.h"
#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_AttemptsLeftElement.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_BuySongDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_InfoDialog.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_OutOfAttemptsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_ClaimRewardsDialog.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/transactions/TransactionStep.h"
#include "logic/transactions/UserTransactions.h"
#include "logic/utilities/VantorTime.h"
#include "model/vantor.commands.h"

namespace lumaro {

using FrontEnd = LiveOpsLeaderboardEventsFrontEnd;

static constexpr const char* kEndLock = "SongLeaderboardEvent.EndLeaderboard";
static constexpr float kAttemptGoesOut = 0.6f;  // seconds

// ---- Dialogs

template <class TDialog, class... A>
Task<> FrontEnd::Show(Ptr<assets::EngineAsset> asset, Ref<Game> game, A... arguments) {
  const Ref<TDialog> dialog = co_await engineFactory->InstantiateOnDialogLayer<TDialog>(asset);
  if (!dialog) co_return;
  dialog->Setup(*game, arguments...);
  co_await dialog->ShowOnce();
}

Task<> FrontEnd::OpenLeaderboard(Ref<Game> game) {
  return Show<SongLeaderboardEvent_LeaderboardDialog>(game->Settings().leaderboardDialog(), game);
}
Task<> FrontEnd::ShowEventInfoDialog(Ref<Game> game) {
  return Show<SongLeaderboardEvent_InfoDialog>(game->Settings().eventInfoDialog(), game);
}

Task<> FrontEnd::ShowGachaRewardsDialog(Ref<Game> game) {
  vantorAudioState->LiveOpsEventWheelEnter();
  co_await Show<SongLeaderboardEvent_ClaimRewardsDialog>(game->Settings().gachaClaimRewardsDialog(), game);
  vantorAudioState->ChangeMenuAudioSubFlowState(VantorAudioState::eMenuAudioSubFlowState::EventsTab);
}

// ---- Songs

bool FrontEnd::CheckPlayable(const config::BeatmapTemplate* beatmap) {
  if (campaign->IsUserPlayable(beatmap)) return true;
  playSongScreenController->ShowDisabledSongAttemptScreen(beatmap);
  return false;
}

Task<> FrontEnd::BuySong(Ref<Game> game, Ptr<config::BeatmapTemplate> beatmap) {
  if (beatmaps->IsOwned(beatmap.get()) || !game->GetBeatmapSetInCurrentSegment(*beatmap) ||
      !CheckPlayable(beatmap.get()))
    co_return;
  co_await Show<SongLeaderboardEvent_BuySongDialog>(game->Settings().buySongDialog(), game, beatmap);
  if (!beatmaps->IsOwned(beatmap.get())) co_return;
  co_await songOpener->ShowOpenFor({beatmap}, /*forceUnlockInteractions=*/false, /*gotoMainMenu=*/false);
  if (game->Settings().autoJoinAfterBuyingSong) Join(*game, *beatmap);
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
    co_await Show<SongLeaderboardEvent_OutOfAttemptsDialog>(game->Settings().outOfAttemptsDialog(), game);
  } else if (livesElementToAnimate) {
    const InteractionLock lock(*eventBus, /*lockId=*/"");
    livesElementToAnimate->ShowAttemptUsed(*game);
    co_await Wait(kAttemptGoesOut);
  }
  if (game->CanPlayMore()) liveOpsEventsFrontEnd->StartRhythmGameForEvent(*game, *song, /*fromHomeScreen=*/false);
}

// ---- The end of a room

void FrontEnd::TryEndEventIfRequired(Game& game) {
  if (isEnding || !game.CanEndLeaderboardNow() || loadingScreenController->Showing() ||
      vexorClient->WaitingForRpcResult())
    return;
  coroutine->StartCoroutine(EndLeaderboard(&game));
}

// A refusal is not answered: it ends the session, and the lock with it.
Task<> FrontEnd::EndLeaderboard(Ref<Game> game) {
  isEnding = true;
  InteractionLock lock(*eventBus, kEndLock);
  Completion<Ptr<logic::VexorRpcResponse>> answered;
  vexorClient->Request(
      NewCommand<vantor::commands::EndShowdown_VexorRpcReq>(*game),
      {this, [answered](const logic::VexorResponseResult& result) mutable { answered.Set(result.Response); }});
  const Ptr<logic::VexorRpcResponse> response = co_await answered;
  lock.End();
  isEnding = false;
  transactionStepHelper->SendTransactionStepsSeenAudit(  // the dialog names the tickets
      transactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongLeaderboardEvent));

  const auto* ended = As<vantor::commands::EndShowdown_VexorRpcResp>(response.get());
  if (!ended || !ended->showdownTO || game->CanEndEventNow()) co_return;  // he has not played, or comes far too late
  eventsClient->GetDataProvider(*game).OnShowdownDataLoaded(ended->showdownTO);
  vantorAudioState->LiveOpsLeaderboardEventResultsEnter();
  co_await Show<SongLeaderboardEvent_LeaderboardEndedDialog>(game->Settings().leaderboardEndedDialog(), game);
  co_await ShowGachaRewardsDialog(game);
}

}  // namespace lumaro
