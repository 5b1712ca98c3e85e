#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class Requirements;
class UserBeatmaps;
class UserPurchasingV2;

// Narrows lists of songs by the filters that designers wrote: by genre, group, difficulty or name.
class BeatmapFilterSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Filters = List<config::BaseBeatmapFilter>;

  Beatmaps GetPool(config::BeatmapPoolType poolType);
  Beatmaps GetFilteredPool(config::BeatmapPoolType poolType, const Filters& filters) {
    return Where(GetPool(poolType), filters);
  }
  Beatmaps Where(Beatmaps beatmaps, const Filters& filters);  // what passes all of them, in the same order
  Beatmaps WhereNotOwnedNorReserved(Beatmaps beatmaps);       // reserved: part of a purchase that is not complete
  bool Matches(const config::BaseBeatmapFilter& filter, const BeatmapTemplate& beatmap);

 private:
  bool MatchesDifficulty(const config::DifficultyBeatmapFilter& filter, const BeatmapTemplate& beatmap);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserPurchasingV2> purchases;
};

}  // namespace lumaro::logic
