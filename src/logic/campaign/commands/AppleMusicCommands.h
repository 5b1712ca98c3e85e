#pragma once
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/features.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignSongsSystem;
class IRewardSystem;
class UserBeatmaps;
class UserMusicKit;
class UserPurchasingV2;

// The balances that have changed through connecting the music library.
struct AppleMusicRewardEvent {
  logic::BalanceChanges BalanceChanges;
};

// The balances that have changed so far through the rewards for missing songs.
struct AppleMusicFallbackRewardEvent {
  logic::BalanceChanges BalanceChanges;
};

// Gives the one-time reward for connecting a music library: songs found in the library, then songs from the fallback
// pickers, and then a fallback reward for each song that is still missing.
class ClaimAppleMusicSignup_VexorAuditCmd final : public AuditCommand<commands::ClaimAppleMusicSignup_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimAppleMusicSignup_VexorAudit& audit) override;

 private:
  using Songs = std::vector<config::BeatmapTemplate*>;
  void CheckMatched(const Songs& matched) const;
  config::BeatmapTemplate* PickFallbackSong(const config::AppleMusicSettingsTemplate& settings, const Songs& taken);
  void GiveSong(config::BeatmapTemplate& song, Transaction& transaction);
  void GiveOtherRewards(const config::AppleMusicSettingsTemplate& settings, int missingSongs, Transaction& transaction);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserMusicKit> musicKit;
  Inject<UserPurchasingV2> purchases;
};

// Stores the id of the playlist that the game maintains in the player's music library.
class SetAppleMusicPlaylistId_VexorAuditCmd final : public AuditCommand<commands::SetAppleMusicPlaylistId_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetAppleMusicPlaylistId_VexorAudit& audit) override;

 private:
  Inject<UserMusicKit> musicKit;
};

}  // namespace lumaro::logic
