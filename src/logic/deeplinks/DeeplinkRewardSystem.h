#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/platform/Commands.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/transactions/Transaction.h"
#include "logic/utilities/LiveOpsValidationResult.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/vantor.commands.h"

namespace kestrun::config {
struct DeeplinkRewardSettings;
struct ToasterDisplayTemplate;
}  // namespace kestrun::config

namespace lumaro::logic {

class BeatmapUsageData;
class CampaignSongsSystem;
class IRewardSystem;
class IVexorEventDispatcher;
class Requirements;
class SongLegalStatusUtils;
class VantorTime;
using liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate;

struct LiveOpsDeeplinkRewardClaimedEvent {
  Ptr<LiveOpsDeeplinkRewardTemplate> LiveOpsRewardTemplate;
};
struct LiveOpsDeeplinkRewardCollectEvent {
  Ptr<LiveOpsDeeplinkRewardTemplate> LiveOpsRewardTemplate;
  logic::BalanceChanges BalanceChanges;
};

enum class DeeplinkClaimState {
  NotInit = 0,
  NoRewardParameter = 1,
  NotInGameConfig = 2,
  CannotRewardWrongViewerStatus = 3,
  CannotRewardRequirementsFailed = 4,
  CannotRewardRequirementsFailedTimeBased = 5,
  AlreadyInPendingRewards = 6,
  AlreadyCollectedRewards = 7,
  CanClaimLink = 9,
};
enum class CollectRewardsState {
  NullObject = 0,
  InvalidRewardCollection = 1,
  NotInPendingRewards = 2,
  BeatmapNotAvailableToPlayer = 4,
  Success = 5,
};

// Links on other pages may carry a present. Opening one puts it aside; later, on the home screen, the player collects
// it, once.
class DeeplinkRewardSystem final : public Object {
 public:
  using Template = LiveOpsDeeplinkRewardTemplate;
  struct ClaimDeeplinkResult {
    DeeplinkClaimState claimState = DeeplinkClaimState::NotInit;
    Template* rewardTemplate = nullptr;
    bool canCollectRequirementPasses = false;
    config::RequirementTemplate* associatedRequirement = nullptr;  // that stands in the way
    bool CanClaimLink() const { return claimState == DeeplinkClaimState::CanClaimLink; }
    // what to tell the player
    config::ToasterDisplayTemplate* GetToasterDisplay(const config::DeeplinkRewardSettings& settings) const;
  };
  void OnInjected() override { data = EnsureRecord(profileTO->deepLinkRewards, profileTO->Root()); }
  const config::DeeplinkRewardSettings* GetSettings() const;
  ClaimDeeplinkResult GetClaimLinkResultFromRewardId(std::string_view deeplinkRewardId);
  bool CanCollectRequirementPasses();
  const List<model::LiveOpsDeeplinkRewardPendingEntryTO>& PendingRewards() const { return data->liveOpsPendingRewards; }
  CollectRewardsState GetCollectRewardsResult(const Template* reward);
  static LiveOpsValidationResult Validate(
      const Template& reward, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame);

  void Cmd_OnSessionStarted();
  void Cmd_Claim(const Template& reward, const std::string& campaignIdForAnalytics);
  std::string Cmd_Collect(const Template& reward);  // the campaign that the link came from
  void Cmd_Cheat_SetViewerType(model::DeeplinkViewerType type) { data->debugViewerType = type; }
  void Cmd_Cheat_ClearRewards(std::string_view templateId);  // empty: all

 private:
  model::LiveOpsDeeplinkRewardPendingEntryTO* FindPending(std::string_view id) const;

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<Requirements> requirements;
  Inject<VantorTime> time;
  Inject<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig> rewardConfig;
  Ptr<model::DeeplinkRewardsTO> data;
};

// Both commands name a reward with all its content. Only its id is believed.
class LiveOpsDeeplinkClaimLink_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsDeeplinkClaimLink_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsDeeplinkClaimLink_VexorAudit& audit) override;

 private:
  Inject<DeeplinkRewardSystem> deeplinks;
  Inject<IVexorEventDispatcher> events;
};

class LiveOpsDeeplinkCollectRewards_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsDeeplinkCollectRewards_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsDeeplinkCollectRewards_VexorAudit& audit) override;

 private:
  Inject<DeeplinkRewardSystem> deeplinks;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<SongLegalStatusUtils> legalStatus;
  Inject<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig> rewardConfig;
};

}  // namespace lumaro::logic
