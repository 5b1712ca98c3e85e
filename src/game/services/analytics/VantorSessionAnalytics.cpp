#include "game/services/analytics/VantorSessionAnalytics.h"

#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/config/AppConfig.h"
#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/analytics/sending/RpcProxyAnalyticsLogger.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/analytics.model.v2.h"
#include "model/config/analytics.h"
#include "model/config/game.h"

namespace lumaro {

void VantorSessionAnalytics::OnInjected() {
  StartSending();
  pauseResumeOrRestart->Add(this, &VantorSessionAnalytics::OnAppPauseResume);
  trackAppView->Add(this, &VantorSessionAnalytics::OnTrackAppViewSessionEvent);
  commsBootstrap->OnFlush.Add(appAnalytics, &VantorAppAnalytics::Flush);
  StartSession();
  SendSocialPlatformEvents();
}

void VantorSessionAnalytics::OnDiDestroyed() {
  if (!analyticsLogger) return;
  analyticsLogger->Stop();
  if (!context) return;  // the app itself is ending
  context->StopSession();
  loggerManager->RemoveLogger(analyticsLogger);
}

void VantorSessionAnalytics::StartSending() {
  ProxyLoggerSettings settings;
  if (const auto& wanted = gameConfig->Data().Analytics) {
    if (wanted->sendIntervalMsecs > 0) settings.sendInterval = wanted->sendInterval();
    if (wanted->sendMaxIntervalMsecs > 0) settings.sendMaxInterval = wanted->sendMaxInterval();
    if (wanted->maxBatchSize > 0) settings.maxBatchSize = wanted->maxBatchSize;
  }
  const Ref<net::RpcClient> client = commsBootstrap->Services().Register(kAnalyticsProxyService, nullptr);
  analyticsLogger = New<RpcProxyAnalyticsLogger<ProxyModelV2>>(client, settings);
  loggerManager->AddLogger(analyticsLogger);
  analyticsLogger->Start();
}

void VantorSessionAnalytics::StartSession() {
  auto session = New<v2::AnalyticsSessionTO>();
  session->number = playerData->SessionCount();
  session->set_start_time(playerData->SessionStartedTime());
  auto client = New<v2::AnalyticsClientTO>();
  client->clide = playerData->Clide();
  auto server = New<v2::AnalyticsServerTO>();
  server->environment = AppConfig::EndPointName();
  server->config_versions = New<v2::AnalyticsConfigVersionsTO>();
  server->config_versions->game_config = gameConfig->Version();
  context->StartSession(session, client, server);
}

void VantorSessionAnalytics::SendSocialPlatformEvents() {
  const ThirdPartyLoginProviderType type = thirdPartyLogins->GetLoggedInProviderType();
  const IThirdPartyLoginProvider* provider = thirdPartyLogins->GetProvider(type);
  if (!provider || !provider->IsLoggedIn()) return;
  const char* source = type == ThirdPartyLoginProviderType::SignInWithApple ? "apple" : "google";
  appAnalytics->TrackEvent(
      DynamicEvent("session.social_platform").Add("social_source", source).Add("social_id", *provider->LoggedInUser()));
}

void VantorSessionAnalytics::OnAppPauseResume(const PauseResumeOrRestartEvent& event) {
  if (event.Action != PauseResumeOrRestart::Paused) return;
  Logger::Info("Flusing VantorSessionAnalytics because we paused.");
  FlushAnalytics();
}

void VantorSessionAnalytics::FlushAnalytics() { appAnalytics->Flush(); }

void VantorSessionAnalytics::OnTrackAppViewSessionEvent(const TrackAppViewSessionEvent& event) {
  appAnalytics->TrackEvent(DynamicEvent("app.view").Add("app_funnel_page", event.AppViewArea));
}

}  // namespace lumaro
