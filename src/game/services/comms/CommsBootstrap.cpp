#include "game/services/comms/CommsBootstrap.h"

#include "engine/app/PlatformServices.h"
#include "engine/assets/SceneManager.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/AppState.h"
#include "game/config/AppConfig.h"
#include "game/services/comms/ConnectivityProbe.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/text/SwayLang.h"
#include "net/transport/QVNetwork.h"

namespace lumaro {

using net::LOG_CH;

Ref<CommsBootstrap> CommsBootstrap::Create(Ptr<rpc::RpcServicesConfig> config, DiContainer& app) {
  SceneObject* object = SceneObject::Create("RpcServices");
  KeepAcrossSceneLoads(*object);
  CommsBootstrap* comms = object->AddComponent<CommsBootstrap>();
  app.Inject(*comms);
  comms->services = New<net::RpcServices>(AppConfig::APP_VERSION, std::move(config), comms);
  const DeviceKind device = PlatformServices::Current().device;
  if (device == DeviceKind::iOS) comms->services->Device = net::Platform::IOS;
  if (device == DeviceKind::Desktop) comms->services->Device = net::Platform::NA;
  comms->services->Probe = &ConnectivityProbe::Run;
  comms->services->Network().ShouldKeepTrying = {comms, &CommsBootstrap::KeepsSession};
  comms->services->OnError.Add(comms, &CommsBootstrap::HandleOnError);
  comms->services->OnOffline.Add(comms, &CommsBootstrap::RestartForDisconnection);
  return comms;
}

void CommsBootstrap::RegisterService(Ref<net::IRpcService> service) {
  const net::IRpcService& wanted = *service;
  if (!services->GetService(typeid(wanted))) services->Register(std::move(service));
}

void CommsBootstrap::FlushServicesAndComms() {
  OnFlush.Dispatch();
  if (auto* gameService = services->GetService<WriteAccessGameService>()) gameService->Flush();
  Flush();
}

Task<bool> CommsBootstrap::SendAll() {
  FlushServicesAndComms();
  const auto* gameService = services->GetService<WriteAccessGameService>();
  while (GetNumberOfRequestsInQueue() > 0 || (gameService && gameService->Sending())) {
    if (services->SilentFor() > net::kPlayersPatience) co_return false;
    co_await NextFrame();
  }
  co_return true;
}

void CommsBootstrap::Flush() { services->Network().FlushCallsBlocking(TimeSpan()); }

int CommsBootstrap::GetNumberOfRequestsInQueue() const { return services->Network().NumberOfRequestsInQueue(); }

void CommsBootstrap::OnAppPause(bool paused) {
  if (services->Config->AutoPauseResume) {
    if (paused) services->Pause();
    else services->Resume();
  }
  const bool isInSong = appState->AppState() == AppStateType::RhythmGame;
  if (paused) pauseDetection->SetStaysAfterAbsence(isInSong || GetNumberOfRequestsInQueue() > 0);
}

// Sends the player's last commands, which may still be in the queue.
void CommsBootstrap::OnDestroyed() { services->Dispose(services->Config->TimeGivenToPause()); }

// A lost connection does not end a session in which the player can already do something. Otherwise a song would stop in
// a tunnel, and the commands that the server has not received yet would be lost. The server still refuses them if the
// player has played on another device meanwhile.
bool CommsBootstrap::KeepsSession() const {
  const AppStateType state = appState->AppState();
  return SessionContext::Exists() &&
         (areFirstStepsShown || state == AppStateType::Frontend || state == AppStateType::RhythmGame);
}

// ---- Errors that end the session

std::string CommsBootstrap::GetGenericDisconnectedMessage() {
  return SwayLang::GetTranslator("dialog-disconnected").ToString();
}

void CommsBootstrap::HandleOnError(const net::CommsException& error) {
  LogCommsHistory();
  errors->Throw(New<LumaroErrorIncident>(error.ErrorCode, "", error.what()));
}

void CommsBootstrap::RestartForDisconnection() {
  const bool otherDevice = std::exchange(isPlayedElsewhere, false);
  // Only a tap on "Play here" may end the other device's session. The next session sets this anew at each pause.
  if (otherDevice) pauseDetection->SetStaysAfterAbsence(true);
  std::string message = otherDevice ? Lang::Tran("error-113") : GetGenericDisconnectedMessage();
  if (const std::string more = AddToDisconnectedMessage ? AddToDisconnectedMessage() : ""; !more.empty())
    message += " " + more;
  auto incident = LumaroErrorIncident::Expected(otherDevice ? kPlayedElsewhere : kDisconnected, message);
  incident->LocalizedButtonText =
      SwayLang::GetTranslator(otherDevice ? "error-113-button" : "dialog-disconnected-button-text").ToString();
  errors->Throw(incident);
}

void CommsBootstrap::OnSystemInMaintenance() { errors->Throw(LumaroErrorIncident::Expected(kMaintenance)); }
void CommsBootstrap::OnForceUpgrade(const net::VersionInfoTO*) {
  errors->Throw(LumaroErrorIncident::Expected(kForcedUpgrade));
}

void CommsBootstrap::OnOptionalUpgrade(const net::VersionInfoTO* info) {
  Logger::LogCh(LOG_CH, "OnOptionalUpgrade.");
  optionalUpgradeToDisplay = true;
  if (!info) return;
  Logger::LogCh(LOG_CH, "Latest version:", info->latestVersion, ", android upgrade:", info->androidUpgradeUrl,
                ", ios upgrade:", info->appleUpgradeUrl);
}

void CommsBootstrap::LogCommsHistory() const try {
  constexpr std::size_t kShown = 8;
  const std::span history(services->Log.Commands());
  Logger::InfoCh(LOG_CH, Concat("Rpc commands history count: ", history.size(), " (will print max 8) >>>>"));
  for (const Ref<net::RpcCommandLog>& entry : history.last(std::min(history.size(), kShown))) {
    if (!entry->requestBody) continue;
    std::string line = Concat("Cmd ", entry->rpcType, "  @ ");
    WriteLogTime(line, entry->timestamp);
    Logger::InfoCh(LOG_CH, Concat(line, ": ", services->Log.FormattedItem(entry->requestBody.get())));
  }
  Logger::InfoCh(LOG_CH, "Rpc commands history end <<<<");
} catch (const Error& failure) {
  Logger::WarnCh(LOG_CH, Concat("Failed to generate comms log ", failure.what()));
}

}  // namespace lumaro
