#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class FlowMultiToggle;
class TimeElement;
class TimeElementCircleFill;

// Shows how long the player can still play in the room, and then the time until the ranks are final. States:
// "countdownActive", "wrapup", "noCountdown". When the ranks are final, it keeps its last state, because the screen
// around it changes a moment later.
class SongLeaderboardEvent_TimeDisplay final : public Component {
 public:
  void UpdateTime(logic::LiveOpsLeaderboardEvent& game);
  void TriggerOnEnterAudio();  // plays the sound for the remaining time

  void OnUpdate() override;

 private:
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;
  Ref<TimeElement> timeLeftElement;
  Ref<TimeElementCircleFill> timeLeftCircleFill;  // the remaining time as part of a circle
  Ref<logic::LiveOpsLeaderboardEvent> evtGame;
  bool isCountingDown = false;

 public:
  using Self = SongLeaderboardEvent_TimeDisplay;
  using Authored = Fields<Component, &Self::state, &Self::timeLeftElement, &Self::timeLeftCircleFill>;
};

}  // namespace lumaro
