#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class CampaignSongsSystem;
class TieredGachasSystem;
class UserBeatmaps;
class Transaction;
class UserVideoAds;
class VantorTime;
class VexorLegacyClient;
}  // namespace logic
class BuyingHelper;
class ConnectionNotice;
class EventPurchases;
class GenericRewardProcess;
class LiveOpsEventsFrontEnd;
class LiveOpsLeaderboardEventsClient;
class LoadingScreenController;
class PlaySongScreenController;
class RewardedAdButton;
class ScreenManager;
class SongLeaderboardEvent_AttemptsLeftElement;
class TransactionStepRewarderHelper;
class VantorAudioState;
class VideoAdShowHelper;
struct ShowPopupWithButtonsEvent;

// The actions and dialogs of a leaderboard event. Each task ends when its dialogs have closed.
class LiveOpsLeaderboardEventsFrontEnd final : public Object {
 public:
  using Game = logic::LiveOpsLeaderboardEvent;

  Task<bool> BuySong(Ref<Game> game, Ptr<config::BeatmapTemplate> beatmap);  // true: the player now owns the song
  void Join(Game& game, config::BeatmapTemplate& beatmap);                   // does nothing if the segment is over
  // With `livesElementToAnimate`, the used attempt is animated before the song starts.
  Task<> PlayEventOrShowEnergyPopup(Ref<Game> game,
                                    Ref<SongLeaderboardEvent_AttemptsLeftElement> livesElementToAnimate);
  // False shortly before the room's last songs begin: the player could no longer use an attempt that they buy.
  bool IsTimeForAnotherAttempt(const Game& game) const;

  Task<> OpenLeaderboard(Ref<Game> game);
  Task<> ShowEventInfoDialog(Ref<Game> game);
  // Shows the prize wheel, if the event has one. With `forceClaimAll`, the player cannot close it before all tickets
  // are used.
  Task<> ShowGachaRewardsDialog(Ref<Game> game, bool forceClaimAll);
  // Shows the prize wheel, while these tickets fly into the counter next to it.
  Task<> ShowTicketsAtWheel(Ref<Game> game, Ref<logic::Transaction> tickets);
  // Offers tickets for an ad, or hides the button if there is no ad. The tickets are passed to `onWatched`.
  void OfferTicketAd(RewardedAdButton& button, Game& game, Callback<Ref<logic::Transaction>> onWatched);
  Task<> ShowRewardInfo(Ref<Game> game, Ptr<config::BaseRewardTemplate> reward);  // for a prize of the wheel

  // If the room's time is up, asks the server for the final ranks and shows the result. Returns false if there is
  // nothing to end.
  bool TryEndEventIfRequired(Game& game);
  // For an event whose time is over. Its end takes the player's tickets. So the player first gets the tickets of the
  // last room, and uses all of them. Without a server, something can still be left afterwards.
  Task<> ClaimWhatIsLeft(Ref<Game> game);
  bool HasSomethingLeft(const Game& game) const;

 private:
  template <class TDialog, class... A> Task<> Show(Ref<Game> game, A... arguments);
  Task<bool> ConfirmBuying(int cost);
  Task<> ShowUnlockedSong(Ptr<config::BeatmapTemplate> beatmap, bool joinsNext);
  Task<> EndLeaderboard(Ref<Game> game);
  bool HasPrizesLeft(const Game& game) const;
  Task<> TellOfTicketsLeft(Ref<Game> game);
  Task<> LetTicketsFly(Ref<logic::Transaction> tickets);
  bool CheckPlayable(const config::BeatmapTemplate* beatmap);

  Inject<BuyingHelper> buyingHelper;
  Inject<ConnectionNotice> connection;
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
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignSongsSystem> campaign;
  Inject<logic::TieredGachasSystem> tieredGachas;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
