/*
 * Keeps the scores in a room and ranks its players. The functions hold no state: a total is summed
 * from the scores per beatmap whenever it is needed. FindPositionOfClide relies on the order of
 * the list, so SortPlayersList must run first after a score has changed.
 */
#include "logic/liveevents/Showdown.h"

#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro::logic {

// A beatmap without an entry gets one and counts as changed, even with a score of 0. With 500
// stored, 450 is refused if keepHighest is set, and replaces the 500 otherwise.
bool ShowdownUtils::SetScore(Scores& scores, const config::BeatmapTemplate& beatmap, int score, bool keepHighest) {
  for (commands::ShowdownPlayerScore& entry : scores) {
    if (entry.beatmap_id != beatmap.id) continue;
    if (entry.score == score || (keepHighest && score < entry.score)) return false;
    entry.score = score;
    return true;
  }
  auto entry = New<commands::ShowdownPlayerScore>(beatmap.Root());
  entry->beatmap_id = beatmap.id;
  entry->score = score;
  scores.Add(entry);
  return true;
}

int ShowdownUtils::GetScore(const Scores& scores, const config::BeatmapTemplate& beatmap) {
  for (const commands::ShowdownPlayerScore& entry : scores)
    if (entry.beatmap_id == beatmap.id) return entry.score;
  return 0;
}

int ShowdownUtils::GetTotalScore(const Entry& entry) {
  int total = 0;
  for (const commands::ShowdownPlayerScore& score : entry.scores) total += score.score;
  return total;
}

ShowdownUtils::Entry* ShowdownUtils::Find(const ShowdownTO& room, std::string_view clide) {
  for (Entry& entry : room.players)
    if (entry.clide == clide) return &entry;
  return nullptr;
}

void ShowdownUtils::SortPlayersList(ShowdownTO& room, std::string_view userClide) {
  std::vector<Ptr<Entry>> players;
  for (Entry& entry : room.players) players.push_back(&entry);
  SortStable(players, [&](const Ptr<Entry>& a, const Ptr<Entry>& b) {
    // The operands are swapped for a descending order. The second part of the pair matters only
    // between equal totals.
    return std::pair(GetTotalScore(*b), b->clide == userClide) <=> std::pair(GetTotalScore(*a), a->clide == userClide);
  });
  room.players.Clear();
  for (const Ptr<Entry>& entry : players) room.players.Add(entry);
}

int ShowdownUtils::FindPositionOfClide(const ShowdownTO& room, std::string_view clide) {
  int rank = 0;
  for (std::size_t i = 0; i < room.players.size(); ++i) {
    // Totals of 900, 700, 700 and 500 get the ranks 1, 2, 2 and 4, but only if equal totals are
    // neighbours.
    if (i == 0 || GetTotalScore(room.players[i]) != GetTotalScore(room.players[i - 1])) rank = int(i) + 1;
    if (room.players[i].clide == clide) return rank;
  }
  return int(room.players.size());
}

config::LiveOpsLeaderboardEventMatchMakingBucket* ShowdownUtils::FindBucket(
    const GameConfig& gameConfig, int skillPercent3dp) {
  config::LiveOpsLeaderboardEventMatchMakingBucket *fitting = nullptr, *highest = nullptr;
  for (config::LiveOpsLeaderboardEventMatchMakingBucket& bucket : gameConfig.LiveOpsLeaderboardMatchMakingBuckets) {
    // Takes the lowest limit that covers the skill, whatever the order of the rows. With limits of
    // 300, 600 and 1000, skill 450 gets 600, and skill 1200 falls back to 1000. Without rows the
    // result is null.
    if (bucket.toSkill3dp >= skillPercent3dp && (!fitting || bucket.toSkill3dp < fitting->toSkill3dp))
      fitting = &bucket;
    if (!highest || bucket.toSkill3dp >= highest->toSkill3dp) highest = &bucket;
  }
  return fitting ? fitting : highest;
}

}  // namespace lumaro::logic
