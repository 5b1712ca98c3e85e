#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"

#include "core/objects/EnumName.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/promos/deeplinks/LiveOpsDeeplinkValidation.h"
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

static constexpr const char* kChannel = "DeeplinkRewards";
static constexpr int kLastViewerType = int(model::DeeplinkViewerType::CanClaimDraftAndIgnoreRequirements);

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

// Testers can also claim drafts, and some testers can ignore the conditions.
static bool ViewerCanClaim(DeeplinkViewerStatus status, DeeplinkViewerType viewer) {
  if (status == DeeplinkViewerStatus::Live) return viewer != DeeplinkViewerType::Unknown;
  if (status == DeeplinkViewerStatus::Draft)
    return viewer == DeeplinkViewerType::CanClaimDraft ||
           viewer == DeeplinkViewerType::CanClaimDraftAndIgnoreRequirements;
  Logger::ErrorCh(kChannel, ErrorCodes::Deeplink_InvalidReward, "Deeplink has bad viewer status.");
  return false;
}

DeeplinkRewardSystem::ClaimDeeplinkResult DeeplinkRewardSystem::GetClaimLinkResultFromRewardId(
    std::string_view deeplinkRewardId) {
  if (deeplinkRewardId.empty()) return {NoRewardParameter};
  Template* reward = rewardConfig->GetLiveOpsDeeplinkRewardById(deeplinkRewardId);
  if (!reward) return {NotInGameConfig};
  if (!ViewerCanClaim(reward->viewerStatus, data->debugViewerType)) return {CannotRewardWrongViewerStatus, reward};
  if (time->Timestamp() < reward->startTime() || time->Timestamp() > reward->endTime())
    return {CannotRewardRequirementsFailedTimeBased, reward};
  if (data->debugViewerType == DeeplinkViewerType::CanClaimDraftAndIgnoreRequirements) {
    Logger::LogCh(kChannel, "Skipping requirements because of the viewer type.");
  } else {
    for (config::RequirementTemplate* requirement : reward->claimRequirements()) {
      const RequirementContext answer = requirements->Evaluate(requirement);
      if (!answer.ResultFailed) continue;
      const bool isTimeBased = As<config::RequireCurrentTime>(answer.FailedItem) != nullptr;
      return {.claimState = isTimeBased ? CannotRewardRequirementsFailedTimeBased : CannotRewardRequirementsFailed,
              .rewardTemplate = reward,
              .associatedRequirement = requirement};
    }
  }
  if (GetClaimLinkResult(reward) == ClaimLinkResult::AlreadyInCollectedRewards)
    return {AlreadyCollectedRewards, reward};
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
    case UnknownClaimLinkResult: return settings.toasterClaim_UnknownClaimLinkResult.get();
    case CannotRewardNotInCurrentLocalisedCampaign:
      return settings.toasterClaim_CannotRewardNotInCurrentLocalisedCampaign.get();
    case NotInit:
    case NoRewardParameter: break;
  }
  return nullptr;
}

std::string DeeplinkRewardSystem::ClaimDeeplinkResult::ToString() const {
  return Concat("[ state:", EnumName(claimState), ", template:", rewardTemplate ? rewardTemplate->id : "{null}",
                " canCollectRequirementPasses:", canCollectRequirementPasses ? "True" : "False", "]");
}

ClaimLinkResult DeeplinkRewardSystem::GetClaimLinkResult(const Template* reward) const {
  if (!reward) return ClaimLinkResult::NullObject;
  if (FindPending(reward->id)) return ClaimLinkResult::AlreadyInPendingRewards;
  if (Contains(data->liveOpsCollectedRewards_id, reward->id)) return ClaimLinkResult::AlreadyInCollectedRewards;
  return ClaimLinkResult::Success;
}

CollectRewardsState DeeplinkRewardSystem::GetCollectRewardsResult(const Template* reward) {
  if (!reward) return CollectRewardsState::NullObject;
  if (!reward->rewards || reward->rewards->Rewards.empty()) return CollectRewardsState::InvalidRewardCollection;
  if (!FindPending(reward->id)) return CollectRewardsState::NotInPendingRewards;
  if (Contains(data->liveOpsCollectedRewards_id, reward->id)) return CollectRewardsState::AlreadyInCollectedRewards;
  const LiveOpsValidationResult validation =
      LiveOpsDeeplinkValidation::ValidateLiveDeeplinks({reward}, *gameConfig, campaignSongs->AllUserPlayableBeatmaps());
  if (validation.CanUse()) return CollectRewardsState::Success;
  Logger::LogCh(kChannel, "Beatmap not available to the player, rewardTemplate: ", reward->id);
  Logger::LogCh(kChannel, validation.ResultString());  // it can also be another reason
  return CollectRewardsState::BeatmapNotAvailableToPlayer;
}

// ---- Commands

void DeeplinkRewardSystem::Cmd_OnSessionStarted() {
  if (data->debugViewerType == DeeplinkViewerType::Unknown) data->debugViewerType = DeeplinkViewerType::OnlyLive;
}

void DeeplinkRewardSystem::Cmd_Claim(const Template& reward, const std::string& campaignIdForAnalytics) {
  auto entry = New<model::LiveOpsDeeplinkRewardPendingEntryTO>(data->Root());
  entry->rewardTemplate_id = reward.id;
  entry->campaignIdForAnalytics = campaignIdForAnalytics;
  data->liveOpsPendingRewards.Add(entry);
}

std::string DeeplinkRewardSystem::Cmd_Collect(const Template& reward) {
  const std::string campaign = FindPending(reward.id)->campaignIdForAnalytics;
  while (auto* entry = FindPending(reward.id)) data->liveOpsPendingRewards.Remove(*entry);
  data->liveOpsCollectedRewards_id.push_back(reward.id);
  return campaign;
}

// ---- For developers

void DeeplinkRewardSystem::DebugInfo() const {
  const auto describe = [](const Template* reward) { return reward ? reward->id + " = " + reward->idLabel : "{null}"; };
  Logger::LogCh(kChannel, "UserDeeplinkRewards:");
  Logger::LogCh(kChannel, "pendingRewards (", data->liveOpsPendingRewards.size(), ")");
  for (const auto& entry : data->liveOpsPendingRewards)
    Logger::LogCh(
        kChannel, " ->", describe(entry.rewardTemplate()), " -> campaignIdForAnalytics:", entry.campaignIdForAnalytics);
  Logger::LogCh(kChannel, "collectedRewards (", data->liveOpsCollectedRewards_id.size(), ")");
  for (const Template* reward : data->liveOpsCollectedRewards()) Logger::LogCh(kChannel, " ->", describe(reward));
}

int DeeplinkRewardSystem::GetCheatViewerTypeIndex(DeeplinkViewerType viewerType) {
  const int index = int(viewerType);
  return index >= 0 && index <= kLastViewerType ? index : std::numeric_limits<int>::max();
}

void DeeplinkRewardSystem::Cmd_Cheat_SetViewerType(int index) {
  if (index >= 0 && index <= kLastViewerType) data->debugViewerType = DeeplinkViewerType(index);
}

void DeeplinkRewardSystem::Cmd_Cheat_ClearRewards(std::string_view templateId) {
  auto isMeant = [&](const std::string& id) { return templateId.empty() || id == templateId; };
  for (std::size_t i = data->liveOpsPendingRewards.size(); i-- > 0;)
    if (isMeant(data->liveOpsPendingRewards[i].rewardTemplate_id)) data->liveOpsPendingRewards.RemoveAt(i);
  std::erase_if(data->liveOpsCollectedRewards_id, isMeant);
}

}  // namespace lumaro::logic
