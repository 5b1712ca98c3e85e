/*
 * Estimates how well the player does from the best scores of played songs. One path averages
 * streaks and scores into a SkillRatingTO. The other sorts the songs by normalized score and reads
 * the value at a configured point, which becomes the leaderboard event's rating in thousandths.
 * Debug overrides, written by the cheat command, replace that second rating before anything is
 * calculated.
 */
#include "logic/campaign/grades/SkillRatingCalculator.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/UserDebugData.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/songconfig.h"

namespace lumaro::logic {

Ptr<model::SkillRatingTO> SkillRatingCalculator::CalculateSkillRatingForPlayerBeatmaps(
    const config::SongDifficulty* forSongDifficulty) const {
  return CalculateSkillRatingWithBeatmaps(beatmaps->Songs(), forSongDifficulty);
}

// A null difficulty accepts every difficulty, and an empty proMode accepts both kinds of beatmap.
Ptr<model::SkillRatingTO> SkillRatingCalculator::CalculateSkillRatingWithBeatmaps(
    const List<model::BeatmapTO>& songs, const config::SongDifficulty* forSongDifficulty,
    std::optional<bool> proMode) const {
  std::int64_t count = 0, streaks = 0, absolute = 0;
  double normalized = 0;
  for (const model::BeatmapTO& song : songs) {
    // Songs without a play or a best score are left out, so they do not pull the average down.
    if (song.PlayedCount < 1 || !song.HighestScore) continue;
    const BeatmapTemplate* beatmap = song.template_();
    if (forSongDifficulty && GetDifficulty(beatmap) != forSongDifficulty) continue;
    if (proMode && *proMode != (GetBeatmapType(beatmap) == BeatmapVariantType::Promode)) continue;
    ++count;
    streaks += song.HighestStreak;
    absolute += song.HighestScore->absoluteScore;
    normalized += song.HighestScore->normalizedScore;
  }
  auto rating = New<model::SkillRatingTO>(gameConfig->Root());
  rating->Score = New<config::BeatmapScore>(gameConfig->Root());
  // Without a fitting song the caller still gets a rating with a Score object, and the division by
  // zero is avoided.
  if (count == 0) return rating;
  // Whole-number division drops the remainder: streaks of 10 and 15 give 12. The sums use 64 bits,
  // so long song lists do not overflow an int.
  rating->Streak = int(streaks / count);
  rating->Score->absoluteScore = int(absolute / count);
  rating->Score->normalizedScore = normalized / double(count);
  return rating;
}

// Copies only pointers, so sorting leaves the player's own list as it was. Every song in the
// result has a best score above 0, which the sort and CalculateSkillRatingQuartile rely on.
SkillRatingCalculator::Songs SkillRatingCalculator::GetSongsCopy(const config::SongDifficulty* difficulty) const {
  Songs songs;
  for (model::BeatmapTO& song : beatmaps->Songs()) {
    const BeatmapTemplate* beatmap = song.template_();
    bool fits = song.PlayedCount > 0 && IsApproved(beatmap) && (!difficulty || GetDifficulty(beatmap) == difficulty);
    if (fits && song.HighestScore && song.HighestScore->normalizedScore > 0) songs.push_back(&song);
  }
  SortStable(songs, [](const model::BeatmapTO* a, const model::BeatmapTO* b) {
    return a->HighestScore->normalizedScore <=> b->HighestScore->normalizedScore;
  });
  return songs;
}

double SkillRatingCalculator::CalculateSkillRatingQuartile(
    float skillQuartile, const config::SongDifficulty* difficulty, double fallbackValue) const {
  Songs songs = GetSongsCopy(difficulty);
  if (songs.empty()) return fallbackValue;
  // The place lies between 0 and the number of songs. With 5 songs and 0.5 it is 2.5, so the
  // scores at indexes 2 and 3 are averaged. At 1.0 it is 5, which scoreAt limits to the last
  // index, 4.
  float place = VexorMath::Clamp01(skillQuartile) * float(songs.size());
  auto scoreAt = [&](int index) {
    return songs[std::min(std::size_t(index), songs.size() - 1)]->HighestScore->normalizedScore;
  };
  return (scoreAt(VexorMath::FloorToInt(place)) + scoreAt(VexorMath::CeilToInt(place))) * 0.5;
}

int SkillRatingCalculator::CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(
    const BeatmapTemplate* beatmap, const config::SongDifficulty* orSongDifficulty) const {
  const config::SongDifficulty* difficulty = orSongDifficulty ? orSongDifficulty : GetDifficulty(beatmap);
  // An override wins over all calculation, including the multipliers: 0.75 is returned as 750.
  for (auto& cheat : debugData->Data().leaderboardSkillRatingCheats)
    if (difficulty && cheat.Difficulty_id == difficulty->id) return TruncToInt(cheat.Value * 1000);

  const config::LiveOpsLeaderboardEventSettings* settings = gameConfig->LiveOpsLeaderboardEventSettings.get();
  // Without settings the point is 0, which picks the lowest score.
  float point = settings ? settings->skillRatingQuartile : 0;
  // Listed scores are above 0, so the fallback of -1 clearly marks that there was no song to rate.
  double rating = CalculateSkillRatingQuartile(point, difficulty, -1);
  if (rating <= 0) {  // without plays at this difficulty, use a part of the other difficulties' rating
    // A null difficulty takes in all songs, and a player without any starts at 0.5. With a
    // multiplier of 0.5 this gives 0.25, returned as 250. A multiplier of 0 or less is ignored.
    rating = CalculateSkillRatingQuartile(point, nullptr, 0.5);
    if (settings && settings->skillRatingUnknownDifficultyMultiplier > 0)
      rating *= settings->skillRatingUnknownDifficultyMultiplier;
  } else if (beatmap && settings && settings->skillRatingUnplayedSongMultiplier > 0) {
    const model::BeatmapTO* owned = beatmaps->GetOwnedBeatmap(beatmap);
    // The rating comes from other songs of this difficulty, so it is scaled for a song the player
    // does not own or has no score for.
    if (!owned || owned->PlayedCount < 1 || !owned->HighestScore) rating *= settings->skillRatingUnplayedSongMultiplier;
  }
  return TruncToInt(rating * 1000);
}

void SkillRatingCalculator::Cmd_Cheat_SetSongLeaderboardEventSkillRatingOverride(int songDifficultyId, int skill3dp) {
  const auto difficulty = std::uint32_t(songDifficultyId);
  if (!songConfig->SongDifficulties.ById(difficulty)) return;
  auto& cheats = debugData->Data().leaderboardSkillRatingCheats;
  // A value outside 0 to 1000 removes the override, so the calculated rating applies again.
  if (skill3dp < 0 || skill3dp > 1000) {
    // Going backwards keeps the remaining indexes valid after each RemoveAt.
    for (std::size_t i = cheats.size(); i-- > 0;)
      if (cheats[i].Difficulty_id == difficulty) cheats.RemoveAt(i);
    return;
  }
  const float rating = float(skill3dp) / 1000;
  // An existing entry is changed in place, so repeated calls do not add a second one for the same
  // difficulty.
  for (config::DifficultyAndFloat& cheat : cheats)
    if (cheat.Difficulty_id == difficulty) {
      cheat.Value = rating;
      return;
    }
  auto cheat = New<config::DifficultyAndFloat>(gameConfig->Root());
  cheat->Difficulty_id = difficulty;
  cheat->Value = rating;
  cheats.Add(cheat);
}

}  // namespace lumaro::logic
