#pragma once
#include "game/frontend/events/BaseLiveOpsEventSongIntroOverlay.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class LiveOpsLeaderboardEvent;
}  // namespace logic
class GameController;
class IRhythmGameHUD;
class InteractionLocker;
class LiveOpsLeaderboardEventsClient;
class MiniLeaderboardView;
class ScreenManager;

// Shown before a song in a room: the scores to beat. If the room ends while the player waits here, the player is told
// so, and the song does not start.
class SongLeaderboardEvent_SongIntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 public:
  void OnLateUpdate() override;

 private:
  bool Populate(logic::LiveOpsEvent& event) override;
  void OnFadeOut() override { game = nullptr; }

  Inject<GameController> gameController;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<InteractionLocker> interactionLocker;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<ScreenManager> screenManager;
  Ref<MiniLeaderboardView> miniLeaderboardView;
  Ref<logic::LiveOpsLeaderboardEvent> game;

 public:
  using Authored =
      Fields<BaseLiveOpsEventSongIntroOverlay, &SongLeaderboardEvent_SongIntroOverlay::miniLeaderboardView>;
};

}  // namespace lumaro
