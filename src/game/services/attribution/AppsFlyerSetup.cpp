#include "game/services/attribution/AppsFlyerSetup.h"

#include "core/text/StringUtils.h"
#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/services/attribution/AppsFlyerEventListener.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr auto kSetupChannel = "AppsFlyer";

static Attribution& Sdk() { return *PlatformServices::Current().attribution; }

void AppsFlyerSetup::InitSdk(AppsFlyerEventListener& eventListener) {
  Logger::LogCh(kSetupChannel, "InitSdk");
  if (std::string domains = AppConfig::APPSFLYER_BRANDED_DOMAINS(); !domains.empty()) {
    Logger::LogCh(kSetupChannel, "Calling to set custom domain setOneLinkCustomDomain()");
    Sdk().SetLinkDomains(SplitByComma(domains));
  }
  Logger::LogCh(kSetupChannel, "Calling setIsDebug()");
  Sdk().SetDebug(Application::IsDebugBuild());
  Logger::LogCh(kSetupChannel, "Calling initSdk()");
  Sdk().Init(
      AppConfig::APPSFLYER_DEV_KEY(), AppConfig::APPSFLYER_IOS_KEY(),
      {.converted = {&eventListener, &AppsFlyerEventListener::onConversionDataSuccess},
       .conversionFailed = [](std::string) {},
       .opened = {&eventListener, &AppsFlyerEventListener::onAppOpenAttribution},
       .openFailed = [](std::string) {},
       .deepLinked = {&eventListener, &AppsFlyerEventListener::onDeepLinking}});
}

void AppsFlyerSetup::OnDiInitialized() {
  InitSdk(*appsFlyerEventListener);
  if (const auto& settings = gameConfig->Config; settings && !settings->appsFlyerHostName.empty())
    Sdk().SetHost(settings->appsFlyerHostPrefix, settings->appsFlyerHostName);
  Sdk().SetCustomerId(userBasicInfo->Clide());
  Sdk().Start();
  Sdk().SubscribeDeepLinks();
}

void AppsFlyerSetup::SendToken(const std::string& token) {
  if (!token.empty()) Sdk().SetUninstallToken(token);
}

void AppsFlyerEvents::SendEvent(const std::string& eventName, const std::map<std::string, std::string>& eventValues) {
  if (AppConfig::APPSFLYER_ENABLED) Sdk().SendEvent(eventName, eventValues);
  Logger::InfoCh(kSetupChannel, "AppsFlyer Event:", eventName);
}

}  // namespace lumaro
