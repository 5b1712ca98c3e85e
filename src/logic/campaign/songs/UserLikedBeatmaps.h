#pragma once
#include <unordered_set>

#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class IVexorAnalytics;
class UserBeatmaps;

// The wish list: the songs that the player has liked, in that order.
class UserLikedBeatmaps final : public Object {
 public:
  enum class AddResult { Success, NullBeatmap, AlreadyInList };
  enum class RemoveResult { Success, NullBeatmap, WasNotRemoved };

  void OnInjected() override { data = EnsureRecord(profileTO->likedBeatmaps, profileTO->Root()); }

  std::vector<BeatmapTemplate*> GetLikedBeatmaps() const { return data->likedBeatmaps(); }
  // A song that the player cannot play counts only if it was liked since the first call. So only screens may ask: the
  // server would get another answer.
  bool IsLikedBeatmap(const BeatmapTemplate* beatmap) { return beatmap && ShownIds().contains(beatmap->id); }
  int GetTotalLikedBeatmaps() const { return int(data->likedBeatmaps_id.size()); }
  int GetTotalLikedBeatmapsWithOwnedRemoved() const {
    return GetTotalLikedBeatmaps() - int(GetOwnedLikedBeatmaps().size());
  }
  std::vector<BeatmapTemplate*> GetOwnedLikedBeatmaps() const;

  // Succeeds for all songs or for none.
  AddResult CanAdd(const std::vector<BeatmapTemplate*>& toAdd) const;
  RemoveResult CanRemove(const std::vector<BeatmapTemplate*>& toRemove) const;
  AddResult Cmd_AddBeatmaps(const std::vector<BeatmapTemplate*>& toAdd);
  RemoveResult Cmd_RemoveBeatmaps(const std::vector<BeatmapTemplate*>& toRemove);
  void Cmd_ClearAnyRemovedBeatmaps(const BeatmapUsageData& playableSongs,
                                   const std::vector<BeatmapTemplate*>& allSongsInRecordBoxes);

 private:
  std::unordered_set<std::uint32_t>& ShownIds();
  void Track(const char* eventType, const BeatmapTemplate& beatmap);

  Inject<MyProfileTO> profileTO;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<IVexorAnalytics> analytics;
  Inject<UserBeatmaps> beatmaps;
  Ptr<model::LikedBeatmapsTO> data;
  std::optional<std::unordered_set<std::uint32_t>> shownIds;  // of the liked songs
};

}  // namespace lumaro::logic
