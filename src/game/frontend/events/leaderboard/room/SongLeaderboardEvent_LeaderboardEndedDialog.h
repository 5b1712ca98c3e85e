#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class Face;
class LeagueLeaderboardElement;
class LiveOpsLeaderboardEventsClient;
class LiveOpsLeaderboardEventsFrontEnd;
class UIButton;

// Shows the result of a room: the winners, the player's rank, and the tickets for that rank.
class SongLeaderboardEvent_LeaderboardEndedDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

 private:
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  std::vector<Ref<LeagueLeaderboardElement>> topRows;
  Ref<Face> face, ticketCountTxt;
  Ref<UIButton> leaderboardBtn;

 public:
  using Self = SongLeaderboardEvent_LeaderboardEndedDialog;
  using Authored = Fields<EventDialog, &Self::topRows, &Self::face, &Self::ticketCountTxt, &Self::leaderboardBtn>;
};

}  // namespace lumaro
