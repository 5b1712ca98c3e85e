#pragma once
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/events.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class IRewardSystem;
class SavedPlaces;
class UnlockSongProcess;
class UserBeatmaps;
class UserCallingCards;
class UserPlayerVisuals;
class UserPurchasingV2;
class UserRandoms;
struct SongCompletedData;

struct Season_LeveledUpEvent {
  Ptr<LiveOpsSeasonTemplate> SeasonTemplate;
  int LevelIndex = 0;
  bool UsedGems = false;  // the player has bought the level
  logic::BalanceChanges BalanceChanges;
};
struct Season_PremiumPassClaimed {};

// Whether the bought pass is valid for the current season.
class SeasonPremiumPassUnlockTransactionStep final
    : public TransactionStepWithTO<model::SeasonPremiumPassUnlockTransansactionStepTO> {
 public:
  SeasonPremiumPassUnlockTransactionStep() = default;
  SeasonPremiumPassUnlockTransactionStep(DrovikRoot& root, const LiveOpsSeasonTemplate* season);
  LiveOpsSeasonTemplate* SeasonTemplate() const { return StepTO->season(); }
  bool IsValidNow() const { return SeasonTemplate() && SeasonTemplate() == seasons->ActiveSeason(); }
  bool IsRefunded() const;  // the player had the pass already, and got gems for this one

 private:
  Inject<UserSeasons> seasons;
};

// The commands that change the player's level in the season.
class SeasonCmds final : public Object {
 public:
  void Cmd_SongEnded(SongCompletedData& play);
  void Cmd_RewardPoints(int points, Transaction* transaction);
  void Cmd_OnCurrencyGiven(const config::CurrencyDefinition* currency);  // raises the level if there are enough points
  void Cmd_AddSeasonLevels(int count, Transaction* transaction, TransactionStep* parentStep);
  void Cmd_ClaimSeasonSongReward(Transaction* transaction, TransactionStep* parentStep);
  std::vector<config::BeatmapTemplate*> SongsToGive();  // the season's songs that the player does not own
  bool HasSeasonSongToGive() { return !SongsToGive().empty(); }
  void Cmd_ClaimPremiumPass(const config::SeasonPremiumPassRewardTemplate& reward, Transaction* transaction,
                            TransactionStep* parentStep, RewardSource source);
  void Cmd_SetPassLevel(int levelIndex);
  void Cmd_SetPremiumPassActive(bool active);
  void Cmd_OnSessionStarted();  // an author may have changed the levels
  void Cmd_FollowLevels();      // also call it when a season has begun, to remember its levels

 private:
  void FollowClaims(const SavedPlaces& places, UserSeasons::RewardType type);
  int CountClaimable() const;  // the rewards that the player can claim of the levels that they know
  void KeepLevel();
  void KeepOutOfBonusLevels(int& target);

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<config::SeasonSettingsTemplate> settings;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCallingCards> callingCards;
  Inject<UserCurrencies> currencies;
  Inject<UserPlayerVisuals> visuals;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
  Inject<UserRoosters> roosters;
  Inject<UserSeasons> seasons;
};

}  // namespace lumaro::logic
