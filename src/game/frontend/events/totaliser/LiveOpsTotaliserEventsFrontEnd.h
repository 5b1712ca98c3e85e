#pragma once
#include "game/frontend/mainmenu/MainMenuModel.h"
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
class EngineFactory;
class EventPurchases;
class GenericRewardProcess;
class LiveOpsEventsFrontEnd;
class MainMenuController;
class PlaySongScreenController;
class RewardDetails;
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

  Task<> PlaySong(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);  // now and then after an offer of boosts
  bool TryRefreshSongsIfRequired(Totaliser& game);                             // when their time is up
  Task<bool> PayToRefreshSongs(Ref<Totaliser> game);
  Task<bool> SwapSongViaGem(Ref<Totaliser> game, Ptr<config::BeatmapTemplate> beatmap);
  Task<> ClaimTotaliserReward(Ref<Totaliser> game, int rewardIndex);  // until it has been shown

  bool CanBuyBoosts(const Totaliser& game) const;
  Task<> ShowBoostBundle(Ref<Totaliser> game);  // until it has closed

 private:
  void OpenMainDialog(Totaliser& game, bool postResults, const Ptr<config::BeatmapTemplate>& playedBeatmap);
  void OnMainDialogClosed();
  bool IsBoostBundleDue(const Totaliser& game) const;

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<EventPurchases> purchases;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<RewardDetails> rewardDetails;
  Inject<ScreenManager> screenManager;
  Inject<UserRoostersClient> roostersClient;
  Inject<VantorAudioState> vantorAudioState;
  Inject<logic::HardGates> hardGates;
  Inject<logic::TotaliserEvtBoosterShopSystem> totaliserEvtBoosterShopSystem;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  MainMenuState mainDialogOpenedFrom = MainMenuState::Events;
  int playedCountAtLastOffer = -1;
  bool isOfferHeldBack = false;  // it was due while the player could not play
};

}  // namespace lumaro
