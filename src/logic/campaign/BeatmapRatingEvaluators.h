#pragma once
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro::logic {

class Requirements;

// Which songs come first when some are chosen for a player: the lowest number, and never one below 0.
class IBeatmapRatingEvaluator : public Object {
 public:
  virtual int GetBeatmapRating(BeatmapTemplate* beatmap) = 0;
};

// Beginners wait longer for hard songs.
class CampaignBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
};

// What the shop has not featured for the longest time, or never.
class FeaturedSongBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<MyProfileTO> profileTO;
};

// The easy ones.
class AdTotaliserBeatmapRatingEvaluator final : public IBeatmapRatingEvaluator {
 public:
  int GetBeatmapRating(BeatmapTemplate* beatmap) override;

 private:
  Inject<GameConfig> gameConfig;
};

}  // namespace lumaro::logic
