#pragma once
#include "game/services/social/SocialNames.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro {

// A player's results on the regular beatmaps, or on the deluxe ones. They use the best score of each song.
struct PublicProfileStatsSubData {
  void SetGlobalStats(int position, int percentile);

  int BestScoreNormal = 0, BestScoreHard = 0, BestScoreExtreme = 0;
  int AverageScoreForNormalSongs = 0, AverageScoreForHardSongs = 0, AverageScoreForExtremeSongs = 0;
  int TotalScore = 0;
  int SongCount = 0, NumCompletions = 0, NumPerfectScores = 0;
  bool GlobalStatsSet = false;
  int GlobalPosition = 0, GlobalPercentile = 0;

  bool operator==(const PublicProfileStatsSubData&) const = default;
};

// The statistics of a player's profile.
class PublicProfileStatsData final : public Object {
 public:
  PublicProfileStatsSubData NormalStats, DeluxeStats;
  // The most recent first; the most played first.
  std::vector<Ptr<BeatmapTemplate>> RecentlyLikedSongs, MostPlayedSongs;
  List<model::GradeCountTO> HighestGrades;
  DateTime CreationTime;  // the year 1: unknown
  int TotalStars = 0, TotalPlays = 0;
  int Emojis = 0, CallingCards = 0, ProfileImages = 0, TrackSkins = 0;
};

}  // namespace lumaro
