#include "logic/friends/LeaderboardNaming.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserLocalisedCampaigns.h"

namespace lumaro::logic {

static bool IsDeluxe(BeatmapVariantType type) {
  if (type != BeatmapVariantType::Regular && type != BeatmapVariantType::Promode)
    throw InvalidOperationError(Concat("Unsupported BeatmapVariantType ", int(type)));
  return type == BeatmapVariantType::Promode;
}

std::string LeaderboardNaming::GetBeatmapLeaderboardName(const BeatmapTemplate& beatmap) const {
  return Concat("song_", beatmap.id, "_", beatmap.BeatmapVariantReference_id, "_", GetVersion(&beatmap));
}

std::string LeaderboardNaming::GetGlobalLeaderboardName(BeatmapVariantType type) const {
  return Concat(IsDeluxe(type) ? "global_del_" : "global_", userLocalisedCampaigns->GetBaseLocation(), "_",
                userLocalisedCampaigns->GetActiveLocation());
}

std::string LeaderboardNaming::GetGlobalFriendLeaderboardName(BeatmapVariantType type) const {
  return IsDeluxe(type) ? "global_deluxe" : "global";
}
std::string LeaderboardNaming::GetLeaderboardTabCountryCode() const {
  return userLocalisedCampaigns->GetBaseLocation();
}

void LeaderboardNaming::TellOfGlobalScores(const UserBeatmaps& beatmaps, IVexorEventDispatcher& events) const {
  for (BeatmapVariantType type : {BeatmapVariantType::Regular, BeatmapVariantType::Promode}) {
    auto total = beatmaps.CalculateTotalSongsScore(type);
    if (IsDeluxe(type) && total->absoluteScore <= 0) continue;
    events.Dispatch(
        HighScoreChangedEvent{nullptr, GetGlobalLeaderboardName(type), GetGlobalFriendLeaderboardName(type), total});
  }
  events.Dispatch(BasicProfileInfoChangedEvent{});
}

LeaderboardInfo LeaderboardNaming::GetBeatmapLeaderboardInfo(BeatmapTemplate& beatmap, bool friendsOnly) const {
  return {&beatmap, GetBeatmapType(&beatmap), friendsOnly, GetBeatmapLeaderboardName(beatmap)};
}
LeaderboardInfo LeaderboardNaming::GetGlobalLeaderboardInfo(BeatmapVariantType type, bool friendsOnly) const {
  return {
      nullptr, type, friendsOnly, friendsOnly ? GetGlobalFriendLeaderboardName(type) : GetGlobalLeaderboardName(type)};
}

}  // namespace lumaro::logic
