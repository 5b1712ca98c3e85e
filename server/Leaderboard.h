#pragma once
#include "Players.h"

namespace lumaro::server {

// The players with a score on one leaderboard, the best first.
struct Leaderboard {
  struct Entry {
    const Player* player;
    int score;
  };
  Leaderboard(const Players& players, const std::string& name, const std::function<bool(const Player&)>& isRanked = {});
  Ptr<model::PlayerLeaderboardInfoTO> PlaceOf(const std::string& clide) const;  // null if the player has no score

  std::vector<Entry> entries;
};

}  // namespace lumaro::server
