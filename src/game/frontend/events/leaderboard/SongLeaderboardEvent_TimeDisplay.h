#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class FlowMultiToggle;
class TimeElement;

// How long a room can still be played in, then how long until its ranks are final. States: "countdownActive", "wrapup".
class SongLeaderboardEvent_TimeDisplay final : public Component {
 public:
  void UpdateTime(logic::LiveOpsLeaderboardEvent& game);

  void OnUpdate() override;

 private:
  Inject<logic::VantorTime> vantorTime;
  Ref<FlowMultiToggle> state;
  Ref<TimeElement> timeLeftElement;
  Ref<logic::LiveOpsLeaderboardEvent> evtGame;
  std::optional<DateTime> nextAutoUpdate;

 public:
  using Self = SongLeaderboardEvent_TimeDisplay;
  using Authored = Fields<Component, &Self::state, &Self::timeLeftElement>;
};

}  // namespace lumaro
