#include "Leaderboard.h"

#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro::server {

Leaderboard::Leaderboard(const Players& players, const std::string& name,
                         const std::function<bool(const Player&)>& isRanked) {
  for (const auto& [clide, player] : players.All())
    if (const auto score = player.scores.find(name); score != player.scores.end() && (!isRanked || isRanked(player)))
      entries.push_back({&player, score->second});
  SortStable(entries, [](const Entry& a, const Entry& b) { return b.score <=> a.score; });
}

Ptr<model::PlayerLeaderboardInfoTO> Leaderboard::PlaceOf(const std::string& clide) const {
  const auto own = std::ranges::find_if(entries, [&](const Entry& entry) { return entry.player->clide == clide; });
  if (own == entries.end()) return nullptr;
  auto place = New<model::PlayerLeaderboardInfoTO>();
  place->score = own->score;
  place->position = static_cast<int>(own - entries.begin()) + 1;
  // The best player's percentile is the lowest.
  place->percentile = 100 * place->position / static_cast<int>(entries.size());
  return place;
}

}  // namespace lumaro::server
