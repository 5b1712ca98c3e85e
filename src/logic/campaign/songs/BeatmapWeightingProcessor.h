#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/campaign.h"
#include "model/config/tracks.h"

namespace lumaro::logic {

// Determines the order in which a player gets the songs: first those that fit the player's taste and country. Weights
// are in thousandths. Only whole numbers are used, because client and server must find the same order.
class BeatmapWeightingProcessor {
 public:
  using Weights = List<config::SongWeightingScore>;

  // A taste in music: a weight for each tag. It may contain a tag more than once.
  struct Profile {
    struct Score {
      std::uint32_t tag = 0;
      int weight3dp = 0;
    };
    std::vector<Score> WeightingScores;
  };

  // `sortedVenues` is in the order in which the player reaches the venues. Each venue allows only a limited number of
  // songs of a difficulty.
  BeatmapWeightingProcessor(const GameConfig& gameConfig, std::vector<config::VenueTemplate*> sortedVenues);
  explicit BeatmapWeightingProcessor(const GameConfig& gameConfig)
      : BeatmapWeightingProcessor(gameConfig, FindAllVenuesOrdered(gameConfig)) {}
  static std::vector<config::VenueTemplate*> FindAllVenuesOrdered(const GameConfig& gameConfig);
  static std::vector<std::uint32_t> GetLocaleTags(
      const GameConfig& gameConfig);  // from all localised campaigns, each song once

  static Profile CreateWeightingProfile(
      const GameConfig& gameConfig, const Weights& profileWeightingScores,
      const config::LocalisedCampaignTemplate* localCampaign, std::string_view baseLocation);
  // Returns the settings for a country that replace the usual ones, or null.
  static const config::CampaignSongsBehaviourSet* GetBehaviourSet(
      const GameConfig& gameConfig, std::string_view countryCode);

  int GetScore3dp(const Profile& profile, const BeatmapTemplate& beatmap) const;
  std::string GetDebugScoreBreakdown(const Profile& profile, const BeatmapTemplate& beatmap) const;
  using ScoreMapping = std::unordered_map<const BeatmapTemplate*, int>;
  // `scoreMapping` may be null. It receives the scores of the returned beatmaps.
  std::vector<BeatmapTemplate*> FindAllBeatmapsOrdered(
      const std::vector<BeatmapTemplate*>& srcBeatmaps, const Profile& profile,
      ScoreMapping* scoreMapping = nullptr) const;
  // Returns the order for a player without answers, country or localised campaign.
  static std::vector<BeatmapTemplate*> FindAllBeatmapsOrderedForFallbackPlayer(
      const GameConfig& gameConfig, const SongConfig& songConfig, config::BeatmapAvailability availability);
  void EnsureMaxDifficultyCountsAreMetPerVenue(std::vector<BeatmapTemplate*>& beatmaps) const;

  // Songs may be banned in a country. They are removed there, or kept but not playable.
  static bool Applies(const config::SongBanGroup* ban, std::string_view baseLocation);
  static BeatmapUsageData GetAllPlayableBeatmaps(
      const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation);
  static BeatmapUsageData GetAllPlayableOrDisabledBeatmaps(
      const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation);
  static BeatmapUsageData GetAllRemovedBeatmaps(
      const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation);
  static BeatmapUsageData GetAllDisabledBeatmaps(
      const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation);

 private:
  int scoreCutOff3dp = 0;
  int defaultGenreWeight3dp = 0;
  std::vector<config::VenueTemplate*> sortedVenues;
  std::unordered_map<std::uint32_t, const config::SongGenreTemplate*> genresByTagId;
};

}  // namespace lumaro::logic
