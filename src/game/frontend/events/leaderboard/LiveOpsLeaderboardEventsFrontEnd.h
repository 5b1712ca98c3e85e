#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.h"

namespace lumaro {

namespace logic {
class CampaignSongsSystem;
class UserBeatmaps;
class Transaction;
class VantorTime;
class VexorLegacyClient;
}  // namespace logic
class BuyingHelper;
class EngineFactory;
class EventPurchases;
class GenericRewardProcess;
class LiveOpsEventsFrontEnd;
class LiveOpsLeaderboardEventsClient;
class LoadingScreenController;
class PlaySongScreenController;
class ScreenManager;
class SongLeaderboardEvent_AttemptsLeftElement;
class TransactionStepRewarderHelper;
class VantorAudioState;
struct ShowPopupWithButtonsEvent;

// What a player does in a leaderboard event beyond one widget. Each task lasts until its dialogs have gone.
class LiveOpsLeaderboardEventsFrontEnd final : public Object {
 public:
  using Game = logic::LiveOpsLeaderboardEvent;

  Task<bool> BuySong(Ref<Game> game, Ptr<config::BeatmapTemplate> beatmap);  // true: the player has got it
  void Join(Game& game, config::BeatmapTemplate& beatmap);                   // unless its segment is over
  // With an element, the attempt is seen to go out first.
  Task<> PlayEventOrShowEnergyPopup(Ref<Game> game,
                                    Ref<SongLeaderboardEvent_AttemptsLeftElement> livesElementToAnimate);

  Task<> OpenLeaderboard(Ref<Game> game);
  Task<> ShowEventInfoDialog(Ref<Game> game);
  // The wheel of prizes; nothing for an event without one. With `forceClaimAll` it stays until the tickets are used.
  Task<> ShowGachaRewardsDialog(Ref<Game> game, bool forceClaimAll);
  Task<> ShowRewardInfo(Ref<Game> game, Ptr<config::BaseRewardTemplate> reward);  // of the wheel

  // Has the server rank a room whose time is up, and presents the outcome. False: there is nothing to end now.
  bool TryEndEventIfRequired(Game& game);

 private:
  template <class TDialog, class... A> Task<> Show(Ptr<assets::EngineAsset> asset, Ref<Game> game, A... arguments);
  Task<bool> ConfirmBuying(int cost);
  Task<> ShowUnlockedSong(Ptr<config::BeatmapTemplate> beatmap, bool joinsNext);
  Task<> EndLeaderboard(Ref<Game> game);
  Task<> ShowTicketsWon(Ref<logic::Transaction> transaction);
  bool CheckPlayable(const config::BeatmapTemplate* beatmap);

  Inject<BuyingHelper> buyingHelper;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<EventPurchases> purchases;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutine;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsLeaderboardEventsClient> eventsClient;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ScreenManager> screenManager;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<VantorAudioState> vantorAudioState;
  Inject<logic::CampaignSongsSystem> campaign;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
