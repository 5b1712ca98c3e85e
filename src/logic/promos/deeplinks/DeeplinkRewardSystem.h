#pragma once
#include "logic/platform/Commands.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/LiveOpsValidationResult.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/vantor.model/deeplinks.h"

namespace kestrun::config {
struct DeeplinkRewardSettings;
struct ToasterDisplayTemplate;
}  // namespace kestrun::config

namespace lumaro::logic {

class CampaignSongsSystem;
class Requirements;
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
  UnknownClaimLinkResult = 8,
  CanClaimLink = 9,
  CannotRewardNotInCurrentLocalisedCampaign = 10,
};
enum class ClaimLinkResult { NullObject = 0, AlreadyInPendingRewards = 1, AlreadyInCollectedRewards = 2, Success = 3 };

enum class CollectRewardsState {
  NullObject = 0,
  InvalidRewardCollection = 1,
  NotInPendingRewards = 2,
  AlreadyInCollectedRewards = 3,
  BeatmapNotAvailableToPlayer = 4,
  Success = 5,
};

// Links on web pages may contain a present. Opening the link stores the present. Later, the player collects it on the
// home screen, once.
class DeeplinkRewardSystem final : public Object {
 public:
  using Template = LiveOpsDeeplinkRewardTemplate;
  struct ClaimDeeplinkResult {
    DeeplinkClaimState claimState = DeeplinkClaimState::NotInit;
    Template* rewardTemplate = nullptr;
    bool canCollectRequirementPasses = false;
    config::RequirementTemplate* associatedRequirement = nullptr;  // the requirement that is not met
    bool CanClaimLink() const { return claimState == DeeplinkClaimState::CanClaimLink; }
    bool IsWaitingToBeCollected() const { return claimState == DeeplinkClaimState::AlreadyInPendingRewards; }
    std::string ToString() const;
    // Returns the message for the player.
    config::ToasterDisplayTemplate* GetToasterDisplay(const config::DeeplinkRewardSettings& settings) const;
  };
  void OnInjected() override { data = EnsureRecord(profileTO->deepLinkRewards, profileTO->Root()); }
  const config::DeeplinkRewardSettings* GetSettings() const;
  ClaimDeeplinkResult GetClaimLinkResultFromRewardId(std::string_view deeplinkRewardId);
  bool CanCollectRequirementPasses();
  const List<model::LiveOpsDeeplinkRewardPendingEntryTO>& PendingRewards() const { return data->liveOpsPendingRewards; }
  ClaimLinkResult GetClaimLinkResult(const Template* reward) const;  // uses only the two lists in the profile
  CollectRewardsState GetCollectRewardsResult(const Template* reward);

  void Cmd_OnSessionStarted();
  void Cmd_Claim(const Template& reward, const std::string& campaignIdForAnalytics);
  std::string Cmd_Collect(const Template& reward);  // returns the campaign of the link

  // For developers
  void DebugInfo() const;
  model::DeeplinkViewerType GetViewerType() const { return data->debugViewerType; }
  static int GetCheatViewerTypeIndex(model::DeeplinkViewerType viewerType);  // the largest int for an unknown type
  void Cmd_Cheat_SetViewerType(int index);
  void Cmd_Cheat_ClearRewards(std::string_view templateId);  // an empty id clears all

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

}  // namespace lumaro::logic
