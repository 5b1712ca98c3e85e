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

std::string LeaderboardNamingGenerator::GetBeatmapLeaderboardName(
    std::uint32_t beatmapId, std::uint32_t variantId, int version) {
  return Concat(BEATMAP_NAME_PREFIX, beatmapId, "_", variantId, "_", version);
}
std::string LeaderboardNamingGenerator::GetGlobalLeaderboardName(
    BeatmapVariantType type, std::string_view baseLocation, std::string_view activeLocation) {
  return Concat(IsDeluxe(type) ? GLOBAL_DELUXE_NAME_PREFIX : GLOBAL_NAME_PREFIX, baseLocation, "_", activeLocation);
}
std::string LeaderboardNamingGenerator::GetGlobalLeaderboardNameFriends(BeatmapVariantType type) {
  return std::string(IsDeluxe(type) ? FRIEND_DELUXE_GLOBAL_NAME : FRIEND_GLOBAL_NAME);
}

std::string LeaderboardNaming::GetBeatmapLeaderboardName(const BeatmapTemplate& beatmap) const {
  return LeaderboardNamingGenerator::GetBeatmapLeaderboardName(
      beatmap.id, beatmap.BeatmapVariantReference_id, GetVersion(&beatmap));
}
std::string LeaderboardNaming::GetGlobalLeaderboardName(BeatmapVariantType type) const {
  return LeaderboardNamingGenerator::GetGlobalLeaderboardName(
      type, userLocalisedCampaigns->GetBaseLocation(), userLocalisedCampaigns->GetActiveLocation());
}
std::string LeaderboardNaming::GetGlobalFriendLeaderboardName(BeatmapVariantType type) const {
  return LeaderboardNamingGenerator::GetGlobalLeaderboardNameFriends(type);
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
