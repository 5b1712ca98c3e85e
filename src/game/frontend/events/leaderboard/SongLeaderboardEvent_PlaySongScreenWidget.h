#pragma once
#include "game/frontend/events/home/BasePlaySongScreenEventWidget.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class LiveOpsLeaderboardEvent;
}  // namespace logic
class MainMenuController;
class TimeElement;

// A leaderboard event at home: leads to its card, counts down while the player is in a room, and crows when he could
// join.
class SongLeaderboardEvent_PlaySongScreenWidget final : public BasePlaySongScreenEventWidget {
 public:
  void Setup(logic::LiveOpsEvent& event) override;
  void TransitionIn() override;

 private:
  void OnBtnClicked() override;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
  Ref<TimeElement> roomTimer;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardEvent;

 public:
  using Authored = Fields<BasePlaySongScreenEventWidget, &SongLeaderboardEvent_PlaySongScreenWidget::roomTimer>;
};

}  // namespace lumaro
