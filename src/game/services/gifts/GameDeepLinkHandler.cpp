#include "game/services/gifts/GameDeepLinkHandler.h"

#include "game/app/lifecycle/AppState.h"
#include "game/services/gifts/DeeplinkRewardClientSystem.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/promos.h"

namespace lumaro {

static constexpr const char* kLinksChannel = "DeepLinks";

void GameDeepLinkHandler::OnInjected() { deepLinkReceived->Add(this, &GameDeepLinkHandler::OnDeepLinkReceived); }

void GameDeepLinkHandler::OnDeepLinkReceived(const DeepLinkReceivedEvent& event) {
  Logger::LogCh(kLinksChannel, "OnDeepLinkReceived:", "AppState:", EnumName(appStateMonitor->AppState()),
                event.AppAttributionData.ToString());
  ProcessDeepLinks();
}

bool GameDeepLinkHandler::IsRewardDeepLinkData(const AppAttributionData& entry) const {
  const config::DeeplinkRewardSettings* settings = deeplinkRewardSystem->GetSettings();
  return featureFlags->DeeplinkRewardsEnabled() && settings &&
         entry.DataDictionaryContainsKey(settings->linkParameterString);
}

void GameDeepLinkHandler::ProcessDeepLinks() {
  for (const AppAttributionData& entry : deepLinkManager->TakeEntries()) {
    if (!IsRewardDeepLinkData(entry)) {
      Logger::LogCh(kLinksChannel, "ProcessDeepLinks: Removing unwanted deeplink: " + entry.ToString());
      continue;
    }
    Logger::LogCh(kLinksChannel, "ProcessGlobalDeepLinkEntry:", "AppState:", EnumName(appStateMonitor->AppState()),
                  entry.ToString());
    deeplinkRewardClientSystem->ClaimLink(entry);
  }
}

}  // namespace lumaro
