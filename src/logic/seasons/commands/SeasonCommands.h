#pragma once
#include "logic/platform/Commands.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/vantor.commands/seasons.h"

namespace lumaro::logic {

class ProgressSteps;
class UserFtueFlags;
class UserTransactions;

struct Season_LevelRewardClaimedEvent {
  UserSeasons::LevelRewardPointer LevelRewardPointer;
  Ref<logic::Transaction> Transaction;
  Ptr<config::BaseRewardTemplate> RewardTemplate;
  logic::BalanceChanges BalanceChanges;
  bool IsPremiumReward() const { return LevelRewardPointer.RewardType == UserSeasons::RewardType::Premium; }
};
struct Season_SeasonChangedEvent {
  Ptr<LiveOpsSeasonTemplate> LastSeason, NewSeason;
};

class Season_BuyLevel_VexorAuditCmd final : public AuditCommand<commands::Season_BuyLevel_VexorAudit> {
 public:
  VexorResult Execute(const commands::Season_BuyLevel_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<SeasonCmds> season;
  Inject<UserCurrencies> currencies;
  Inject<UserSeasons> seasons;
  Inject<UserTransactions> transactions;
};

class Season_ClaimLevel_VexorAuditCmd final : public AuditCommand<commands::Season_ClaimLevel_VexorAudit> {
 public:
  VexorResult Execute(const commands::Season_ClaimLevel_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserSeasons> seasons;
};

// Ends the old season and starts the next one at its first level.
class Season_UpdateSeason_VexorAuditCmd final : public AuditCommand<commands::Season_UpdateSeason_VexorAudit> {
 public:
  VexorResult Execute(const commands::Season_UpdateSeason_VexorAudit& audit) override;

 private:
  void Begin(LiveOpsSeasonTemplate& next);

  Inject<DiContainer> container;
  Inject<ProgressSteps> progress;
  Inject<FeatureFlags> featureFlags;
  Inject<config::SeasonSettingsTemplate> settings;
  Inject<IVexorEventDispatcher> events;
  Inject<SeasonCmds> season;
  Inject<UserCurrencies> currencies;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserSeasons> seasons;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
