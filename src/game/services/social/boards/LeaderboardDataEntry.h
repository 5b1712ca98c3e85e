#pragma once
#include "game/services/social/SocialPlayer.h"

namespace lumaro::logic {
class UserBeatmaps;
struct LeaderboardInfo;
}  // namespace lumaro::logic

namespace lumaro {

// One row of a leaderboard.
class LeaderboardDataEntry final : public Object {
 public:
  LeaderboardDataEntry() = default;  // a placeholder for a row that is being loaded
  LeaderboardDataEntry(SocialPlayer& player, int score) : Loaded(true), Player(&player), Score(score) {}

  bool Loaded = false;
  int Position = 0;    // counted from 1
  int Percentile = 0;  // only for the local player on large boards
  Ref<SocialPlayer> Player;
  int Score = 0;
};

using LeaderboardEntries = std::vector<Ref<LeaderboardDataEntry>>;

struct SyncResult {
  bool WasResultError = false;
  LeaderboardEntries AvailableResults{};
  Ref<LeaderboardDataEntry> PlayerEntry{};  // the local player's row from the server, at any position
};

LeaderboardDataEntry* FindEntry(const LeaderboardEntries& entries, const SocialPlayer& player);
void SortAndNumber(LeaderboardEntries& entries);  // the best first; rows that are being loaded come last
std::string CacheKey(const logic::LeaderboardInfo& leaderboard);
// From the local profile.
int OwnScoreOn(const logic::LeaderboardInfo& leaderboard, const logic::UserBeatmaps& beatmaps);

}  // namespace lumaro
