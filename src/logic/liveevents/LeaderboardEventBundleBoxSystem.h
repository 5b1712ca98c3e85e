#pragma once
#include "logic/liveevents/LeaderboardEvent.h"

namespace lumaro::logic {

class BeatmapFilterSystem;
class FeatureFlags;
class UserFtueFlags;

// Sells a box with the songs of a leaderboard event that the player does not own. The first one may be free.
class LeaderboardEventBundleBoxSystem final : public Object {
 public:
  using Event = liveopseventconfig::LiveOpsLeaderboardEventTemplate;
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  const config::LeaderboardEventBundleSettings& Settings() const { return *settings; }
  Ptr<model::CurrencyAmountTO> GetCost(const Event& event) const;
  Beatmaps GetAllBeatmapsInBundle(const Event& event) const;
  Beatmaps GetEligibleBeatmapsInBundle(const Event& event) const;  // the songs that the player can still win
  bool HasEligibleSongsToGive(const Event& event) const { return !GetEligibleBeatmapsInBundle(event).empty(); }
  bool CanPotentiallyBuyBeatmap(const Event& event, config::BeatmapTemplate* beatmap) const;
  bool CanGetSongAsFreeFtueSong() const;
  bool IsFree(const Event& event) const { return CanGetSongAsFreeFtueSong() || event.playlistBundleGemCost == 0; }

 private:
  Inject<BeatmapFilterSystem> filters;
  Inject<FeatureFlags> featureFlags;
  Inject<config::LeaderboardEventBundleSettings> settings;
  Inject<config::LiveOpsLeaderboardEventSettings> eventSettings;
  Inject<UserFtueFlags> ftueFlags;
};

}  // namespace lumaro::logic
