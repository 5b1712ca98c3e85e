#pragma once
#include "engine/Names.h"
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
class GenericRewardProcess;
class InteractionLocker;
class PlaySongScreenController;
class PlaySongScreenModel;
class ScreenManager;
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

  // Whether anything has begun or ended. One run at a time; rewards that would be lost are presented first.
  Task<bool> UpdateEventStartsAndEnds(Kinds kinds = Kinds::All);
  void SuspendEndingOfEventsWhileGoingIntoRhythmGame();  // a song must find the event that it was started for
  void ResetEndingOfEventsWhileGoingIntoRhythmGame() { canEndEvents = true; }

  void StartRhythmGameForEvent(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap, bool fromHomeScreen);
  bool IsLastPlayedEvent(const logic::LiveOpsEvent& game) const { return lastStartedRhythmGameForEvent.get() == &game; }
  const Ptr<config::BeatmapTemplate>& LastStartedBeatmapForEvent() const { return lastStartedBeatmapForEvent; }
  void ClearLastStartedRhythmGame();
  Task<> AnimateSeasonPassXp(Ref<RectTransform> from);  // of the last song; its grade and stars count as seen, too

  Task<> ClaimAllRewardsTask(Ref<logic::LiveOpsTotaliserEvent> totaliser);

  struct TabBadge {
    bool shown = false;
    int count = 0;  // of prizes that wait
  };
  TabBadge GetTabBadge() const;

  void OnInjected() override;

 private:
  Task<> WaitForServer();
  Task<> EndEvent(Ref<logic::LiveOpsEvent> event);
  bool TryStartEvent(const logic::LiveOpsEventStartAndEnd& scheduled);
  Task<> ShowEventEndedScreenAndClaimRewards(Ref<logic::LiveOpsTotaliserEvent> totaliser);

  Inject<config::GameConfig> gameConfig;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<InteractionLocker> interactionLocker;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PlaySongScreenModel> playSongScreenModel;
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
