#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro::logic {

class Requirements;

// Rates songs for a choice. The lowest number comes first, and a song with a negative number is never chosen.
class IBeatmapRatingEvaluator : public Object {
 public:
  virtual int GetBeatmapRating(BeatmapTemplate* beatmap) = 0;
};

// New players get hard songs later.
class CampaignBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
};

// Prefers the songs that the shop has not featured for the longest time, or never.
class FeaturedSongBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<MyProfileTO> profileTO;
};

// Prefers easy songs.
class AdTotaliserBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<GameConfig> gameConfig;
};

}  // namespace lumaro::logic
