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
class PaperFlakes;
class UIButton;

// Shows the result of a room: the contest and its song, the winners, the player's rank, and the tickets for that rank.
// Celebrates a first place.
class SongLeaderboardEvent_LeaderboardEndedDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);
  void OnTransitionInComplete() override;

 private:
  bool IsOutOfTime() const override { return false; }  // a player who returns after the event still sees their rank

  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents;
  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  std::vector<Ref<LeagueLeaderboardElement>> topRows;
  Ref<LeagueLeaderboardElement> ownRow;  // only shown to a player who is in none of the others
  Ref<Face> face, ticketCountTxt;
  Ref<Face> continueBtn;  // usually leads to the prize wheel
  Ref<UIButton> leaderboardBtn;
  Ref<PaperFlakes> flakes;

 public:
  using Self = SongLeaderboardEvent_LeaderboardEndedDialog;
  using Authored = Fields<EventDialog, &Self::topRows, &Self::ownRow, &Self::face, &Self::ticketCountTxt,
                          &Self::continueBtn, &Self::leaderboardBtn, &Self::flakes>;
};

}  // namespace lumaro
