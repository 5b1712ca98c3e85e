#include "game/services/gifts/DeeplinkRewardClientSystem.h"

#include "core/text/Ascii.h"
#include "engine/app/Application.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/text/Lang.h"
#include "game/text/RequirementLangSystem.h"
#include "game/text/SwayLang.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/ToasterManager.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"
#include "model/config/songs.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro {

using namespace logic;

static constexpr const char* kChannel = "DeeplinkRewards";
static constexpr float kLongestSending = 5;  // seconds; the server can be away for hours

void DeeplinkRewardClientSystem::ClaimLink(const AppAttributionData& link) {
  const config::DeeplinkRewardSettings* settings = deeplinkRewards->GetSettings();
  if (!settings || !featureFlags->DeeplinkRewardsEnabled()) return;
  // This data is reported at every start, but only the first start counts.
  const std::string isFirstLaunch =
      link.GetDataDictionaryValueAsString(settings->firstLaunchParameterString).value_or("");
  Logger::LogCh(kChannel, "isFirstLaunch = ", isFirstLaunch, ", source = ", EnumName(link.Source));
  if (link.Source == AppAttribututionEventSource::ConversionData && ToLowerAscii(isFirstLaunch) == "false")
    return Logger::LogCh(kChannel, "Not processing conversion data because it's not the first launch.");
  const std::string rewardId = link.GetDataDictionaryValueAsString(settings->linkParameterString).value_or("");
  if (const auto campaignId = link.GetDataDictionaryValueAsString(settings->campaignIdForAnalyticsParameterString))
    ClaimLink(rewardId, *campaignId);
  else ClaimLink(rewardId);
}

void DeeplinkRewardClientSystem::ClaimLink(const std::string& deeplinkRewardId, const std::string& campaignId) {
  if (!featureFlags->DeeplinkRewardsEnabled()) return;
  const Result result = deeplinkRewards->GetClaimLinkResultFromRewardId(deeplinkRewardId);
  Logger::LogCh(kChannel, "Deeplink claim link result:", EnumName(result.claimState));
  if (result.CanClaimLink()) {
    auto audit = New<commands::LiveOpsDeeplinkClaimLink_VexorAudit>(result.rewardTemplate->Root());
    audit->liveOpsDeeplinkReward = result.rewardTemplate;
    audit->campaignIdForAnalytics = campaignId;
    vexorClient->Execute(audit);
  }
  const bool hasPage = result.rewardTemplate && !result.rewardTemplate->claimLinkPopupUrl.empty();
  if (hasPage && (result.CanClaimLink() || featureFlags->DeeplinksWithClaimPopupLinkAlwaysOpen()))
    runner->StartCoroutine(ShowClaimPopupLink(result));
  else PostClaimProcess(result);
}

// The player may not return from the browser, so the claim is sent to the server first.
Task<> DeeplinkRewardClientSystem::ShowClaimPopupLink(Result result) {
  const Ptr<LiveOpsDeeplinkRewardTemplate> present = result.rewardTemplate;
  gameService->Flush();
  while (loadingScreen->Showing()) co_await NextFrame();
  co_await loadingScreen->ShowCoroutine(LoadingScreenType::Default);
  for (float waited = 0; gameService->Sending() && waited < kLongestSending;
       waited += FrameClock::Current().UnscaledDeltaTime())
    co_await NextFrame();
  Application::OpenUrl(present->claimLinkPopupUrl);
  co_await loadingScreen->HideCoroutine();
  PostClaimProcess(result);
}

void DeeplinkRewardClientSystem::PostClaimProcess(const Result& result) {
  const bool isPending = result.CanClaimLink() || result.IsWaitingToBeCollected();
  if (isPending && result.canCollectRequirementPasses && TryCollectImmediately && TryCollectImmediately()) return;
  const config::DeeplinkRewardSettings* settings = deeplinkRewards->GetSettings();
  config::ToasterDisplayTemplate* toast = settings ? result.GetToasterDisplay(*settings) : nullptr;
  const auto withRequirement = [&](const auto* text) {
    return requirementLang->GetString(text, result.associatedRequirement);
  };
  const std::string message = toast && result.associatedRequirement ? withRequirement(toast->Message()) : "";
  if (message.empty()) toaster->AddToQueue(toast);
  else toaster->AddToQueue(withRequirement(toast->Title()), message, toast->AnalyticsUIViewId);
}

std::vector<Ptr<LiveOpsDeeplinkRewardTemplate>> DeeplinkRewardClientSystem::RewardsToCollect() const {
  std::vector<Ptr<LiveOpsDeeplinkRewardTemplate>> rewards;
  if (!featureFlags->DeeplinkRewardsEnabled() || !deeplinkRewards->CanCollectRequirementPasses()) return rewards;
  for (const model::LiveOpsDeeplinkRewardPendingEntryTO& entry : deeplinkRewards->PendingRewards())
    if (deeplinkRewards->GetCollectRewardsResult(entry.rewardTemplate()) == CollectRewardsState::Success)
      rewards.push_back(entry.rewardTemplate());
  return rewards;
}

bool DeeplinkRewardClientSystem::HasRewardsToCollect() const { return !RewardsToCollect().empty(); }

void DeeplinkRewardClientSystem::StoreUnCollectedRewards() {
  if (!featureFlags->DeeplinkRewardsEnabled() || !deeplinkRewards->CanCollectRequirementPasses()) return;
  for (const model::LiveOpsDeeplinkRewardPendingEntryTO& entry : deeplinkRewards->PendingRewards()) {
    LiveOpsDeeplinkRewardTemplate* present = entry.rewardTemplate();
    const CollectRewardsState state = deeplinkRewards->GetCollectRewardsResult(present);
    Logger::LogCh(kChannel, "Deeplink collect rewards result:", EnumName(state));
    if (state != CollectRewardsState::BeatmapNotAvailableToPlayer ||
        std::ranges::count(refusedPresents, present->id) > 0)
      continue;
    refusedPresents.push_back(present->id);
    for (config::BaseRewardTemplate& reward : present->rewards->Rewards) storedUnCollectedRewards.push_back(&reward);
  }
}

void DeeplinkRewardClientSystem::GenerateToastersForUnCollectedRewards() {
  const config::DeeplinkRewardSettings* settings = deeplinkRewards->GetSettings();
  if (!settings) return;
  for (const Ptr<config::BaseRewardTemplate>& reward : std::exchange(storedUnCollectedRewards, {})) {
    if (logic::BaseRewardTemplateExtensions::GetBoxRewarded(reward.get()))
      toaster->AddToQueue(settings->toasterCannotCollectRewardGachaBox);
    const auto* song = As<config::BeatmapRewardTemplate>(reward.get());
    if (!song || !song->Beatmap()) continue;
    const auto& toast =
        IsApproved(song->Beatmap())
            ? settings->toasterCannotCollectReward
            : settings->toasterCannotCollectRewardBeatmapRemoved;
    if (!toast) continue;
    const std::string title = Lang::Tran(song->Beatmap()->Song()->SongTitleLoc());
    toaster->AddToQueue(
        Lang::Tran(toast->Title()), SwayLang::GetTranslator(toast->Message_id).Bind("item", title).ToString(),
        toast->AnalyticsUIViewId);
  }
}

void DeeplinkRewardClientSystem::CollectAllRewards() {
  StoreUnCollectedRewards();
  for (const Ptr<LiveOpsDeeplinkRewardTemplate>& reward : RewardsToCollect()) {
    // An earlier reward may have given the same song.
    if (deeplinkRewards->GetCollectRewardsResult(reward.get()) != CollectRewardsState::Success) continue;
    auto audit = New<commands::LiveOpsDeeplinkCollectRewards_VexorAudit>(reward->Root());
    audit->liveOpsDeeplinkReward = reward;
    vexorClient->Execute(audit);
  }
}

}  // namespace lumaro
