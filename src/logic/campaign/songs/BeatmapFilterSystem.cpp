/*
 * Narrows a list of songs down by one filter after another. GetPool supplies the starting list,
 * and Where removes the songs that Matches rejects, so a song has to pass every filter and the
 * order of the pool is kept. Matches tries the known kinds of filter in turn, and calls itself for
 * filters nested inside another one. The lists are passed by value, so the list that
 * CampaignSongsSystem keeps for the user's campaign is not changed by the filtering.
 */
#include "logic/campaign/songs/BeatmapFilterSystem.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

using Beatmaps = BeatmapFilterSystem::Beatmaps;

Beatmaps BeatmapFilterSystem::GetPool(config::BeatmapPoolType poolType) {
  switch (poolType) {
    case config::BeatmapPoolType::UserCampaign: return campaignSongs->AllBeatmapsInUserCampaign();
    case config::BeatmapPoolType::Everything: return campaignSongs->AllUserPlayableBeatmaps().Beatmaps();
    case config::BeatmapPoolType::AllCampaign: return campaignSongs->GetAllUserPlayableCampaignBeatmaps();
    // A pool type without a case here gives an empty pool, so nothing can be selected from it.
    default: return {};
  }
}

static void ReportUnknownKind(const config::BaseBeatmapFilter& filter) {
  Logger::Error(
      ErrorCodes::BeatmapFilter_HandlerNotFound, Concat("Filter handler not found for type: ", filter.Type().name));
}

// No song passes a filter of a kind that only newer versions of the game know.
Beatmaps BeatmapFilterSystem::Where(Beatmaps beatmaps, const Filters& filters) {
  for (const config::BaseBeatmapFilter& filter : filters) {
    // One such filter empties the whole result, even if earlier filters left songs. Inside an "any
    // of" list, Matches rejects only the one alternative, and the others can still accept the
    // song.
    if (!filter.Type().writesId) {
      ReportUnknownKind(filter);
      return {};
    }
    std::erase_if(beatmaps, [&](const BeatmapTemplate* beatmap) { return !beatmap || !Matches(filter, *beatmap); });
  }
  return beatmaps;
}

Beatmaps BeatmapFilterSystem::WhereNotOwnedNorReserved(Beatmaps beatmaps) {
  std::erase_if(beatmaps, [&](BeatmapTemplate* beatmap) {
    return userBeatmaps->IsOwned(beatmap) || purchases->IsTrackingBeatmap(beatmap);
  });
  return beatmaps;
}

// An empty list sets no condition. Only an empty "any of" list rejects all songs.
bool BeatmapFilterSystem::Matches(const config::BaseBeatmapFilter& filter, const BeatmapTemplate& beatmap) {
  const config::SongTemplate* song = beatmap.Song();
  if (auto* any = As<const config::AnyOfBeatmapFilter>(&filter))
    return AnyOf(any->anyOf, [&](const config::BaseBeatmapFilter& each) { return Matches(each, beatmap); });
  // A beatmap without a song passes the genre and group filters only if their list is empty.
  if (auto* genre = As<const config::GenreBeatmapFilter>(&filter))
    return genre->genres_id.empty() || (song && Intersects(song->GenreTags_id, genre->genres_id));
  if (auto* group = As<const config::BeatmapGroupFilter>(&filter))
    return group->groups_id.empty() || (song && Intersects(song->Groups_id, group->groups_id));
  if (auto* difficulty = As<const config::DifficultyBeatmapFilter>(&filter))
    return MatchesDifficulty(*difficulty, beatmap);
  if (auto* curated = As<const config::CuratedBeatmapsFilter>(&filter))
    return curated->beatmaps_id.empty() || Contains(curated->beatmaps_id, beatmap.id);
  ReportUnknownKind(filter);
  return false;
}

bool BeatmapFilterSystem::MatchesDifficulty(
    const config::DifficultyBeatmapFilter& filter, const BeatmapTemplate& beatmap) {
  const config::SongDifficulty* difficulty = GetDifficulty(&beatmap);
  if (!filter.difficilities_id.empty() && (!difficulty || !Contains(filter.difficilities_id, difficulty->id)))
    return false;
  // This comes before the check for a missing difficulty, so a beatmap without one still passes if
  // the filter names no difficulties and accepts both locked and unlocked ones.
  if (filter.unlockedOnly == config::YesNoAny::Any) return true;
  if (!difficulty) return false;
  const config::SongDifficultyGameTemplate* settings = GetGameDifficultyTemplate(difficulty);
  return ComparisonUtils::Matches(
      filter.unlockedOnly, requirements->IsRequirementsMet(settings ? settings->campaignUnlockRequirement() : nullptr));
}

}  // namespace lumaro::logic
