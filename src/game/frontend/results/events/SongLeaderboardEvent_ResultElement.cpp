#include "game/frontend/results/events/SongLeaderboardEvent_ResultElement.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/results/ResultsScoreRadialElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

void SongLeaderboardEvent_ResultElement::Setup(const GameResultPlayerData& result) {
  nextPlayerMarker->Owner()->SetActive(false);
  auto* event = liveOpsEvents->FindTyped<logic::LiveOpsLeaderboardEvent>(result.Setup().AssociatedLiveOpsEvent.get());
  if (!event) return;
  const LeaderboardRows rows = leaderboardEvents->GetDataProvider(*event).GetLatestLeaderboardUnSynced();
  const int userIndex = IndexOfUser(rows);
  if (userIndex < 0) return;
  const int target = rows[userIndex]->Position() - 1;
  for (const auto& row : rows) {
    if (target < 1 || row->Position() != target || row->Score() < 1) continue;
    nextPlayerMarker->Owner()->SetActive(true);
    nextPlayerMarker->Setup(row->Player(), row->Score());
    radialElement->PlaceElementOnRadial(*nextPlayerMarker, row->Score(), nextPlayerMarker->DistanceFromCenter);
    return;
  }
}

}  // namespace lumaro
