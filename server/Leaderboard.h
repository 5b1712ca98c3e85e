#pragma once
#include "Players.h"

namespace lumaro::server {

// All who have a score on one board, the best first.
struct Leaderboard {
  struct Entry {
    const Player* player;
    int score;
  };
  Leaderboard(const Players& players, const std::string& name, const std::function<bool(const Player&)>& isRanked = {});
  Ptr<model::PlayerLeaderboardInfoTO> PlaceOf(const std::string& clide) const;  // none without a score

  std::vector<Entry> entries;
};

}  // namespace lumaro::server
