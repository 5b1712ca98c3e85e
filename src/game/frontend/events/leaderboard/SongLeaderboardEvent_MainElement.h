#pragma once
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/leaderboard/PlaylistBoxButton.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserLiveOpsEvents;
class VantorTime;
}  // namespace logic
class EngineFactory;
class FlowMotion;
class FlowMultiToggle;
class GameCanvas;
class InteractionLocker;
class LiveOpsEventsFrontEnd;
class LiveOpsLeaderboardEventDataProvider;
class LiveOpsLeaderboardEventsClient;
class LiveOpsLeaderboardEventsFrontEnd;
class MiniLeaderboardView;
class NoxAudio;
class RewardedAdButton;
class SongInfoElement;
class SongLeaderboardEvent_AttemptsLeftElement;
class SongLeaderboardEvent_TimeDisplay;
class SwayText;
class TimeElement;
class UIButton;
class VideoAdShowHelper;
struct FtueTriggerEvent;

// The card of a leaderboard event in the events tab. It shows the current phase of a segment: choose a song, wait for
// other players, play, wait for the final ranks, wait for the next segment.
class SongLeaderboardEvent_MainElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay(Ref<SeasonGainElement> seasonGain) override;
  void HandleAudioFocusStart() override;
  void HandleAudioFocusEnd() override;

  void OnInjected() override;
  void OnUpdate() override;

 private:
  // The names are also the names of the states in the template.
  enum class Phase {
    notJoined,
    joining,
    joined,
    joined_playedAll,
    joined_cooloff,
    ending,
    ended_moreSoon,
    ended_lastSong
  };

  logic::LiveOpsLeaderboardEvent& Event() const;
  LiveOpsLeaderboardEventDataProvider& Room() const;
  Phase FindPhase() const;
  static bool IsInRoom(Phase phase) { return phase >= Phase::joined && phase <= Phase::joined_cooloff; }
  bool IsOver() const;  // the event has ended, and the screen will remove this card
  DateTime EndOfRoomPhase() const;
  void UpdateState();
  void OnPhaseChanged(Phase before);
  Task<> ScrollIntoView();
  void PlayPhaseSound();
  void PopulateSongs(int segmentIndex, bool canJoin);
  void ShowRoom();
  void OfferTicketAd();
  Task<> ShowLeaderboard();
  Task<> AnimateRanks();

  Inject<config::GameConfig> gameConfig;
  Inject<GameCanvas> uiCanvas;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EngineFactory> engineFactory;
  Inject<InteractionLocker> interactionLocker;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher;
  Inject<VideoAdShowHelper> videoAdShowHelper;
  Inject<logic::LeaderboardEventBundleBoxSystem> playlistBoxes;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::VantorTime> vantorTime;
  // One state for each phase, and "inRoom", "canPlay", "showRefreshTimer", "hasAudioFocus", "hasRewards" (tickets for
  // the prize wheel), "canBuyPlaylistBox", and while the player can join "notJoined_1song" or "notJoined_2song".
  Ref<FlowMultiToggle> state;
  Ref<SongLeaderboardEvent_SongElement> songPrefab;
  Ref<SongInfoElement> songInfoElement;
  Ref<TimeElement> currentPhaseTimeLeft;
  Ref<SongLeaderboardEvent_AttemptsLeftElement> energyElement;
  Ref<SongLeaderboardEvent_TimeDisplay> timeDisplay;
  Ref<MiniLeaderboardView> miniLeaderboardView;
  Ref<PlaylistBoxButton> playlistBox;
  Ref<UIButton> infoBtn, playBtn, leaderboardBtn;
  Ref<UIButton> rewardsBtn;  // opens the prize wheel
  Ref<RewardedAdButton> videoAdsForTokensBtn;
  Ref<SwayText> scoreText;  // the player's best score
  Ref<FlowMotion> firstIntro, justJoinedAni;
  std::string joinedFtueTrigger, endedFtueTrigger;
  std::vector<Ref<Graphic>> bannerBottomColorables;  // have the last colour of the event's banner
  LocalPrefabPool<SongLeaderboardEvent_SongElement> songElements;
  std::optional<Phase> shownPhase;
  int shownSegment = 0, shownSpins = 0;
  float secondsEnding = 0;  // how long the room has been waiting for its final ranks
  bool wasCovered = false, hasJustComeIn = false;
  TaskHandle rankAnimation;  // stops early when the player leaves the tab

 public:
  using Self = SongLeaderboardEvent_MainElement;
  using Authored =
      Fields<EventElement, &Self::state, &Self::songPrefab, &Self::songInfoElement, &Self::currentPhaseTimeLeft,
             &Self::energyElement, &Self::timeDisplay, &Self::miniLeaderboardView, &Self::playlistBox, &Self::infoBtn,
             &Self::playBtn, &Self::leaderboardBtn, &Self::rewardsBtn, &Self::videoAdsForTokensBtn, &Self::scoreText,
             &Self::firstIntro, &Self::justJoinedAni, &Self::joinedFtueTrigger, &Self::endedFtueTrigger,
             &Self::bannerBottomColorables>;
};

}  // namespace lumaro
