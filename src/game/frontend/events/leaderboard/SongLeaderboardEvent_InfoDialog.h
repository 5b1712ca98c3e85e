#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class VantorTime;
}  // namespace logic
class EngineFactory;
class FlowMultiToggle;
class SongLeaderboardEvent_SongElement;
class TimeElement;

// One segment in the list of all. States: "notstarted", "started", "played", "ended".
class SongLeaderboardEvent_InfoSongItem final : public Component {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& event, int index);

  void OnUpdate() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::VantorTime> time;
  Ref<SongLeaderboardEvent_SongElement> songPrefab;
  Ref<TimeElement> timeElement;
  Ref<FlowMultiToggle> state;
  Ref<logic::LiveOpsLeaderboardEvent> game;
  int segmentIndex = 0;
  std::string_view shownState;

 public:
  using Self = SongLeaderboardEvent_InfoSongItem;
  using Authored = Fields<Component, &Self::songPrefab, &Self::timeElement, &Self::state>;
};

// How a leaderboard event is played, and the songs of each of its segments.
class SongLeaderboardEvent_InfoDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

 private:
  Ref<SongLeaderboardEvent_InfoSongItem> itemPrefab;

 public:
  using Authored = Fields<EventDialog, &SongLeaderboardEvent_InfoDialog::itemPrefab>;
};

}  // namespace lumaro
