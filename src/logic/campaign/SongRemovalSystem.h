#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorResult.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class DeluxeBeatmaps;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;

struct BeatmapRemovalCompensationEvent {
  std::uint32_t RemovedBeatmapId = 0;
  Ptr<BeatmapTemplate> CompensationBeatmap;  // null if the player got something else
  logic::BalanceChanges BalanceChanges;
};

// Compensates players for songs that are removed from the game.
class SongRemovalSystem final : public Object {
 public:
  VexorResult Cmd_ClaimSongRemovalReward(std::uint32_t removedSongId);
  // The songs may return, so the player gets free play time.
  VexorResult Cmd_ClaimSongsDisabledReward(const std::vector<std::uint32_t>& disabledSongIds);
  TimeSpan GetUnlimitedPlayTimeSpanForDisabledSongsCount(int disabledSongsCount) const;

 private:
  BeatmapTemplate* ChooseDeluxeBeatmap();

  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<SongConfig> songConfig;
};

// Finds songs that may not be given any more, before something is sold or granted.
class SongLegalStatusUtils final : public Object {
 public:
  // The removed songs of a list of rewards, and the remaining rewards.
  template <class TReward> struct LegalStateResult {
    std::vector<std::uint32_t> InvalidBeatmapIds;
    List<TReward> SanitisedRewards;
    int ErrorCode = ErrorCodes::SongLegalStateDisabled;
    std::string ErrorMessage() const;
  };
  // Returns nullopt if all rewards may be given.
  std::optional<LegalStateResult<config::BaseRewardTemplate>> CheckRewardsLegalState(
      const config::BaseRewardCollectionTemplate* rewards);
  std::optional<LegalStateResult<model::BaseRewardTO>> CheckRewardsTOLegalState(
      const model::BaseRewardCollectionTO* rewards);

 private:
  using Ids = std::vector<std::uint32_t>;
  bool IsInvalid(std::uint32_t beatmapId, Ids& invalid);
  bool Prune(Ids& beatmaps, Ids& invalid);  // returns whether any song is left
  bool Sanitise(const config::BaseRewardTemplate& reward, Ids& invalid);
  bool Sanitise(model::BaseRewardTO& reward, Ids& invalid, bool isInBundle = false);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<SongConfig> songConfig;
};

}  // namespace lumaro::logic
