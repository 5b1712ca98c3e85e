#pragma once
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/leaderboard/PlaylistBoxButton.h"
#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class EngineFactory;
class FlowMultiToggle;
class GameCanvas;
class InteractionLocker;
class LiveOpsEventsFrontEnd;
class LiveOpsLeaderboardEventDataProvider;
class LiveOpsLeaderboardEventsClient;
class LiveOpsLeaderboardEventsFrontEnd;
class MiniLeaderboardView;
class NoxAudio;
class SongInfoElement;
class SongLeaderboardEvent_AttemptsLeftElement;
class SongLeaderboardEvent_TimeDisplay;
class TimeElement;
class UIButton;

// A leaderboard event's card in the events tab. It follows the clock through the phases of a segment: choose a song,
// wait for rivals, play against them, wait for the ranks, wait for the next segment.
class SongLeaderboardEvent_MainElement final : public EventElement {
 public:
  void SetupForAnimateIn() override;
  Task<> ShowLastPlay() override;

  void OnInjected() override;
  void OnUpdate() override;

 private:
  // As the states of the template are called.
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
  void UpdateState();
  void PlayPhaseSound();
  void PopulateSongs(int segmentIndex, bool canJoin);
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
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;  // a state for each phase, and "inRoom"
  Ref<SongLeaderboardEvent_SongElement> songPrefab;
  Ref<SongInfoElement> songInfoElement;
  Ref<TimeElement> currentPhaseTimeLeft;
  Ref<SongLeaderboardEvent_AttemptsLeftElement> energyElement;
  Ref<SongLeaderboardEvent_TimeDisplay> timeDisplay;
  Ref<MiniLeaderboardView> miniLeaderboardView;
  Ref<PlaylistBoxButton> playlistBox;
  Ref<UIButton> infoBtn, playBtn, leaderboardBtn, rewardsBtn;
  LocalPrefabPool<SongLeaderboardEvent_SongElement> songElements;
  std::optional<Phase> shownPhase;
  int shownSegment = 0;
  bool wasCovered = false, animatingRanks = false;

 public:
  using Self = SongLeaderboardEvent_MainElement;
  using Authored =
      Fields<EventElement, &Self::state, &Self::songPrefab, &Self::songInfoElement, &Self::currentPhaseTimeLeft,
             &Self::energyElement, &Self::timeDisplay, &Self::miniLeaderboardView, &Self::playlistBox, &Self::infoBtn,
             &Self::playBtn, &Self::leaderboardBtn, &Self::rewardsBtn>;
};

}  // namespace lumaro
