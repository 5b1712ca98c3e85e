#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class FixedListLeaderboardView;
class FlowMultiToggle;
class LiveOpsLeaderboardEventsClient;
class LiveOpsLeaderboardEventsFrontEnd;
class SongInfoElement;
class SongLeaderboardEvent_AttemptsLeftElement;
class SongLeaderboardEvent_TimeDisplay;
class UIButton;

// Shows the complete leaderboard of the room, with live changes. The player can send an emoji or start the song.
class SongLeaderboardEvent_LeaderboardDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

  void OnInjected() override;
  void OnUpdate() override;

 private:
  bool IsOutOfTime() const override { return false; }  // the final ranks can be seen after the event
  logic::LiveOpsLeaderboardEvent& Game() const;
  void ShowRanks();
  Task<> Play();

  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Ref<FixedListLeaderboardView> leaderboardView;  // can be null
  Ref<SongInfoElement> songInfoElement;
  Ref<SongLeaderboardEvent_AttemptsLeftElement> energyElement;
  Ref<SongLeaderboardEvent_TimeDisplay> timeDisplay;
  Ref<UIButton> emoteButton, playButton;
  Ref<FlowMultiToggle> state;  // "playable", "ended"; can be null

 public:
  using Self = SongLeaderboardEvent_LeaderboardDialog;
  using Authored = Fields<EventDialog, &Self::leaderboardView, &Self::songInfoElement, &Self::energyElement,
                          &Self::timeDisplay, &Self::emoteButton, &Self::playButton, &Self::state>;
};

}  // namespace lumaro
