#include "logic/promos/deeplinks/commands/DeeplinkCommands.h"

#include "core/objects/EnumName.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardSummary.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/promos.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

VexorResult LiveOpsDeeplinkClaimLink_VexorAuditCmd::Execute(
    const commands::LiveOpsDeeplinkClaimLink_VexorAudit& audit) {
  Require(audit.liveOpsDeeplinkReward, ErrorCodes::Deeplink_ClaimFailed,
          "Claim link failed. result:", EnumName(ClaimLinkResult::NullObject));
  auto claim = deeplinks->GetClaimLinkResultFromRewardId(audit.liveOpsDeeplinkReward->id);
  Require(
      claim.CanClaimLink(), ErrorCodes::Deeplink_ClaimFailed, "Claim link failed. result:", EnumName(claim.claimState));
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
  Require(state == CollectRewardsState::Success, ErrorCodes::Deeplink_CollectFailed,
          "Deeplink collect rewards failed. result:", EnumName(state));

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::DeeplinkReward);
  transaction->Analytics_RewardSourceString = deeplinks->Cmd_Collect(*reward);
  transaction->Analytics_PromoId = reward->id;
  for (Type type : {TypeOf<SongAddedTransactionStep>(), TypeOf<CardsClaimedTransactionStep>()})
    transaction->SetAnalyticsOptionsForType(type, {.RewardSourceUseParentStepIdentifier = true});
  auto outdated = legalStatus->CheckRewardsLegalState(reward->rewards.get());
  // From this version on, each reward has a parent step that names the link.
  constexpr int kFirstVersionWithLinkSteps = 1700;
  for (config::BaseRewardTemplate& promised : outdated ? outdated->SanitisedRewards : reward->rewards->Rewards) {
    const Ptr<config::BaseRewardTemplate> each = rewardSystem->FindRewardToGive(promised);
    if (!each) continue;
    Ref<DeepLinkRewardCollectionTransactionStep> step;
    if (playerData->GameLogicVersion() >= kFirstVersionWithLinkSteps) {
      auto notice = New<model::DeepLinkRewardCollectionTransactionStepTO>(gameConfig->Root());
      notice->liveOpsDeepLinkTemplate_id = reward->id;
      notice->rewards.Add(each);
      step = New<DeepLinkRewardCollectionTransactionStep>(notice);
      transaction->AddStep(step);
    }
    rewardSystem->AddRewardFromTemplate(each.get(), transaction.get(), step.get());
  }
  transaction->Analytics_RewardSourcesToIgnore.push_back(RewardSource::DeeplinkReward);
  transaction->Complete();
  events->Dispatch(LiveOpsDeeplinkRewardCollectEvent{reward, AuditHelpers::GetBalanceChanges(transaction.get())});
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
