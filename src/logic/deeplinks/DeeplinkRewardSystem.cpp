#include "logic/deeplinks/DeeplinkRewardSystem.h"

#include "core/objects/EnumName.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardSummary.h"
#include "logic/transactions/NoticeSteps.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/promos.h"
#include "model/config/requirements.h"

namespace lumaro::logic {

using enum DeeplinkClaimState;
using liveopsdeeplinkrewardconfig::DeeplinkViewerStatus;
using model::DeeplinkViewerType;

const config::DeeplinkRewardSettings* DeeplinkRewardSystem::GetSettings() const {
  return gameConfig->DeeplinkRewardSettings.get();
}
bool DeeplinkRewardSystem::CanCollectRequirementPasses() {
  return GetSettings() && requirements->IsRequirementsMet(GetSettings()->claimOnHomescreenRequirement.get());
}

model::LiveOpsDeeplinkRewardPendingEntryTO* DeeplinkRewardSystem::FindPending(std::string_view id) const {
  for (auto& entry : data->liveOpsPendingRewards)
    if (entry.rewardTemplate_id == id) return &entry;
  return nullptr;
}

// Testers see drafts as well, and some of them go past the conditions.
static bool ViewerCanClaim(DeeplinkViewerStatus status, DeeplinkViewerType viewer) {
  bool seesDrafts =
      viewer == DeeplinkViewerType::CanClaimDraft || viewer == DeeplinkViewerType::CanClaimDraftAndIgnoreRequirements;
  return status == DeeplinkViewerStatus::Live
             ? viewer != DeeplinkViewerType::Unknown
             : status == DeeplinkViewerStatus::Draft && seesDrafts;
}

DeeplinkRewardSystem::ClaimDeeplinkResult DeeplinkRewardSystem::GetClaimLinkResultFromRewardId(
    std::string_view deeplinkRewardId) {
  if (deeplinkRewardId.empty()) return {NoRewardParameter};
  Template* reward = rewardConfig->GetLiveOpsDeeplinkRewardById(deeplinkRewardId);
  if (!reward) return {NotInGameConfig};
  if (!ViewerCanClaim(reward->viewerStatus, data->debugViewerType)) return {CannotRewardWrongViewerStatus, reward};
  if (time->Timestamp() < reward->startTime() || time->Timestamp() > reward->endTime())
    return {CannotRewardRequirementsFailedTimeBased, reward};
  if (data->debugViewerType != DeeplinkViewerType::CanClaimDraftAndIgnoreRequirements)
    for (config::RequirementTemplate* requirement : reward->claimRequirements()) {
      RequirementContext answer = requirements->Evaluate(requirement);
      if (answer.ResultFailed)
        return {As<config::RequireCurrentTime>(answer.FailedItem)
                    ? CannotRewardRequirementsFailedTimeBased
                    : CannotRewardRequirementsFailed,
                reward, false, requirement};
    }
  if (Contains(data->liveOpsCollectedRewards_id, reward->id)) return {AlreadyCollectedRewards, reward};
  bool canCollect = CanCollectRequirementPasses();
  config::RequirementTemplate* missing =
      canCollect || !GetSettings() ? nullptr : GetSettings()->claimOnHomescreenRequirement.get();
  return {FindPending(reward->id) ? AlreadyInPendingRewards : DeeplinkClaimState::CanClaimLink, reward, canCollect,
          missing};
}

config::ToasterDisplayTemplate* DeeplinkRewardSystem::ClaimDeeplinkResult::GetToasterDisplay(
    const config::DeeplinkRewardSettings& settings) const {
  const auto orLater = [&](auto& now) {
    return (canCollectRequirementPasses ? now : settings.toasterClaim_ClaimWhenHomescreenRequirementsPass).get();
  };
  switch (claimState) {
    case NotInGameConfig: return settings.toasterClaim_NotInGameConfig.get();
    case CannotRewardWrongViewerStatus: return settings.toasterClaim_CannotRewardNotEnabled.get();
    case CannotRewardRequirementsFailed: return settings.toasterClaim_CannotRewardRequirementsFailed.get();
    case CannotRewardRequirementsFailedTimeBased:
      return settings.toasterClaim_CannotRewardRequirementsFailedTimeBased.get();
    case AlreadyInPendingRewards: return orLater(settings.toasterClaim_AlreadyInPendingRewards);
    case AlreadyCollectedRewards: return settings.toasterClaim_AlreadyCollectedRewards.get();
    case DeeplinkClaimState::CanClaimLink: return orLater(settings.toasterClaim_CanClaimLink);
    case NotInit:
    case NoRewardParameter: break;
  }
  return nullptr;
}

LiveOpsValidationResult DeeplinkRewardSystem::Validate(
    const Template& reward, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame) {
  LiveOpsValidationResult result("LiveOpsDeeplinkTester");
  auto expect = [&](bool isRight, const std::string& otherwise) {
    if (!isRight)
      result.AddFail(LiveOpsValidationResult::ResultType::FailFatal, Concat(reward.idLabel, " ", otherwise));
  };
  expect(!reward.id.empty(), "id is NULL");
  expect(reward.viewerStatus != DeeplinkViewerStatus::Unknown, "unknown viewer status");
  expect(reward.endTime() > reward.startTime(), "endTime is not after startTime");
  if (!reward.rewards) return result;
  RewardSummary summary = RewardSummary::Create(reward.rewards->Rewards, gameConfig, allBeatmapsInGame);
  for (const std::string& fault : summary.Faults) expect(false, fault);
  for (const config::BaseRewardTemplate& each : reward.rewards->Rewards)
    if (const auto* box = As<const config::GachaBoxRewardTemplate>(&each))
      expect(gameConfig.DeeplinkRewardSettings &&
                 Contains(gameConfig.DeeplinkRewardSettings->allowedGachaBoxes_id, box->GachaBox_id),
             Concat("gachabox :", box->GachaBox_id, " is not in the DeeplinkRewardSettings.allowedGachaBoxes"));
  expect(summary.NumHardCurrency <= 1, "has more than 1 Hard Currency Rewards");
  expect(summary.NumHardGatePasses <= 1, "has more than 1 Hard gate Rewards");
  expect(summary.NumCards + summary.NumOthers == 0, "has other rewards to Beatmaps/Hard Currency/Hard gate");
  return result;
}

CollectRewardsState DeeplinkRewardSystem::GetCollectRewardsResult(const Template* reward) {
  if (!reward) return CollectRewardsState::NullObject;
  if (!reward->rewards || reward->rewards->Rewards.empty()) return CollectRewardsState::InvalidRewardCollection;
  if (!FindPending(reward->id)) return CollectRewardsState::NotInPendingRewards;
  if (Validate(*reward, *gameConfig, campaignSongs->AllUserPlayableBeatmaps()).CanUse())
    return CollectRewardsState::Success;
  Logger::LogCh("DeeplinkRewards", "Beatmap not available to the player, rewardTemplate:", reward->id);
  return CollectRewardsState::BeatmapNotAvailableToPlayer;
}

// ---- Commands

void DeeplinkRewardSystem::Cmd_OnSessionStarted() {
  if (data->debugViewerType == DeeplinkViewerType::Unknown) data->debugViewerType = DeeplinkViewerType::OnlyLive;
  for (std::size_t i = data->liveOpsPendingRewards.size(); i-- > 0;)
    if (!data->liveOpsPendingRewards[i].rewardTemplate()) data->liveOpsPendingRewards.RemoveAt(i);
  std::erase_if(data->liveOpsCollectedRewards_id, [&](const std::string& id) {
    return !rewardConfig->GetLiveOpsDeeplinkRewardById(id);
  });
}

void DeeplinkRewardSystem::Cmd_Claim(const Template& reward, const std::string& campaignIdForAnalytics) {
  auto entry = New<model::LiveOpsDeeplinkRewardPendingEntryTO>(data->Root());
  entry->rewardTemplate_id = reward.id;
  entry->campaignIdForAnalytics = campaignIdForAnalytics;
  data->liveOpsPendingRewards.Add(entry);
}

std::string DeeplinkRewardSystem::Cmd_Collect(const Template& reward) {
  Ptr<model::LiveOpsDeeplinkRewardPendingEntryTO> entry = FindPending(reward.id);
  data->liveOpsPendingRewards.Remove(*entry);
  data->liveOpsCollectedRewards_id.push_back(reward.id);
  return entry->campaignIdForAnalytics;
}

void DeeplinkRewardSystem::Cmd_Cheat_ClearRewards(std::string_view templateId) {
  auto isMeant = [&](const std::string& id) { return templateId.empty() || id == templateId; };
  for (std::size_t i = data->liveOpsPendingRewards.size(); i-- > 0;)
    if (isMeant(data->liveOpsPendingRewards[i].rewardTemplate_id)) data->liveOpsPendingRewards.RemoveAt(i);
  std::erase_if(data->liveOpsCollectedRewards_id, isMeant);
}

VexorResult LiveOpsDeeplinkClaimLink_VexorAuditCmd::Execute(
    const commands::LiveOpsDeeplinkClaimLink_VexorAudit& audit) {
  auto claim =
      deeplinks->GetClaimLinkResultFromRewardId(audit.liveOpsDeeplinkReward ? audit.liveOpsDeeplinkReward->id : "");
  if (!claim.CanClaimLink())
    return VexorResult::CreateFail(
        ErrorCodes::Deeplink_ClaimFailed, Concat("Claim link failed. result:", EnumName(claim.claimState)));
  deeplinks->Cmd_Claim(*claim.rewardTemplate, audit.campaignIdForAnalytics);
  events->Dispatch(LiveOpsDeeplinkRewardClaimedEvent{claim.rewardTemplate});
  return VexorResult::CreateSuccess();
}

VexorResult LiveOpsDeeplinkCollectRewards_VexorAuditCmd::Execute(
    const commands::LiveOpsDeeplinkCollectRewards_VexorAudit& audit) {
  LiveOpsDeeplinkRewardTemplate* reward =
      audit.liveOpsDeeplinkReward
          ? rewardConfig->GetLiveOpsDeeplinkRewardById(audit.liveOpsDeeplinkReward->id)
          : nullptr;
  CollectRewardsState state = deeplinks->GetCollectRewardsResult(reward);
  if (state != CollectRewardsState::Success)
    return VexorResult::CreateFail(
        ErrorCodes::Deeplink_CollectFailed, Concat("Deeplink collect rewards failed. result:", EnumName(state)));

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::DeeplinkReward);
  transaction->Analytics_RewardSourceString = deeplinks->Cmd_Collect(*reward);
  transaction->Analytics_PromoId = reward->id;
  for (Type type : {TypeOf<SongAddedTransactionStep>(), TypeOf<CardsClaimedTransactionStep>()})
    transaction->SetAnalyticsOptionsForType(type, {.RewardSourceUseParentStepIdentifier = true});
  auto outdated = legalStatus->CheckRewardsLegalState(reward->rewards.get());
  for (config::BaseRewardTemplate& each : outdated ? outdated->SanitisedRewards : reward->rewards->Rewards) {
    auto notice = New<model::DeepLinkRewardCollectionTransactionStepTO>(gameConfig->Root());
    notice->liveOpsDeepLinkTemplate_id = reward->id;
    notice->rewards.Add(&each);
    auto step = New<DeepLinkRewardCollectionTransactionStep>(notice);
    transaction->AddStep(step);
    rewardSystem->AddRewardFromTemplate(&each, transaction.get(), step.get());
  }
  transaction->Analytics_RewardSourcesToIgnore.push_back(RewardSource::DeeplinkReward);
  transaction->Complete();
  events->Dispatch(LiveOpsDeeplinkRewardCollectEvent{reward, AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
