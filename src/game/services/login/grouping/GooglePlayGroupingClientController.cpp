#include "game/services/login/grouping/GooglePlayGroupingClientController.h"

#include "engine/app/PlatformServices.h"
#include "game/services/login/grouping/GroupingCommands.h"
#include "logic/features/FeatureFlags.h"
#include "logic/requirements/Requirements.h"
#include "model/config/features.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr const char* CH = "GoogleGrouping";

void GroupingFeature::BindSession(DiContainer& session) {
  BindCommand<Signal<GetGooglePlayGroupingPersona_Event>, GetGooglePlayGroupingPersona_Command>(session);
  BindCommand<Signal<SetGooglePlayGroupingToken_Event>, SetGooglePlayGroupingToken_Command>(session);
  session.Bind<GooglePlayGroupingClientController>();
}

bool GooglePlayGroupingClientController::IsGooglePlayGroupingEnabled() const {
  const auto& settings = gameConfig->GooglePlayGroupingSettings;
  return featureFlags->GooglePlayGroupingEnabled() && settings &&
         requirements->IsRequirementsMet(settings->supportedPlatformRequirement.get());
}

void GooglePlayGroupingClientController::Initialise() {
  if (!IsGooglePlayGroupingEnabled()) return;
  Logger::LogCh(CH, "About to request the client token");
  getGooglePlayGroupingPersonaDispatcher->Dispatch(
      {{this, &GooglePlayGroupingClientController::GetGooglePlayGroupingPersonaComplete}});
}

void GooglePlayGroupingClientController::GetGooglePlayGroupingPersonaComplete(
    const vantor::commands::GetGooglePlayGroupingPersona_Resp& resp) {
  if (resp.persona.empty()) return Logger::WarnCh(CH, "GetGooglePlayGroupingPersonaComplete return null/empty persona");
  Logger::LogCh(CH, "Persona received - about to request the google play token");
  coroutineRunner->StartCoroutine(GetGooglePlayGroupingToken(resp.persona));
}

Task<> GooglePlayGroupingClientController::GetGooglePlayGroupingToken(std::string persona) {
  constexpr float kRetryTime = 0.5f;  // seconds
  float secondsToWait = 10;
  Grouping& plugin = *PlatformServices::Current().grouping;
  Logger::LogCh(CH, "About to get google grouping token from the persona");
  Logger::LogCh(CH, "About to start fetching token");
  plugin.Start(persona);
  while (!plugin.Done()) {
    Logger::LogCh(CH, "No token yet, waiting");
    co_await Wait(kRetryTime);
    secondsToWait -= kRetryTime;
    if (secondsToWait > 0) continue;
    Logger::LogCh(CH, "Timeout getting the token");
    co_return GetGooglePlayGroupingTokenComplete("");
  }
  Logger::LogCh(CH, "Done getting token");
  if (const std::string error = plugin.Error(); !error.empty()) {
    Logger::LogCh(CH, Concat("Error getting token: ", error));
    co_return GetGooglePlayGroupingTokenComplete("");
  }
  const std::string token = plugin.Token();
  if (token.empty()) Logger::LogCh(CH, "No error but google play grouping token is blank.");
  GetGooglePlayGroupingTokenComplete(token);
}

void GooglePlayGroupingClientController::GetGooglePlayGroupingTokenComplete(const std::string& token) {
  if (token.empty()) return Logger::WarnCh(CH, "GetGooglePlayGrouping Token return null/empty string");
  Logger::LogCh(CH, "Google play Token received - sending to server");
  setGooglePlayGroupingTokenDispatcher->Dispatch({token});
}

}  // namespace lumaro
