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

// Before a song of a room: whom there is to beat. Who hesitates until the room's time is up is told so, and does not
// start.
class SongLeaderboardEvent_SongIntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 public:
  void OnLateUpdate() override;

 private:
  void Populate(logic::LiveOpsEvent& event) override;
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
