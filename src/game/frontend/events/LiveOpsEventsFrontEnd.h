#pragma once
#include "engine/EngineClasses.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class HardGates;
class LiveOpsEvent;
class LiveOpsEventSchedules;
class LiveOpsTotaliserEvent;
class UserLiveOpsEvents;
class UserSeasons;
class UserTransactions;
class VantorTime;
class VexorLegacyClient;
struct LiveOpsEventStartAndEnd;
}  // namespace logic
class CurrencyCollector;
class GameCanvas;
class GenericRewardProcess;
class InteractionLocker;
class PlaySongScreenController;
class PlaySongScreenModel;
class RewardDetails;
class ScreenManager;
class SeasonGainElement;
class TransactionStepRewarderHelper;
class UserRoostersClient;
struct ContextEnabledEvent;
struct GotoRhythmGame_Event;
struct SetMainMenuBackgroundEvent;

// What all kinds of event need of the menus: they begin and end by the calendar, and songs are started for them.
// The rules never do the former by themselves: whoever is about to show events asks here first.
class LiveOpsEventsFrontEnd final : public Object {
 public:
  // A shuffle draws its songs when it begins: that waits until the player looks at the events tab.
  enum class Kinds { All, AllButShuffles };
  static bool IsOfKinds(const liveopseventconfig::BaseLiveOpsEventTemplate& event, Kinds kinds);

  // Returns whether anything has begun or ended. One run at a time. Rewards that would be lost are presented first, as
  // soon as no other dialog is open and input is on: the caller must hold no input lock.
  Task<bool> UpdateEventStartsAndEnds(Kinds kinds = Kinds::All);
  void SuspendEndingOfEventsWhileGoingIntoRhythmGame();  // a song must find the event that it was started for
  void ResetEndingOfEventsWhileGoingIntoRhythmGame() { canEndEvents = true; }

  void StartRhythmGameForEvent(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap, bool fromHomeScreen);
  bool IsLastPlayedEvent(const logic::LiveOpsEvent& game) const { return lastStartedRhythmGameForEvent.get() == &game; }
  const Ptr<config::BeatmapTemplate>& LastStartedBeatmapForEvent() const { return lastStartedBeatmapForEvent; }
  void ClearLastStartedRhythmGame();
  // Season points of the last song fly into the bar. Its grade and stars count as seen, too.
  Task<> AnimateSeasonPassXp(Ref<RectTransform> from, Ref<SeasonGainElement> seasonGain);

  Task<> ClaimAllRewardsTask(Ref<logic::LiveOpsTotaliserEvent> totaliser);
  Task<> ClaimRewardAndWait(Ref<logic::LiveOpsTotaliserEvent> totaliser, int rewardIndex);  // until it has been shown

  struct TabBadge {
    bool shown = false;
    int count = 0;  // of prizes that wait
  };
  TabBadge GetTabBadge() const;

  void OnInjected() override;

 private:
  Task<> WaitForServer();
  Task<> WaitForFreeScreen();
  Task<bool> EndEvents(Kinds kinds);
  void EndEvent(logic::LiveOpsEvent& event);
  bool TryStartEvent(const logic::LiveOpsEventStartAndEnd& scheduled);
  Task<> ShowEventEndedScreenAndClaimRewards(Ref<logic::LiveOpsTotaliserEvent> totaliser);
  void ShowHardGateDialog(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap);

  Inject<config::GameConfig> gameConfig;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GameCanvas> uiCanvas;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<InteractionLocker> interactionLocker;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<RewardDetails> rewardDetails;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<UserRoostersClient> roostersClient;
  Inject<Signal<ContextEnabledEvent>> backInMenus;
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::HardGates> hardGates;
  Inject<logic::LiveOpsEventSchedules> liveOpsEventSchedules;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<logic::LiveOpsEvent> lastStartedRhythmGameForEvent;
  Ptr<config::BeatmapTemplate> lastStartedBeatmapForEvent;
  bool canEndEvents = true, isRunningEventStartAndEndCoroutine = false;
};

}  // namespace lumaro
