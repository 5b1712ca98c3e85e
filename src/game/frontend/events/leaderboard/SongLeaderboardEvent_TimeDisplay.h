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

// How long a room can still be played in, then how long until its ranks are final. States: "countdownActive", "wrapup",
// "noCountdown".
class SongLeaderboardEvent_TimeDisplay final : public Component {
 public:
  void UpdateTime(logic::LiveOpsLeaderboardEvent& game);
  void TriggerOnEnterAudio();  // of what is left

  void OnUpdate() override;

 private:
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;
  Ref<TimeElement> timeLeftElement;
  Ref<TimeElementCircleFill> timeLeftCircleFill;  // the same as a share of the whole
  Ref<logic::LiveOpsLeaderboardEvent> evtGame;
  std::optional<DateTime> nextAutoUpdate;

 public:
  using Self = SongLeaderboardEvent_TimeDisplay;
  using Authored = Fields<Component, &Self::state, &Self::timeLeftElement, &Self::timeLeftCircleFill>;
};

}  // namespace lumaro
