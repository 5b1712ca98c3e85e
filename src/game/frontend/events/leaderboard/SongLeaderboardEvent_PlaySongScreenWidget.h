#pragma once
#include "game/frontend/events/home/BasePlaySongScreenEventWidget.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class LiveOpsLeaderboardEvent;
class UserCurrencies;
class VantorTime;
struct ShowdownStateChanged;
}  // namespace logic
class FlowMultiToggle;
class GradientCore;
class MainMenuController;
class SongLeaderboardEvent_AttemptsLeftElement;
class SongLeaderboardEvent_TimeDisplay;
class StreamableImageUI;
class SwayText;
class TimeElement;

// The home screen's button for a leaderboard event. It opens the event's card and shows its state: "started" before the
// first room, "activeWithAttempts" in a room, "activeNoAttempts" before a later room, "waiting" for the next segment,
// "complete".
class SongLeaderboardEvent_PlaySongScreenWidget final : public BasePlaySongScreenEventWidget {
 public:
  void Setup(logic::LiveOpsEvent& event) override;
  void TransitionIn() override { UpdateState(GetCurrentState()); }

  void OnInjected() override;
  void OnUpdate() override;

 private:
  void OnBtnClicked() override;
  std::string_view GetCurrentState() const;
  void UpdateState(std::string_view newState);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
  Inject<Signal<logic::ShowdownStateChanged>> stateChangedListener;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> states;
  Ref<SwayText> ticketCount;
  std::string ticketCountLoc;
  Ref<TimeElement> segmentTimer;
  Ref<SongLeaderboardEvent_TimeDisplay> currentLeaderboardTimer;
  Ref<SongLeaderboardEvent_AttemptsLeftElement> attemptsLeft;
  Ref<StreamableImageUI> bannerImage;  // can be null, and so can the gradient
  Ref<GradientCore> bannerGradient;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardEvent;
  std::string_view currentState;

 public:
  using Self = SongLeaderboardEvent_PlaySongScreenWidget;
  using Authored =
      Fields<BasePlaySongScreenEventWidget, &Self::states, &Self::ticketCount, &Self::ticketCountLoc,
             &Self::segmentTimer, &Self::currentLeaderboardTimer, &Self::attemptsLeft, &Self::bannerImage,
             &Self::bannerGradient>;
};

}  // namespace lumaro
