#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class Requirements;
class UserBeatmaps;
class UserPurchasingV2;

// Selects songs with filters from the content: by genre, group, difficulty or name.
class BeatmapFilterSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Filters = List<config::BaseBeatmapFilter>;

  Beatmaps GetPool(config::BeatmapPoolType poolType);
  Beatmaps GetFilteredPool(config::BeatmapPoolType poolType, const Filters& filters) {
    return Where(GetPool(poolType), filters);
  }
  // Returns the songs that pass all filters, in the same order.
  Beatmaps Where(Beatmaps beatmaps, const Filters& filters);
  // Reserved songs belong to a purchase that is not complete.
  Beatmaps WhereNotOwnedNorReserved(Beatmaps beatmaps);
  bool Matches(const config::BaseBeatmapFilter& filter, const BeatmapTemplate& beatmap);

 private:
  bool MatchesDifficulty(const config::DifficultyBeatmapFilter& filter, const BeatmapTemplate& beatmap);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserPurchasingV2> purchases;
};

}  // namespace lumaro::logic
