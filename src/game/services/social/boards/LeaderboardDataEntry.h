#pragma once
#include "game/services/social/SocialPlayer.h"

namespace lumaro::logic {
class UserBeatmaps;
struct LeaderboardInfo;
}  // namespace lumaro::logic

namespace lumaro {

// One place on a board.
class LeaderboardDataEntry final : public Object {
 public:
  LeaderboardDataEntry() = default;  // keeps the place of one that is on its way
  LeaderboardDataEntry(SocialPlayer& player, int score) : Loaded(true), Player(&player), Score(score) {}

  bool Loaded = false;
  int Position = 0;    // from 1
  int Percentile = 0;  // only of the local player, and only on large boards
  Ref<SocialPlayer> Player;
  int Score = 0;
};

using LeaderboardEntries = std::vector<Ref<LeaderboardDataEntry>>;

struct SyncResult {
  bool WasResultError = false;
  LeaderboardEntries AvailableResults{};
  Ref<LeaderboardDataEntry> PlayerEntry{};  // the local player's own place as the server tells it, however far down
};

LeaderboardDataEntry* FindEntry(const LeaderboardEntries& entries, const SocialPlayer& player);
void SortAndNumber(LeaderboardEntries& entries);  // the best first, what is still on its way last
std::string CacheKey(const logic::LeaderboardInfo& leaderboard);
int OwnScoreOn(const logic::LeaderboardInfo& leaderboard, const logic::UserBeatmaps& beatmaps);  // by the local profile

}  // namespace lumaro
