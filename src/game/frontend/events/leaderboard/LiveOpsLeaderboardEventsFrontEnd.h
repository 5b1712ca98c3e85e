#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace logic {
class CampaignSongsSystem;
class UserBeatmaps;
class UserTransactions;
class VantorTime;
class VexorLegacyClient;
}  // namespace logic
class EngineFactory;
class FeaturedSongOpener;
class LiveOpsEventsFrontEnd;
class LiveOpsLeaderboardEventsClient;
class LoadingScreenController;
class PlaySongScreenController;
class SongLeaderboardEvent_AttemptsLeftElement;
class TransactionStepRewarderHelper;
class VantorAudioState;

// What a player does in a leaderboard event beyond one widget. Each task lasts until its dialogs have gone.
class LiveOpsLeaderboardEventsFrontEnd final : public Object {
 public:
  using Game = logic::LiveOpsLeaderboardEvent;

  Task<> BuySong(Ref<Game> game, Ptr<config::BeatmapTemplate> beatmap);  // and joins with it, if the settings say so
  void Join(Game& game, config::BeatmapTemplate& beatmap);               // unless its segment is over
  // With an element, the attempt is seen to go out first.
  Task<> PlayEventOrShowEnergyPopup(Ref<Game> game,
                                    Ref<SongLeaderboardEvent_AttemptsLeftElement> livesElementToAnimate);

  Task<> OpenLeaderboard(Ref<Game> game);
  Task<> ShowEventInfoDialog(Ref<Game> game);
  Task<> ShowGachaRewardsDialog(Ref<Game> game);

  void TryEndEventIfRequired(Game& game);  // has the server rank a room whose time is up, and presents the outcome
  bool IsEnding() const { return isEnding; }

 private:
  template <class TDialog, class... A> Task<> Show(Ptr<assets::EngineAsset> asset, Ref<Game> game, A... arguments);
  Task<> EndLeaderboard(Ref<Game> game);
  bool CheckPlayable(const config::BeatmapTemplate* beatmap);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<FeaturedSongOpener> songOpener;
  Inject<ICoroutineRunner> coroutine;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsLeaderboardEventsClient> eventsClient;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<VantorAudioState> vantorAudioState;
  Inject<logic::CampaignSongsSystem> campaign;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
  bool isEnding = false;
};

}  // namespace lumaro
