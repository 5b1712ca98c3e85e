#include "logic/campaign/BeatmapWeightingProcessor.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/songconfig.h"

namespace lumaro::logic {

using Profile = BeatmapWeightingProcessor::Profile;
using Weights = BeatmapWeightingProcessor::Weights;

// ---- Taste

static void Append(Profile& profile, const Weights& weights) {
  for (const config::SongWeightingScore& entry : weights)
    profile.WeightingScores.push_back({entry.tag_id, entry.weight3dp});
}

static void AddWeightsForLocalisedCampaign(
    const GameConfig& gameConfig, Profile& profile, const config::LocalisedCampaignTemplate& campaign,
    int defaultLocaleWeight3dp) {
  Append(profile, campaign.songWeightingTags);
  if (defaultLocaleWeight3dp == 0) return;
  std::vector<std::uint32_t> seen;
  for (auto& entry : campaign.songWeightingTags) seen.push_back(entry.tag_id);
  for (auto& other : gameConfig.LocalisedCampaigns) {
    if (&other == &campaign) continue;
    for (auto& entry : other.songWeightingTags) {
      if (Contains(seen, entry.tag_id)) continue;
      seen.push_back(entry.tag_id);
      profile.WeightingScores.push_back({entry.tag_id, defaultLocaleWeight3dp});
    }
  }
}

const config::CampaignSongsBehaviourSet* BeatmapWeightingProcessor::GetBehaviourSet(
    const GameConfig& gameConfig, std::string_view countryCode) {
  if (!gameConfig.CampaignSongsConfig) return nullptr;
  for (auto& set : gameConfig.CampaignSongsConfig->behaviourSets) {
    if (set.enabled && (set.countries.empty() || Contains(set.countries, std::string(countryCode)))) return &set;
  }
  return nullptr;
}

Profile BeatmapWeightingProcessor::CreateWeightingProfile(
    const GameConfig& gameConfig, const Weights& profileWeightingScores,
    const config::LocalisedCampaignTemplate* localCampaign, std::string_view baseLocation) {
  Profile profile;
  const config::CampaignSongsConfig* settings = gameConfig.CampaignSongsConfig.get();
  if (settings) {
    const auto* set = GetBehaviourSet(gameConfig, baseLocation);
    if (!set || !set->forceUseFallbackTags)
      for (auto& entry : profileWeightingScores)
        if (int weight = FixedNumberUtils::Multiply3dps(entry.weight3dp, settings->profileTagWeightsMultiplier3dp))
          profile.WeightingScores.push_back({entry.tag_id, weight});
    bool hasOwnTaste = !profile.WeightingScores.empty() || settings->fallbackProfileTagWeights.empty();
    Append(profile, hasOwnTaste ? settings->globalTagWeights : settings->fallbackProfileTagWeights);
  }
  if (localCampaign)
    AddWeightsForLocalisedCampaign(
        gameConfig, profile, *localCampaign, settings ? settings->defaultLocaleWeight3dp : 0);
  return profile;
}

// ---- Order

BeatmapWeightingProcessor::BeatmapWeightingProcessor(
    const GameConfig& gameConfig, std::vector<config::VenueTemplate*> venues)
    : sortedVenues(std::move(venues)) {
  if (const auto* settings = gameConfig.CampaignSongsConfig.get()) {
    scoreCutOff3dp = settings->scoreCutOff3dp;
    defaultGenreWeight3dp = settings->defaultGenreWeight3dp;
  }
  for (auto& genre : gameConfig.SongGenres)
    if (genre.GenreTag_id != 0) genresByTagId[genre.GenreTag_id] = &genre;
}

static int Score3dp(const Profile& profile, const Weights& weights) {
  int sum = 0;
  for (const Profile::Score& mine : profile.WeightingScores) {
    if (mine.tag == 0) continue;
    for (const config::SongWeightingScore& theirs : weights) {
      if (theirs.tag_id != mine.tag) continue;
      sum += FixedNumberUtils::Multiply3dps(mine.weight3dp, theirs.weight3dp);
      break;  // only the first entry of a tag counts
    }
  }
  return sum;
}

int BeatmapWeightingProcessor::GetScore3dp(const Profile& profile, const BeatmapTemplate& beatmap) const {
  const config::SongTemplate* song = beatmap.Song();
  if (!song) return 0;
  int sum = Score3dp(profile, song->weightingTags);
  for (std::uint32_t tag : song->GenreTags_id) {
    auto genre = genresByTagId.find(tag);
    if (genre == genresByTagId.end()) continue;
    int score = Score3dp(profile, genre->second->weightingTags);
    sum += score ? score : defaultGenreWeight3dp;
  }
  return sum;
}

std::vector<BeatmapTemplate*> BeatmapWeightingProcessor::FindAllBeatmapsOrdered(
    const std::vector<BeatmapTemplate*>& srcBeatmaps, const Profile& profile) const {
  std::vector<std::pair<int, BeatmapTemplate*>> scored;
  for (BeatmapTemplate* beatmap : srcBeatmaps)
    if (int score = GetScore3dp(profile, *beatmap); score >= scoreCutOff3dp) scored.emplace_back(score, beatmap);
  SortStable(scored, [](const auto& a, const auto& b) {
    return a.first != b.first ? b.first <=> a.first : a.second->id <=> b.second->id;
  });
  std::vector<BeatmapTemplate*> ordered;
  for (auto& [score, beatmap] : scored) ordered.push_back(beatmap);
  EnsureMaxDifficultyCountsAreMetPerVenue(ordered);
  return ordered;
}

// Each venue opens a block of the list. What is too much of one difficulty for a block waits for the next one.
void BeatmapWeightingProcessor::EnsureMaxDifficultyCountsAreMetPerVenue(std::vector<BeatmapTemplate*>& beatmaps) const {
  constexpr int kNoLimit = std::numeric_limits<int>::max();
  using Difficulty = const config::SongDifficulty*;
  const std::size_t count = beatmaps.size();
  OrderedMap<Difficulty, std::vector<BeatmapTemplate*>> deferred;
  std::unordered_map<Difficulty, int> maxima, counts;
  auto limitOf = [&](Difficulty difficulty) {
    auto limit = maxima.find(difficulty);
    return limit == maxima.end() ? kNoLimit : limit->second;
  };

  std::size_t blockEnd = 0, venue = 0;
  for (std::size_t i = 0; i < count;) {
    if (i == blockEnd) {
      counts.clear();
      bool hasVenue = venue < sortedVenues.size();
      if (hasVenue) {
        blockEnd = std::size_t(std::max(0, sortedVenues[venue]->numCampaignSongs));
        maxima.clear();
        for (auto& entry : sortedVenues[venue]->maxDifficultyCounts)
          if (entry.Difficulty()) maxima[entry.Difficulty()] = VexorMath::RoundToInt(entry.Value);
      }
      for (auto& [difficulty, waiting] : deferred) {
        int moved = std::min(int(waiting.size()), std::max(0, limitOf(difficulty)));
        beatmaps.insert(beatmaps.begin() + std::ptrdiff_t(i), waiting.begin(), waiting.begin() + moved);
        waiting.erase(waiting.begin(), waiting.begin() + moved);
        i += std::size_t(moved);
        counts[difficulty] = moved;
      }
      if (!hasVenue) return;
      ++venue;
    }
    if (i >= beatmaps.size()) {
      for (auto& [difficulty, waiting] : deferred) beatmaps.insert(beatmaps.end(), waiting.begin(), waiting.end());
      return;
    }
    Difficulty difficulty = GetDifficulty(beatmaps[i]);
    if (difficulty && counts[difficulty] + 1 >= limitOf(difficulty)) {
      deferred[difficulty].push_back(beatmaps[i]);
      beatmaps.erase(beatmaps.begin() + std::ptrdiff_t(i));
    } else {
      ++i;
    }
  }
}

// ---- Bans

bool BeatmapWeightingProcessor::Applies(const config::SongBanGroup* ban, std::string_view baseLocation) {
  return ban && (ban->blanketBanned || Contains(ban->bannedCountries_id, std::string(baseLocation)));
}

static BeatmapUsageData Select(const GameConfig& gameConfig, const SongConfig& songConfig,
                               std::string_view baseLocation, auto isWanted) {
  BeatmapUsageData selected;
  BeatmapUsageData inGame = GetAllBeatmapsInGame(gameConfig, songConfig);
  for (BeatmapTemplate* beatmap : inGame.Beatmaps()) {
    const config::SongBanGroup* ban = beatmap->Song()->banGroup();
    bool isBanned = BeatmapWeightingProcessor::Applies(ban, baseLocation);
    if (isWanted(isBanned, isBanned && ban->removalType == config::SongRemovalType::Disable))
      selected.AddBeatmap(beatmap);
  }
  return selected;
}

BeatmapUsageData BeatmapWeightingProcessor::GetAllPlayableBeatmaps(
    const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation) {
  return Select(gameConfig, songConfig, baseLocation, [](bool isBanned, bool isDisabled) { return !isBanned; });
}
BeatmapUsageData BeatmapWeightingProcessor::GetAllPlayableOrDisabledBeatmaps(
    const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation) {
  return Select(
      gameConfig, songConfig, baseLocation, [](bool isBanned, bool isDisabled) { return !isBanned || isDisabled; });
}
BeatmapUsageData BeatmapWeightingProcessor::GetAllRemovedBeatmaps(
    const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation) {
  return Select(
      gameConfig, songConfig, baseLocation, [](bool isBanned, bool isDisabled) { return isBanned && !isDisabled; });
}
BeatmapUsageData BeatmapWeightingProcessor::GetAllDisabledBeatmaps(
    const GameConfig& gameConfig, const SongConfig& songConfig, std::string_view baseLocation) {
  return Select(gameConfig, songConfig, baseLocation, [](bool isBanned, bool isDisabled) { return isDisabled; });
}

}  // namespace lumaro::logic
