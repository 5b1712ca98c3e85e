#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class FrontendStateData;
class GachaBoxSystem;
class IVexorEventDispatcher;
class LeaderboardNaming;
class PurchasingSystemV2;
class SongRemovalSystem;
class UserBeatmaps;
class UserFriendBrags;
class UserGrades;
class UserLikedBeatmaps;
class UserLiveOpsEvents;
class UserTransactions;

// Songs may be removed from the game, or return to it, between two sessions. This class updates the player's collection
// and everything that depends on it.
class BeatmapAndSongRemovalResolver final : public Object {
 public:
  void ResolveBeatmapsRemoved();

 private:
  void Compensate(std::uint32_t removedSong);
  void SanitiseSongUnlockableTransactionsForSongRemoval(const BeatmapUsageData& playable);
  void SanitiseClaimCardsTransactionsForSongRemoval(const BeatmapUsageData& playable);
  bool ProcessStep(const BeatmapUsageData& playable, model::GachaBoxTO* box);  // returns true if the box is empty now
  void SanitiseEvents(const BeatmapUsageData& playable);
  void ReplaceInvalidBeatmapsWithOwnedOnes(std::vector<std::uint32_t>& list, const BeatmapUsageData& playable) const;
  void ReplaceBeatmap(std::vector<std::uint32_t>& list, std::size_t index) const;

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<FrontendStateData> frontend;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
  Inject<PurchasingSystemV2> purchasing;
  Inject<SongRemovalSystem> songRemoval;
  Inject<SongConfig> songConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserFriendBrags> brags;
  Inject<UserGrades> grades;
  Inject<UserLikedBeatmaps> likedBeatmaps;
  Inject<UserLiveOpsEvents> liveEvents;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
