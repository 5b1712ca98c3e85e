#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/RoosterQuery.h"
#include "model/config/events.h"
#include "model/config/requirements.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model/seasons.h"

namespace lumaro::logic {

class AdTotaliserSystem;
class FeatureFlags;
class IRewardSystem;
class Requirements;
class UserCurrencies;
class UserRoosters;
class VantorTime;
class VexorAnalyticEvent;
using vantor::liveopsseasonsconfig::LiveOpsSeasonLevel;
using vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate;

// A season has a row of levels, which the player reaches with points from songs. Each level has a free reward, and a
// second one for players with the premium pass. The last levels may be a bonus.
class UserSeasons final : public Object {
 public:
  enum class RewardType { Free = 0, Premium = 1 };
  enum class LevelStatus { Invalid = 0, NotReached = 1, CanClaim = 2, Claimed = 3 };
  // Identifies one reward of a level.
  struct LevelRewardPointer {
    LiveOpsSeasonTemplate* Season = nullptr;
    int LevelIndex = 0;
    logic::UserSeasons::RewardType RewardType = logic::UserSeasons::RewardType::Free;
    LiveOpsSeasonLevel* Level() const { return GetLevelByIndex(Season, LevelIndex); }
    config::BaseRewardTemplate* GetReward() const;
    std::uint32_t GetLevelIdForStorage() const;  // stored as an id, because the order of levels may change
  };
  static LiveOpsSeasonLevel* GetLevelByIndex(const LiveOpsSeasonTemplate* season, int levelIndex);

  void OnInjected() override { data = EnsureRecord(profileTO->seasons, profileTO->Root()); }
  model::PlayerSeasonsTO& Data() const { return *data; }

  // ---- The current season
  bool SeasonEnabled();  // after it was enabled, it stays enabled for this session
  bool IsRequirementsMet() const;
  // The season that the player takes part in.
  LiveOpsSeasonTemplate* ActiveSeason() { return SeasonEnabled() ? data->season() : nullptr; }
  bool PremiumPassActive() const { return data->season() && data->premiumPassActive; }
  TimeSpan ActiveSeasonTimeLeft();
  LiveOpsSeasonTemplate* FindSeasonNow();  // the season of the current date
  LiveOpsSeasonTemplate* FindSeasonAtTime(DateTime when) {
    return SeasonEnabled() ? FindSeasonAtTimeWithoutRequirementChecks(when) : nullptr;
  }
  LiveOpsSeasonTemplate* FindSeasonAtTimeWithoutRequirementChecks(DateTime when) const;
  LiveOpsSeasonTemplate* FindSeasonNowOrUpcoming();  // the one that ends first
  bool ShouldChangeSeasonNow() { return ActiveSeason() != FindSeasonNow() && IsRequirementsMet(); }

  // ---- The player's progress
  int LevelIndex() const { return data->levelIndex; }
  config::CurrencyDefinition* SeasonPointsCurrency() const;
  int SeasonPoints();
  int NumLevels() { return ActiveSeason() ? int(ActiveSeason()->levels.size()) : 0; }
  std::optional<int> FirstBonusLevel();  // counted from 1
  LiveOpsSeasonLevel* GetLevelAtIndex(int index) { return GetLevelByIndex(ActiveSeason(), index); }
  int GetPointsRequiredForIndex(int index);
  int FindLevelIndexForPoints(int seasonPoints);  // -1 if the first level is not reached
  // Without the pass, this is the last regular level, and points above it are lost.
  int LastReachableLevelIndex();
  bool ReachedEndLevel() { return ActiveSeason() && LevelIndex() >= NumLevels() - 1; }
  int GetPointsPayoutForSongDifficultyAndGrade(
      const config::SongDifficulty* difficulty, const config::Grade* grade) const;
  model::CurrencyAmountTO* TryGetSkipLevelCost();
  bool GetCanSkipLevel(int levelIndex);  // bonus levels require the pass
  bool CanPremiumPassCatchupBoosterBePurchased() const;

  // ---- Rewards
  LevelRewardPointer CreateRewardPointer(int levelIndex, RewardType type) { return {ActiveSeason(), levelIndex, type}; }
  // Not a mistake: stored profiles and the server have the claims of premium rewards in the list called "free", and the
  // other way round. With the lists swapped, every player could claim a season twice.
  std::vector<std::uint32_t>& GetClaimedListToUse(RewardType type) const {
    return type == RewardType::Premium ? data->claimedFreeLevels : data->claimedPremiumLevels;
  }
  bool HasClaimed(const LevelRewardPointer& pointer) const;
  LevelStatus GetPassLevelStatus(const LevelRewardPointer& pointer);
  bool CanClaimReward(config::BaseRewardTemplate& reward, bool includeReplacement) const;
  // The reward, or what the player gets in its place because they own it already. Null if the level has none.
  Ptr<config::BaseRewardTemplate> FindRewardToGive(const LevelRewardPointer& pointer) const;
  std::vector<LevelRewardPointer> GetAllClaimableRewards();
  std::optional<LevelRewardPointer> FindFirstUnclaimedLevel();
  // Sorted by level; the free reward comes before the premium one.
  template <class T> std::vector<T*> GetAllRewardsOfType() {
    std::vector<T*> found;
    if (!ActiveSeason()) return found;
    for (const LiveOpsSeasonLevel& level : ActiveSeason()->levels)
      for (config::BaseRewardTemplate* reward : {level.freeReward.get(), level.premiumReward.get()})
        if (T* match = As<T>(reward)) found.push_back(match);
    return found;
  }

  static RoosterQuery GetPremiumPassNotSeenQuery();
  static RoosterQuery GetNewSeasonLevelRoosterQueryFor(int levelIndex);
  static RoosterQuery GetAnyNewSeasonLevelRoosterWildcardQuery();
  bool GetIsNewLevel(int levelIndex) const;

  int GetUIStateHash();  // changes when the season's screen must be updated
  void PopulateBasicSeasonAnalytics(VexorAnalyticEvent& event);
  void PopulateFullBalanceSeasonAnalytics(VexorAnalyticEvent& event);

 private:
  Inject<config::SeasonSettingsTemplate> settings;

  Inject<AdTotaliserSystem> adTotaliser;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<MyProfileTO> profileTO;
  Inject<Requirements> requirements;
  Inject<UserCurrencies> currencies;
  Inject<UserRoosters> roosters;
  Inject<VantorTime> time;
  Inject<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig> seasonConfig;
  Ptr<model::PlayerSeasonsTO> data;
  bool wasEnabledBefore = false;
};

}  // namespace lumaro::logic
