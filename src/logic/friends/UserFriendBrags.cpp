#include "logic/friends/UserFriendBrags.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorTime.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/campaign.h"
#include "model/config/game.h"

namespace lumaro::logic {

UserFriendBrags::Brag* UserFriendBrags::Get(std::string_view id) const {
  for (Brag& brag : data->Brags)
    if (brag.id == id) return &brag;
  return nullptr;
}

std::vector<UserFriendBrags::Brag*> UserFriendBrags::GetForSong(const BeatmapTemplate* beatmap) const {
  std::vector<Brag*> brags;
  for (Brag& brag : data->Brags)
    if (beatmap && !brag.beaten && brag.beatmap_id == beatmap->id) brags.push_back(&brag);
  return brags;
}

std::vector<BeatmapTemplate*> UserFriendBrags::GetBeatmapsFromActiveChallenges() const {
  BeatmapUsageData songs;
  for (const Brag& brag : data->Brags)
    if (brag.beatmap()) songs.AddBeatmap(brag.beatmap());
  return songs.Beatmaps();
}

bool UserFriendBrags::IsBragStillValid(const model::BeatmapTO& beatmap) const {
  return beatmap.BragState && rulesTime->Timestamp() <= beatmap.BragState->expireTime();
}
DateTime UserFriendBrags::GenerateBragExpireTime() const {
  return rulesTime->Timestamp() +
         (gameConfig->FriendBragSettings ? gameConfig->FriendBragSettings->BragDuration() : TimeSpan());
}

void UserFriendBrags::RemoveWhere(auto isUnwanted) {
  for (std::size_t i = data->Brags.size(); i-- > 0;)
    if (isUnwanted(data->Brags[i])) data->Brags.RemoveAt(i);
}

void UserFriendBrags::Cmd_EnsureAllBragsAreValid() {
  RemoveWhere([&](const Brag& brag) {
    return !campaignSongs->IsUserPlayable(brag.beatmap()) || !beatmaps->IsOwned(brag.beatmap());
  });
}

void UserFriendBrags::Cmd_OnSessionStarted() {
  if (featureFlags->RemoveBeatenBrags()) RemoveWhere([](const Brag& brag) { return brag.beaten; });
  const auto* settings = gameConfig->FriendBragSettings.get();
  if (!settings || !featureFlags->SanitiseBrags() || int(data->Brags.size()) <= settings->TriggerRemovalAfterBrags)
    return;
  RemoveWhere([&](const Brag& brag) {
    return (time->ExecutionTimestamp() - brag.date()).TotalDays() > settings->ExpireBragsAfterDays;
  });
}

}  // namespace lumaro::logic
