#pragma once
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class HardGates;
class TotaliserEvtBoosterShopSystem;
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

// All that a player does in a totaliser event: its widgets show and pass on to here.
class LiveOpsTotaliserEventsFrontEnd final : public Object {
 public:
  using Totaliser = logic::LiveOpsTotaliserEvent;

  void ShowMainDialog(Totaliser& game, MainMenuState fromMenu);
  // none: it did not count
  void ShowMainDialogRewardFlow(Totaliser& game, const Ptr<config::BeatmapTemplate>& playedBeatmap);
  void ShowInfoDialog(Totaliser& game);

  // Now and then an offer of boosts comes first.
  Task<> PlaySong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);
  bool TryRefreshSongsIfRequired(Totaliser& game);     // when their time is up
  static bool CanRefreshSongs(const Totaliser& game);  // before their time: for free, or for gems
  Task<bool> PayToRefreshSongs(Ref<Totaliser> game);
  // In a dialog, or at once for an ad where the settings name no dialog.
  Task<> ShowSwapSong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap, Callback<> onSuccess);
  Task<bool> SwapSongViaGem(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);
  bool CanSwapSongViaAd(const Totaliser& game) const;
  VideoAdShowHelper::Show SwapSongViaAd(Totaliser& game, config::BeatmapTemplate& beatmap);
  Task<> ClaimTotaliserReward(Ref<Totaliser> game, int rewardIndex);  // until it has been shown

  bool CanBuyBoosts(const Totaliser& game) const;
  // Until it has closed. Before a song it offers no way back.
  Task<> ShowBoostBundle(Ref<Totaliser> game, bool backAvailable);

 private:
  // The automatic offer of boosts, for each event.
  struct BoostOffer {
    int playedCountAtLastOffer = -1;
    bool isHeldBack = false;  // it was due while the player could not play
  };
  void OpenMainDialog(Totaliser& game, bool postResults, const Ptr<config::BeatmapTemplate>& playedBeatmap);
  void OnMainDialogClosed();
  bool IsBoostBundleDue(const Totaliser& game);

  Inject<config::GameConfig> gameConfig;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<EngineFactory> engineFactory;
  Inject<EventPurchases> purchases;
  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ScreenManager> screenManager;
  Inject<UserRoostersClient> roostersClient;
  Inject<VantorAudioState> vantorAudioState;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::HardGates> hardGates;
  Inject<logic::TotaliserEvtBoosterShopSystem> totaliserEvtBoosterShopSystem;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  MainMenuState mainDialogOpenedFrom = MainMenuState::Events;
  OrderedMap<std::uint32_t, BoostOffer> boostOffers;  // by the event's id
};

}  // namespace lumaro
