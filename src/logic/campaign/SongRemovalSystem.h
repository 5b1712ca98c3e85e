#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorResult.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class DeluxeBeatmaps;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;

struct BeatmapRemovalCompensationEvent {
  std::uint32_t RemovedBeatmapId = 0;
  Ptr<BeatmapTemplate> CompensationBeatmap;  // none when the player got something else
  logic::BalanceChanges BalanceChanges;
};

// What players get for songs that leave the game.
class SongRemovalSystem final : public Object {
 public:
  VexorResult Cmd_ClaimSongRemovalReward(std::uint32_t removedSongId);
  // they may come back; so it is time to play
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

// Looks for songs that may not be given any more, before something is sold or granted.
class SongLegalStatusUtils final : public Object {
 public:
  // What is wrong with a list of rewards, and what remains of it.
  template <class TReward> struct LegalStateResult {
    std::vector<std::uint32_t> InvalidBeatmapIds;
    List<TReward> SanitisedRewards;
    int ErrorCode = ErrorCodes::SongLegalStateDisabled;
    std::string ErrorMessage() const;
  };
  // None: all of it may be given.
  std::optional<LegalStateResult<config::BaseRewardTemplate>> CheckRewardsLegalState(
      const config::BaseRewardCollectionTemplate* rewards);
  std::optional<LegalStateResult<model::BaseRewardTO>> CheckRewardsTOLegalState(
      const model::BaseRewardCollectionTO* rewards);

 private:
  using Ids = std::vector<std::uint32_t>;
  bool IsInvalid(std::uint32_t beatmapId, Ids& invalid);
  bool Prune(Ids& beatmaps, Ids& invalid);  // whether any is left
  bool Sanitise(const config::BaseRewardTemplate& reward, Ids& invalid);
  bool Sanitise(model::BaseRewardTO& reward, Ids& invalid, bool isInBundle = false);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<SongConfig> songConfig;
};

}  // namespace lumaro::logic
