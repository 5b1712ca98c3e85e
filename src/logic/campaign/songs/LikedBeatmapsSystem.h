#pragma once
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::logic {

class VexorRandom;

// The wish list. A wish-list box opens when the list contains enough songs that the player does not own. Near the end
// of the campaign, fewer songs are required.
class LikedBeatmapsSystem final : public Object {
 public:
  using Audit = commands::UpdateLikedBeatmaps_VexorAudit;

  struct UpdateResult {
    UserLikedBeatmaps::AddResult Add = UserLikedBeatmaps::AddResult::Success;
    UserLikedBeatmaps::RemoveResult Remove = UserLikedBeatmaps::RemoveResult::Success;
    bool AddWasSuccess() const { return Add == UserLikedBeatmaps::AddResult::Success; }
    bool RemoveWasSuccess() const { return Remove == UserLikedBeatmaps::RemoveResult::Success; }
    const char* GetAddFailureMessage() const;
    const char* GetRemoveFailureMessage() const;
  };

  bool IsLikedBeatmap(const BeatmapTemplate* beatmap) const { return userLikedBeatmaps->IsLikedBeatmap(beatmap); }
  int GetTotalNumLikedBeatmaps() const { return userLikedBeatmaps->GetTotalLikedBeatmaps(); }
  int GetTotalNumLikedAndUnownedBeatmaps() const { return userLikedBeatmaps->GetTotalLikedBeatmapsWithOwnedRemoved(); }
  int GetTotalRequiredLikedBeatmapsForBoxSlot();  // 0 if no songs are left to win
  bool HasEnoughLikedSongsToOpen();
  bool CanShowShowWishlistBoxDisplay() { return GetTotalRequiredLikedBeatmapsForBoxSlot() != 0; }

  void LogDebugInformation();

  // Create commands that the game executes.
  Ptr<Audit> GetAuditLikeBeatmap(const BeatmapTemplate& beatmap) const;
  Ptr<Audit> GetAuditRemoveLikedBeatmap(const BeatmapTemplate& beatmap) const;
  Ptr<Audit> GetAuditToggleBeatmap(const BeatmapTemplate& beatmap) const;
  Ptr<Audit> CreateAuditToAutoFillWishlistSongs(VexorRandom& random);  // null if enough songs are liked

  // Applies both lists, or neither if one song is not allowed.
  UpdateResult Cmd_UpdateLikedBeatmaps(const std::vector<BeatmapTemplate*>& toAdd,
                                       const std::vector<BeatmapTemplate*>& toRemove);

 private:
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<UserLikedBeatmaps> userLikedBeatmaps;
};

}  // namespace lumaro::logic
