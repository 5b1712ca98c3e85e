#include "logic/campaign/songs/LikedBeatmapsSystem.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/random/RandomSelection.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

const char* LikedBeatmapsSystem::UpdateResult::GetAddFailureMessage() const {
  switch (Add) {
    case UserLikedBeatmaps::AddResult::NullBeatmap: return "Tried to add a null beatmap template.";
    case UserLikedBeatmaps::AddResult::AlreadyInList:
      return "Tried to add a beatmap that was already in the list of liked songs.";
    default: return "";
  }
}
const char* LikedBeatmapsSystem::UpdateResult::GetRemoveFailureMessage() const {
  switch (Remove) {
    case UserLikedBeatmaps::RemoveResult::NullBeatmap: return "Tried to remove a null beatmap template.";
    case UserLikedBeatmaps::RemoveResult::WasNotRemoved: return "Was not removed from the existing list.";
    default: return "";
  }
}

int LikedBeatmapsSystem::GetTotalRequiredLikedBeatmapsForBoxSlot() {
  int left = int(campaignSongs->GetUnownedBeatmapsInUserCampaign().size());
  const config::WishlistSettings* settings = gameConfig->WishlistSettings.get();
  if (left < 1 || !settings) return 0;
  if (left < settings->numberOfBeatmapsLeftBeforeRequireJustOne) return 1;
  if (left < settings->numberOfBeatmapsLeftBeforeRequireLessLiked && settings->requireLessLikedBeatmapsDivisor > 0)
    return std::max(1, TruncToInt(float(left) / settings->requireLessLikedBeatmapsDivisor));  // 0: none can be opened
  return std::min(left, settings->minimumNumLikedBeatmapsToOpenWishlistBox);
}

bool LikedBeatmapsSystem::HasEnoughLikedSongsToOpen() {
  int required = GetTotalRequiredLikedBeatmapsForBoxSlot();
  return required > 0 && GetTotalNumLikedAndUnownedBeatmaps() >= required;
}

Ptr<LikedBeatmapsSystem::Audit> LikedBeatmapsSystem::GetAuditLikeBeatmap(const BeatmapTemplate& beatmap) const {
  auto audit = New<Audit>(beatmap.Root());
  audit->toAdd_id = {beatmap.id};
  return audit;
}
Ptr<LikedBeatmapsSystem::Audit> LikedBeatmapsSystem::GetAuditRemoveLikedBeatmap(const BeatmapTemplate& beatmap) const {
  auto audit = New<Audit>(beatmap.Root());
  audit->toRemove_id = {beatmap.id};
  return audit;
}
Ptr<LikedBeatmapsSystem::Audit> LikedBeatmapsSystem::GetAuditToggleBeatmap(const BeatmapTemplate& beatmap) const {
  return IsLikedBeatmap(&beatmap) ? GetAuditRemoveLikedBeatmap(beatmap) : GetAuditLikeBeatmap(beatmap);
}

Ptr<LikedBeatmapsSystem::Audit> LikedBeatmapsSystem::CreateAuditToAutoFillWishlistSongs(VexorRandom& random) {
  int missing = GetTotalRequiredLikedBeatmapsForBoxSlot() - GetTotalNumLikedAndUnownedBeatmaps();
  if (missing < 1) return {};
  std::vector<BeatmapTemplate*> candidates = campaignSongs->GetUnownedBeatmapsInUserCampaign();
  std::erase_if(candidates, [&](const BeatmapTemplate* beatmap) { return IsLikedBeatmap(beatmap); });
  auto audit = New<Audit>(gameConfig->Root());
  for (; missing > 0 && !candidates.empty(); --missing) {
    int index = random.Range(0, int(candidates.size()));
    audit->toAdd_id.push_back(candidates[std::size_t(index)]->id);
    candidates.erase(candidates.begin() + index);
  }
  return audit;
}

LikedBeatmapsSystem::UpdateResult LikedBeatmapsSystem::Cmd_UpdateLikedBeatmaps(
    const std::vector<BeatmapTemplate*>& toAdd, const std::vector<BeatmapTemplate*>& toRemove) {
  UpdateResult result{userLikedBeatmaps->CanAdd(toAdd), userLikedBeatmaps->CanRemove(toRemove)};
  if (!result.AddWasSuccess() || !result.RemoveWasSuccess()) return result;
  userLikedBeatmaps->Cmd_AddBeatmaps(toAdd);
  userLikedBeatmaps->Cmd_RemoveBeatmaps(toRemove);
  return result;
}

void LikedBeatmapsSystem::LogDebugInformation() {
  constexpr const char* kChannel = "LikedBeatmaps";
  Logger::LogCh(kChannel, "Liked beatmaps (", GetTotalNumLikedBeatmaps(), "):");
  for (const BeatmapTemplate* beatmap : userLikedBeatmaps->GetLikedBeatmaps())
    if (beatmap) Logger::LogCh(kChannel, "(", beatmap->id, ") ", beatmap->idLabel);
  Logger::LogCh(
      kChannel, "Liked beatmaps with owned removed:", GetTotalNumLikedAndUnownedBeatmaps(),
      ", num songs left to unlock:", campaignSongs->GetUnownedBeatmapsInUserCampaign().size(),
      ", required to unlock or open wishlist box:", GetTotalRequiredLikedBeatmapsForBoxSlot(),
      ", can unlock or open wishlist box:", HasEnoughLikedSongsToOpen());
}

}  // namespace lumaro::logic
