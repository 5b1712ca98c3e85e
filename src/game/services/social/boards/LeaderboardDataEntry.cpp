#include "game/services/social/boards/LeaderboardDataEntry.h"

#include "core/collections/ListQueries.h"
#include "game/services/social/SocialNames.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

LeaderboardDataEntry* FindEntry(const LeaderboardEntries& entries, const SocialPlayer& player) {
  return Find(entries, [&](const Ref<LeaderboardDataEntry>& entry) { return entry->Player.get() == &player; }).get();
}

void SortAndNumber(LeaderboardEntries& entries) {
  SortStable(entries, [](const Ref<LeaderboardDataEntry>& a, const Ref<LeaderboardDataEntry>& b) {
    return std::tie(b->Loaded, b->Score) <=> std::tie(a->Loaded, a->Score);
  });
  for (int position = 0; const Ref<LeaderboardDataEntry>& entry : entries) entry->Position = ++position;
}

std::string CacheKey(const logic::LeaderboardInfo& leaderboard) {
  return Concat(leaderboard.LeaderboardName, leaderboard.FriendsOnly ? "-friendsOnly" : "");
}

int OwnScoreOn(const logic::LeaderboardInfo& leaderboard, const logic::UserBeatmaps& beatmaps) {
  if (!leaderboard.Beatmap) return beatmaps.CalculateTotalSongsScore(leaderboard.BeatmapType)->absoluteScore;
  const model::BeatmapTO* owned = beatmaps.GetOwnedBeatmap(leaderboard.Beatmap);
  return owned && owned->HighestScore ? owned->HighestScore->absoluteScore : 0;
}

}  // namespace lumaro
