#pragma once
#include "engine/EngineClasses.h"
#include "game/frontend/events/RewardClaims.h"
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
class FreeMoment;
class LiveOpsLeaderboardEventsFrontEnd;
class PlaySongScreenController;
class PlaySongScreenModel;
class PostTransitionPopups;
class ScreenManager;
class SeasonGainElement;
class TransactionStepRewarderHelper;
struct ContextEnabledEvent;
struct GotoRhythmGame_Event;
struct SetMainMenuBackgroundEvent;

// What all kinds of events need in the menus. Starts and ends events according to the calendar, and starts songs for
// them. src/logic never starts or ends events by itself: call UpdateEventStartsAndEnds() before showing events.
class LiveOpsEventsFrontEnd final : public Object {
 public:
  enum class Kinds { All, AllButShuffles };  // a song shuffle is not shown on the home screen
  static bool IsOfKinds(const liveopseventconfig::BaseLiveOpsEventTemplate& event, Kinds kinds);

  // Returns whether an event has started or ended. Only one call runs at a time. Rewards that would otherwise be lost
  // are presented first. That waits until no dialog is open and no interaction lock is held, so the caller must not
  // hold one.
  Task<bool> UpdateEventStartsAndEnds(Kinds kinds = Kinds::All);
  // The same at once, for a page that is about to open. Events that still have something left go on until the next call
  // of UpdateEventStartsAndEnds().
  bool UpdateEventsWithNothingLeft(Kinds kinds = Kinds::All);
  void SuspendEndingOfEventsWhileGoingIntoRhythmGame();  // keeps the event running until the song has started
  void ResetEndingOfEventsWhileGoingIntoRhythmGame() { canEndEvents = true; }
  bool IsGoingIntoRhythmGame() const { return !canEndEvents; }

  void StartRhythmGameForEvent(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap, bool fromHomeScreen);
  bool IsLastPlayedEvent(const logic::LiveOpsEvent& game) const { return lastStartedRhythmGameForEvent.get() == &game; }
  // Whether the last song was played for this event and brought season points that have not been presented yet.
  bool HasXpGainsInLastPlay(const logic::LiveOpsEvent& game) const;
  const Ptr<config::BeatmapTemplate>& LastStartedBeatmapForEvent() const { return lastStartedBeatmapForEvent; }
  void ClearLastStartedRhythmGame();
  // Lets the season points of the last song fly into the season's bar. Marks its grade and its stars as seen, too.
  Task<> AnimateSeasonPassXp(Ref<RectTransform> from, Ref<SeasonGainElement> seasonGain);

  Task<> ClaimAllRewardsTask(Ref<logic::LiveOpsTotaliserEvent> totaliser);
  // Ends when the reward has been shown.
  Task<> ClaimRewardAndWait(Ref<logic::LiveOpsTotaliserEvent> totaliser, int rewardIndex);

  int CountSpinsLeft() const;  // of the prize wheels of all events; shown on the events tab

  void OnInjected() override;

 private:
  Task<> WaitForFreeScreen();
  bool HasSomethingLeft(const logic::LiveOpsEvent& event) const;
  Task<> PresentWhatIsLeft(Kinds kinds);
  void EndEvent(logic::LiveOpsEvent& event);
  bool TryStartEvent(const logic::LiveOpsEventStartAndEnd& scheduled);
  Task<> ShowEventEndedScreenAndClaimRewards(Ref<logic::LiveOpsTotaliserEvent> totaliser);
  RewardClaims::Claim ClaimOf(const Ref<logic::LiveOpsTotaliserEvent>& totaliser, int rewardIndex);
  void ShowHardGateDialog(logic::LiveOpsEvent& game, config::BeatmapTemplate& beatmap);

  Inject<config::GameConfig> gameConfig;
  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<FreeMoment> freeMoment;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<PostTransitionPopups> popups;
  Inject<RewardClaims> rewardClaims;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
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
