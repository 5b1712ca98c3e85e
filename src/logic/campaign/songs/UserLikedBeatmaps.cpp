#include "logic/campaign/songs/UserLikedBeatmaps.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/utilities/Queries.h"
#include "model/songconfig.h"

namespace lumaro::logic {

static constexpr const char* kLikesChannel = "LikedBeatmaps";

std::unordered_set<std::uint32_t>& UserLikedBeatmaps::ShownIds() {
  if (shownIds) return *shownIds;
  shownIds.emplace();
  for (const BeatmapTemplate* beatmap : GetLikedBeatmaps())
    if (campaignSongs->IsUserPlayable(beatmap)) shownIds->insert(beatmap->id);
  return *shownIds;
}

std::vector<BeatmapTemplate*> UserLikedBeatmaps::GetOwnedLikedBeatmaps() const {
  std::vector<BeatmapTemplate*> owned = GetLikedBeatmaps();
  std::erase_if(owned, [&](const BeatmapTemplate* beatmap) { return !beatmaps->IsOwned(beatmap); });
  return owned;
}

void UserLikedBeatmaps::Track(const char* eventType, const BeatmapTemplate& beatmap) {
  if (!analytics->Enabled) return;
  auto event = New<VexorAnalyticEvent>(eventType);
  event->Add(AnalyticsNames::BeatmapId, beatmap.id)
      .Add(AnalyticsNames::BeatmapUnlocked, beatmaps->IsOwned(&beatmap))
      .Add(AnalyticsNames::WishlistBeatmapTotal, GetTotalLikedBeatmaps());
  analytics->Track(event);
}

static bool IsTwiceIn(const std::vector<BeatmapTemplate*>& list, const BeatmapTemplate* beatmap) {
  return std::count(list.begin(), list.end(), beatmap) > 1;
}

UserLikedBeatmaps::AddResult UserLikedBeatmaps::CanAdd(const std::vector<BeatmapTemplate*>& toAdd) const {
  for (const BeatmapTemplate* beatmap : toAdd) {
    if (!beatmap) {
      Logger::WarnCh(kLikesChannel, "Went to add a beatmap that was null.");
      return AddResult::NullBeatmap;
    }
    if (Contains(data->likedBeatmaps_id, beatmap->id) || IsTwiceIn(toAdd, beatmap)) {
      Logger::WarnCh(
          kLikesChannel, "Went to add a liked beatmap that was already in the list. Beatmap id:", beatmap->id, " ",
          beatmap->idLabel);
      return AddResult::AlreadyInList;
    }
  }
  return AddResult::Success;
}

UserLikedBeatmaps::RemoveResult UserLikedBeatmaps::CanRemove(const std::vector<BeatmapTemplate*>& toRemove) const {
  for (const BeatmapTemplate* beatmap : toRemove) {
    if (!beatmap) {
      Logger::WarnCh(kLikesChannel, "Went to remove a beatmap that was null.");
      return RemoveResult::NullBeatmap;
    }
    if (!Contains(data->likedBeatmaps_id, beatmap->id) || IsTwiceIn(toRemove, beatmap)) {
      Logger::WarnCh(kLikesChannel, "Went to remove a beatmap that wasn't in the list. Beatmap id:", beatmap->id, " ",
                     beatmap->idLabel);
      return RemoveResult::WasNotRemoved;
    }
  }
  return RemoveResult::Success;
}

UserLikedBeatmaps::AddResult UserLikedBeatmaps::Cmd_AddBeatmaps(const std::vector<BeatmapTemplate*>& toAdd) {
  AddResult allowed = CanAdd(toAdd);
  if (allowed != AddResult::Success) return allowed;
  for (const BeatmapTemplate* beatmap : toAdd) {
    if (shownIds) shownIds->insert(beatmap->id);
    data->likedBeatmaps_id.push_back(beatmap->id);
    Track(AnalyticsNames::BeatmapLikeEvent, *beatmap);
  }
  return AddResult::Success;
}

UserLikedBeatmaps::RemoveResult UserLikedBeatmaps::Cmd_RemoveBeatmaps(const std::vector<BeatmapTemplate*>& toRemove) {
  RemoveResult allowed = CanRemove(toRemove);
  if (allowed != RemoveResult::Success) return allowed;
  for (const BeatmapTemplate* beatmap : toRemove) {
    if (shownIds) shownIds->erase(beatmap->id);
    std::erase(data->likedBeatmaps_id, beatmap->id);
    Track(AnalyticsNames::BeatmapUnlikeEvent, *beatmap);
  }
  return RemoveResult::Success;
}

// Keeps the songs that the player owns, and those that a record box can still contain.
void UserLikedBeatmaps::Cmd_ClearAnyRemovedBeatmaps(
    const BeatmapUsageData& playableSongs, const std::vector<BeatmapTemplate*>& allSongsInRecordBoxes) {
  auto removed = std::erase_if(data->likedBeatmaps_id, [&](std::uint32_t id) {
    if (!playableSongs.HasBeatmapId(id)) return true;
    bool isOwned = AnyOf(beatmaps->Songs(), [&](const model::BeatmapTO& song) { return song.template_id == id; });
    return !isOwned && !AnyOf(allSongsInRecordBoxes, [&](const BeatmapTemplate* beatmap) { return beatmap->id == id; });
  });
  if (removed == 0) return;
  shownIds.reset();
  Logger::LogCh(kLikesChannel, "Removed", removed, "beatmaps from UserLikedBeatmaps because they were null.");
}

}  // namespace lumaro::logic
