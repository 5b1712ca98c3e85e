/*
 * Turns weighted tags into an order of songs. CreateWeightingProfile merges the weights from the
 * player, the settings and the localised campaign into one profile. GetScore3dp multiplies that
 * profile with the tags of a song and of its genres, and FindAllBeatmapsOrdered drops low scores,
 * sorts the rest and passes the list to a last step that works through the venues. Separate static
 * functions sort the songs of the game by the bans that apply at a location. An instance keeps
 * pointers into the GameConfig, which must therefore outlive it.
 */
#include "logic/campaign/songs/BeatmapWeightingProcessor.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/random/VexorMath.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/songconfig.h"

namespace lumaro::logic {

using WeightingProfile = BeatmapWeightingProcessor::Profile;
using Weights = BeatmapWeightingProcessor::Weights;

// ---- The player's taste

static void Append(WeightingProfile& profile, const Weights& weights) {
  for (const config::SongWeightingScore& entry : weights)
    profile.WeightingScores.push_back({entry.tag_id, entry.weight3dp});
}

// Keeps a tag at the place where it first occurs, so the result follows the order of the campaigns
// in the config.
std::vector<std::uint32_t> BeatmapWeightingProcessor::GetLocaleTags(const GameConfig& gameConfig) {
  std::vector<std::uint32_t> tags;
  for (const auto& campaign : gameConfig.LocalisedCampaigns)
    for (const auto& entry : campaign.songWeightingTags)
      if (!Contains(tags, entry.tag_id)) tags.push_back(entry.tag_id);
  return tags;
}

// Tags that only other campaigns use get the default weight. For example, if this campaign has
// tags 1 and 2, another one has 2 and 3, and the default is -500, then tag 3 is added with -500,
// while 1 and 2 keep the weights of this campaign.
static void AddWeightsForLocalisedCampaign(
    const GameConfig& gameConfig, WeightingProfile& profile, const config::LocalisedCampaignTemplate& campaign,
    int defaultLocaleWeight3dp) {
  Append(profile, campaign.songWeightingTags);
  if (defaultLocaleWeight3dp == 0) return;
  std::vector<std::uint32_t> own;
  for (auto& entry : campaign.songWeightingTags) own.push_back(entry.tag_id);
  for (std::uint32_t tag : BeatmapWeightingProcessor::GetLocaleTags(gameConfig))
    if (!Contains(own, tag)) profile.WeightingScores.push_back({tag, defaultLocaleWeight3dp});
}

const config::CampaignSongsBehaviourSet* BeatmapWeightingProcessor::GetBehaviourSet(
    const GameConfig& gameConfig, std::string_view countryCode) {
  if (!gameConfig.CampaignSongsConfig) return nullptr;
  // The first match wins, so the order in the config matters: an enabled set without countries
  // fits every country and hides all sets after it.
  for (auto& set : gameConfig.CampaignSongsConfig->behaviourSets) {
    if (set.enabled && (set.countries.empty() || Contains(set.countries, std::string(countryCode)))) return &set;
  }
  return nullptr;
}

// The result is a plain list of entries from up to three sources. Entries with the same tag are
// not merged, because Score3dp adds up all of them. Without a CampaignSongsConfig only the weights
// of the localised campaign are used.
WeightingProfile BeatmapWeightingProcessor::CreateWeightingProfile(
    const GameConfig& gameConfig, const Weights& profileWeightingScores,
    const config::LocalisedCampaignTemplate* localCampaign, std::string_view baseLocation) {
  WeightingProfile profile;
  const config::CampaignSongsConfig* settings = gameConfig.CampaignSongsConfig.get();
  if (settings) {
    const auto* set = GetBehaviourSet(gameConfig, baseLocation);
    // A set that forces the fallback leaves out the player's own weights. Weights that become zero
    // after the multiplication are left out too, so a multiplier of 0 has the same effect.
    if (!set || !set->forceUseFallbackTags)
      for (auto& entry : profileWeightingScores)
        if (int weight = FixedNumberUtils::Multiply3dps(entry.weight3dp, settings->profileTagWeightsMultiplier3dp))
          profile.WeightingScores.push_back({entry.tag_id, weight});
    // This must be decided before anything else is appended, while the profile holds nothing but
    // the player's own weights. The fallback weights replace the global ones and are not added to
    // them. If there are no fallback weights, the global ones are used even for a player without a
    // taste.
    bool hasOwnTaste = !profile.WeightingScores.empty() || settings->fallbackProfileTagWeights.empty();
    Append(profile, hasOwnTaste ? settings->globalTagWeights : settings->fallbackProfileTagWeights);
  }
  if (localCampaign)
    AddWeightsForLocalisedCampaign(
        gameConfig, profile, *localCampaign, settings ? settings->defaultLocaleWeight3dp : 0);
  return profile;
}

// ---- The order

BeatmapWeightingProcessor::BeatmapWeightingProcessor(
    const GameConfig& gameConfig, std::vector<config::VenueTemplate*> venues)
    : sortedVenues(std::move(venues)) {
  if (const auto* settings = gameConfig.CampaignSongsConfig.get()) {
    scoreCutOff3dp = settings->scoreCutOff3dp;
    defaultGenreWeight3dp = settings->defaultGenreWeight3dp;
  }
  // Tag 0 means that no tag is set, and Score3dp skips it as well. If two genres share a tag, the
  // later one replaces the earlier one.
  for (auto& genre : gameConfig.SongGenres)
    if (genre.GenreTag_id != 0) genresByTagId[genre.GenreTag_id] = &genre;
}

// Only milestones of the active test groups count, so the venues and their order can differ
// between configs. Entries without a venue are skipped, because the placing of songs reads each
// venue in the list.
std::vector<config::VenueTemplate*> BeatmapWeightingProcessor::FindAllVenuesOrdered(const GameConfig& gameConfig) {
  const auto* settings = gameConfig.StarMilestoneConfig.get();
  const auto milestones = GameConfigMetaLogicExtensions::GetStarMilestoneTemplatesForABGroups(
      settings ? settings->activeAbGroups : std::vector<std::string>(), gameConfig.StarMilestones);
  std::vector<config::VenueTemplate*> venues;
  for (const VenueUnlockInfo& info : UserStarMilestones::GetSortedVenueUnlockData(milestones))
    if (info.Venue) venues.push_back(info.Venue);
  return venues;
}

// Sums the products of the weights for the tags that both sides have. If the profile holds tag 7
// twice, with 1000 and 500, both entries are multiplied with the song's first entry for tag 7 and
// added. A tag that only one side has adds nothing.
static int Score3dp(const WeightingProfile& profile, const Weights& weights) {
  int sum = 0;
  for (const WeightingProfile::Score& mine : profile.WeightingScores) {
    if (mine.tag == 0) continue;
    for (const config::SongWeightingScore& theirs : weights) {
      if (theirs.tag_id != mine.tag) continue;
      sum += FixedNumberUtils::Multiply3dps(mine.weight3dp, theirs.weight3dp);
      break;  // only the first entry of a tag counts
    }
  }
  return sum;
}

// Adds the score of the song's own tags and one score for each of its known genres. With a default
// genre weight of 200, own tags worth 1000, one genre worth 500 and another worth 0, the result is
// 1000 + 500 + 200 = 1700. A genre tag that is not in the config adds nothing, not even the
// default.
int BeatmapWeightingProcessor::GetScore3dp(const WeightingProfile& profile, const BeatmapTemplate& beatmap) const {
  const config::SongTemplate* song = beatmap.Song();
  if (!song) return 0;
  int sum = Score3dp(profile, song->weightingTags);
  for (std::uint32_t tag : song->GenreTags_id) {
    auto genre = genresByTagId.find(tag);
    if (genre == genresByTagId.end()) continue;
    int score = Score3dp(profile, genre->second->weightingTags);
    // The default also applies if positive and negative products of a genre cancel out to exactly
    // zero.
    sum += score ? score : defaultGenreWeight3dp;
  }
  return sum;
}

// Writes thousandths as a decimal number with one to three decimals, after a space.
static std::string Decimal(int value3dp) {
  // The value is widened first, because the absolute value of the lowest int does not fit into an
  // int. Adding 1000 and cutting off the first digit keeps leading zeros: 5 becomes 1005, then
  // "005", and the text is " 0.005". For -1250 the text is " -1.25", and for 2000 it is " 2.0".
  const std::int64_t size = std::abs(std::int64_t(value3dp));
  std::string text = Concat(value3dp < 0 ? " -" : " ", size / 1000, ".", Concat(1000 + size % 1000).substr(1));
  while (text.ends_with('0') && !text.ends_with(".0")) text.pop_back();
  return text;
}

static std::string DescribeWeights(const WeightingProfile& profile, const Weights& weights) {
  std::string lines;
  for (const config::SongWeightingScore& entry : weights) {
    const auto mine = std::ranges::find(profile.WeightingScores, entry.tag_id, &WeightingProfile::Score::tag);
    // Tags that the profile lacks are listed with a taste of 0, so the text also shows which tags
    // of the song had no effect.
    const int taste = mine == profile.WeightingScores.end() ? 0 : mine->weight3dp;
    lines += Concat("\n   ", entry.tag() ? entry.tag()->idLabel : "", ": ", Decimal(entry.weight3dp), " * ",
                    Decimal(taste), " = ", Decimal(FixedNumberUtils::Multiply3dps(entry.weight3dp, taste)));
  }
  return lines;
}

// Follows the same steps as GetScore3dp, including the default for genres that score zero, so a
// change to one of them needs the same change here. The total is taken from GetScore3dp itself.
std::string BeatmapWeightingProcessor::GetDebugScoreBreakdown(
    const WeightingProfile& profile, const BeatmapTemplate& beatmap) const {
  const config::SongTemplate* song = beatmap.Song();
  if (!song) return "";
  std::string text = "Song Tags:" + DescribeWeights(profile, song->weightingTags) + "\nGenre Tags:";
  for (std::uint32_t tag : song->GenreTags_id) {
    const auto genre = genresByTagId.find(tag);
    if (genre == genresByTagId.end()) continue;
    const Weights& weights = genre->second->weightingTags;
    text += Score3dp(profile, weights) != 0
                ? DescribeWeights(profile, weights)
                : "\n   (default) " + Decimal(defaultGenreWeight3dp);
  }
  const int score = GetScore3dp(profile, beatmap);
  return Concat(text, "\nTotal: ", Decimal(score), " => ", score);
}

std::vector<BeatmapTemplate*> BeatmapWeightingProcessor::FindAllBeatmapsOrdered(
    const std::vector<BeatmapTemplate*>& srcBeatmaps, const WeightingProfile& profile,
    ScoreMapping* scoreMapping) const {
  struct Scored {
    BeatmapTemplate* beatmap;
    int score;
  };
  std::vector<Scored> scored;
  // A score equal to the cut-off is still accepted. Without a CampaignSongsConfig the cut-off is
  // 0, so only songs with a negative score are dropped.
  for (BeatmapTemplate* beatmap : srcBeatmaps)
    if (int score = GetScore3dp(profile, *beatmap); score >= scoreCutOff3dp) scored.push_back({beatmap, score});
  // The server compares ids by their 32-bit difference.
  SortStable(scored, [](const Scored& a, const Scored& b) {
    // Higher scores come first, and the id decides between equal scores. The difference wraps
    // around: for ids 1 and 4294967295 it is 2, so id 1 comes after the larger id. A plain
    // comparison of the ids would give another order than the server's.
    return a.score != b.score ? b.score <=> a.score : std::int32_t(a.beatmap->id - b.beatmap->id) <=> 0;
  });

  if (scoreMapping) scoreMapping->clear();
  std::vector<BeatmapTemplate*> ordered;
  for (const auto& [beatmap, score] : scored) {
    ordered.push_back(beatmap);
    if (scoreMapping) (*scoreMapping)[beatmap] = score;
  }
  EnsureMaxDifficultyCountsAreMetPerVenue(ordered);
  return ordered;
}

std::vector<BeatmapTemplate*> BeatmapWeightingProcessor::FindAllBeatmapsOrderedForFallbackPlayer(
    const GameConfig& gameConfig, const SongConfig& songConfig, config::BeatmapAvailability availability) {
  // Bans are not looked at here, since there is no country to check them against. Only the
  // availability narrows the list.
  std::vector<BeatmapTemplate*> beatmaps = GetAllBeatmapsInGame(gameConfig, songConfig).Beatmaps();
  std::erase_if(beatmaps, [&](const BeatmapTemplate* beatmap) { return beatmap->availability != availability; });
  // An empty country still matches a behaviour set without countries. As there are no weights from
  // the player, the fallback weights are used if the config has them.
  const WeightingProfile nobody =
      CreateWeightingProfile(gameConfig, Weights(), /*localCampaign=*/nullptr, /*baseLocation=*/"");
  return BeatmapWeightingProcessor(gameConfig).FindAllBeatmapsOrdered(beatmaps, nobody);
}

// Each venue is a block of the list. If a block has too many songs of one difficulty, the rest move to the next block.
void BeatmapWeightingProcessor::EnsureMaxDifficultyCountsAreMetPerVenue(std::vector<BeatmapTemplate*>& beatmaps) const {
  constexpr int kNoLimit = std::numeric_limits<int>::max();
  using Difficulty = const config::SongDifficulty*;
  // The order of this map decides the order in which waiting songs are placed, and that must be
  // the same on client and server. The two unordered maps below are only looked up by key, so
  // their order has no influence.
  OrderedMap<Difficulty, std::vector<BeatmapTemplate*>> deferred;
  std::unordered_map<Difficulty, int> maxima, counts;
  auto limitOf = [&](Difficulty difficulty) {
    auto limit = maxima.find(difficulty);
    return limit == maxima.end() ? kNoLimit : limit->second;
  };

  std::vector<BeatmapTemplate*> placed;
  placed.reserve(beatmaps.size());
  auto next = beatmaps.begin();
  std::size_t blockEnd = 0, venue = 0;
  while (placed.size() < beatmaps.size()) {
    if (placed.size() == blockEnd) {
      counts.clear();
      bool hasVenue = venue < sortedVenues.size();
      if (hasVenue) {
        // numCampaignSongs is a running total and not the size of the block. With totals of 10 and
        // 25, the first block ends after 10 songs and the second after 25.
        blockEnd = std::size_t(std::max(0, sortedVenues[venue]->numCampaignSongs));
        maxima.clear();
        for (auto& entry : sortedVenues[venue]->maxDifficultyCounts)
          if (entry.Difficulty()) maxima[entry.Difficulty()] = VexorMath::RoundToInt(entry.Value);
      }
      // Waiting songs go in before new ones from the list, up to the limit of the venue that
      // starts here. With five waiting and a limit of 2, two are placed and three go on waiting. A
      // negative limit is treated as 0.
      for (auto& [difficulty, waiting] : deferred) {
        int moved = std::min(int(waiting.size()), std::max(0, limitOf(difficulty)));
        placed.insert(placed.end(), waiting.begin(), waiting.begin() + moved);
        waiting.erase(waiting.begin(), waiting.begin() + moved);
        counts[difficulty] = moved;
      }
      if (!hasVenue) break;
      ++venue;
    }
    // No other songs are left to fill the blocks, so the waiting ones are added without regard to
    // the limits.
    if (next == beatmaps.end()) {
      for (auto& [difficulty, waiting] : deferred) placed.insert(placed.end(), waiting.begin(), waiting.end());
      break;
    }
    Difficulty difficulty = GetDifficulty(*next);
    if (difficulty && counts[difficulty] + 1 >= limitOf(difficulty)) deferred[difficulty].push_back(*next);
    else placed.push_back(*next);
    ++next;
  }
  // If the venues ran out first, the songs that were not reached yet follow in their old order.
  // Without any venues, this leaves the whole list as it was.
  placed.insert(placed.end(), next, beatmaps.end());
  beatmaps = std::move(placed);
}

// ---- Banned songs

bool BeatmapWeightingProcessor::Applies(const config::SongBanGroup* ban, std::string_view baseLocation) {
  return ban && (ban->blanketBanned || Contains(ban->bannedCountries_id, std::string(baseLocation)));
}

// Passes two facts about each song to `isWanted`: whether a ban applies at this location, and
// whether that ban disables the song instead of removing it. The second is true only if the first
// is, so a ban for other countries has no effect here.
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

// Playable, disabled and removed songs are three groups without overlap that together make up all
// songs of the game. The functions below select one of these groups, or the first two together.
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
