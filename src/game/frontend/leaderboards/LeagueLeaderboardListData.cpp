#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

#include "core/collections/ListQueries.h"

namespace lumaro {

int IndexOfUser(const LeaderboardRows& rows) {
  return IndexOf(rows, [](const Ref<LeagueLeaderboardListData>& row) { return row->IsUser; });
}

}  // namespace lumaro
