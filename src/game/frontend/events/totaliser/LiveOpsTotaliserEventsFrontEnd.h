#pragma once
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class HardGates;
class TotaliserEvtBoosterShopSystem;
class UserTransactions;
class VantorTime;
class VexorLegacyClient;
}  // namespace logic
class AppMusicSelector;
class EngineFactory;
class EventPurchases;
class LiveOpsEventsFrontEnd;
class MainMenuController;
class PlaySongScreenController;
class ScreenManager;
class UserRoostersClient;
class VantorAudioState;

// The actions and dialogs of a totaliser event. The event's widgets call them.
class LiveOpsTotaliserEventsFrontEnd final : public Object {
 public:
  using Totaliser = logic::LiveOpsTotaliserEvent;

  void ShowMainDialog(Totaliser& game, MainMenuState fromMenu);
  // `playedBeatmap` is null if the song did not count for the event.
  void ShowMainDialogRewardFlow(Totaliser& game, const Ptr<config::BeatmapTemplate>& playedBeatmap);
  bool AreThereAnyRewardsPostResults() const;  // whether the last song gave something that has not been presented yet
  void ShowInfoDialog(Totaliser& game);

  // Sometimes an offer of boosts is shown before the song.
  Task<> PlaySong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);
  bool TryRefreshSongsIfRequired(Totaliser& game);  // replaces the songs when their time is up
  // Whether the player can replace them earlier, for free or for gems.
  static bool CanRefreshSongs(const Totaliser& game);
  Task<bool> PayToRefreshSongs(Ref<Totaliser> game);
  // Opens the dialog to swap one song. If the settings name no dialog, an ad is shown at once.
  Task<> ShowSwapSong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap, Callback<> onSuccess);
  Task<bool> SwapSongViaGem(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);
  bool CanSwapSongViaAd(const Totaliser& game) const;
  VideoAdShowHelper::Show SwapSongViaAd(Totaliser& game, config::BeatmapTemplate& beatmap);
  Task<> ClaimTotaliserReward(Ref<Totaliser> game, int rewardIndex);  // ends when the reward has been shown

  bool CanBuyBoosts(const Totaliser& game) const;
  // Ends when the dialog has closed. With `backAvailable` false, the dialog has no back button.
  Task<> ShowBoostBundle(Ref<Totaliser> game, bool backAvailable);

 private:
  // The automatic offer of boosts of one event.
  struct BoostOffer {
    int playedCountAtLastOffer = -1;
    bool isHeldBack = false;  // the offer was due while the player could not play
  };
  void OpenMainDialog(Totaliser& game, bool postResults, const Ptr<config::BeatmapTemplate>& playedBeatmap);
  void OnMainDialogClosed();
  void OnMainDialogClosedFromRewardFlow();
  bool IsBoostBundleDue(const Totaliser& game);

  Inject<config::GameConfig> gameConfig;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<EngineFactory> engineFactory;
  Inject<EventPurchases> purchases;
  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuController> mainMenuController;
  Inject<MainMenuModel> mainMenuModel;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ScreenManager> screenManager;
  Inject<UserRoostersClient> roostersClient;
  Inject<VantorAudioState> vantorAudioState;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::HardGates> hardGates;
  Inject<logic::TotaliserEvtBoosterShopSystem> totaliserEvtBoosterShopSystem;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  MainMenuState mainDialogOpenedFrom = MainMenuState::Events;
  OrderedMap<std::uint32_t, BoostOffer> boostOffers;  // keyed by event id
};

}  // namespace lumaro
