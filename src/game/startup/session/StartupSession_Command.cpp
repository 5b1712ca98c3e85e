#include "game/startup/session/StartupSession_Command.h"

#include "core/time/LocalTimeZone.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/app/PlatformServices.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/VexorClientTimeEngineUpdater.h"
#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"
#include "game/config/DeviceSettings.h"
#include "game/config/EnvironmentPrefs.h"
#include "game/config/LoginPrefs.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/graphics/Scaling.h"
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/services/analytics/AnalyticContext.h"
#include "game/services/analytics/SessionStartEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/attribution/AppsFlyerEventListener.h"
#include "game/services/attribution/AppsFlyerSetup.h"
#include "game/services/comms/VexorToRpcExecuter.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/startup/LocalSaves.h"
#include "game/startup/session/IABTestPicker.h"
#include "game/startup/session/SessionContent.h"
#include "game/startup/session/SessionLogin.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "logic/rules/VexorGameSetup.h"
#include "model/analytics.model.v2.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/requirements.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

static void DebugOnlineValues() {
  Logger::LogCh("Startup", EnumName(AppConfig::AppStartup()), "AppEnvironment.Current:", AppEnvironment::Current(),
                "EnvironmentPrefs.environment:", EnvironmentPrefs::Environment());
  Logger::Log(AppProfile::MocksOnline() ? "Logging in as forced offline... " : "Logging in... ");
  Logger::Log(AppProfile::MocksVexor() ? "Vexor OFFLINE... " : "Vexor ONLINE... ");
  Logger::Log(AppProfile::StartupTypeDownloadsCMS() ? "Downloading CMS... " : "Not Downloading CMS... ");
}

void StartupSession_Command::Execute(const StartupSession_Event&) {
  stateChanged->Dispatch({Performance_AppStateChangedEvent::Stage::LoadingIntoSession});
  sessionStartupCoroutineRunner->StopAllCoroutines();  // stops an earlier start
  sessionStartupCoroutineRunner->StartCoroutine(StartGame());
}

Task<> StartupSession_Command::StartGame() {
  if (errors->ShowQueuedError()) co_return;  // the error's button starts the session again
  gameClock->ServerClock().Reset();
  LocalTimeZone::DetectDevice();
  AppProfile::SetupStartup();
  DebugOnlineValues();
  loadingScreenController->Show(LoadingScreenType::Default);
  loadingScreenController->SetProgress(0);
  gameCanvas->SetCameraBGOpaque(true);
  mainMenuScenePreloader->StartPreloadingSceneIfAppropriate();

  login = appContainer->Create<SessionLogin>();
  deviceProfile->DebugLogPrintCurrentEnvironment();
  login->CreateLoginContext();
  loadingScreenController->SetProgress(0.02f);
  if (!co_await login->Connect()) co_return;
  loadingScreenController->SetProgress(0.05f);
  deviceProfile->UpdateCurrentEnvironment(login->Services().Login()->EndPoint.name);
  ChooseHapticFeedback();
  ChooseHitSounds();
  if (abTestPicker) co_await abTestPicker->DoPickABTests(login->Content()->ABTesting);

  localisationSystem->OnBeforeCMSDownload();
  if (!co_await appContainer->Create<SessionContent>()->DownloadCMS(login->Content())) co_return;
  noxAudio->OnSessionStarted();
  loadingScreenController->SetProgress(0.07f);
  gameCanvas->SetCameraBGOpaque(false);
  scaling->ApplyFromConfig();
  Logger::LogCh("Startup", "We didn't need to restart after receiving CMS. Continuing on.");
  const auto request = LoginRequest();
  co_await AddAnalytics(request);
  StartVexor(request);
}

// Sets the default until the player changes this setting. With "Any", haptic feedback is on if the device can change
// its strength.
void StartupSession_Command::ChooseHapticFeedback() {
  if (deviceSettings->HapticFeedback.HasSavedValue()) return;
  const config::YesNoAny wanted = Config::GameConfig().Gameplay->defaultHapticFeedbackOn;
  deviceSettings->HapticFeedback.SetValue(
      wanted == config::YesNoAny::Any ? hapticFeedback->HasAmplitudeControl() : wanted == config::YesNoAny::Yes);
}

// A player gets an answer to each hit. Where it cannot be felt, it is heard, until the player changes this setting.
void StartupSession_Command::ChooseHitSounds() {
  if (!deviceSettings->InteractionTouchAudioFeedback.HasSavedValue())
    deviceSettings->InteractionTouchAudioFeedback.SetValue(!deviceSettings->HapticFeedback.Value());
}

Ptr<vantor::commands::StartVexorSessionRequest> StartupSession_Command::LoginRequest() const {
  DrovikRoot& root = Config::Handles().Root;
  auto request = New<vantor::commands::StartVexorSessionRequest>(root);
  request->clide = login->Services().Authentication()->Clide();
  request->vexorData = New<vexor::model::PlayerVexorDataTO>(root);
  request->vexorData->clide = request->clide;
  request->vexorData->clientVersion = AppConfig::APP_VERSION;
  request->session = New<vantor::model::PlayerSessionTO>(root);
  request->session->appVersion = AppConfig::APP_VERSION;
  request->cheatClientCountryCode = LoginLocationPrefs::BaseLocationForLogin();
  return request;
}

// The server writes the analytics event of the session start. This adds the values that only the device knows.
Task<> StartupSession_Command::AddAnalytics(Ptr<vantor::commands::StartVexorSessionRequest> request) {
  namespace SessionStart = AnalyticsEventSessionStartExtensions;
  auto start = New<v2::AnalyticsEventSessionStartTO>();
  VantorAppAnalytics::PopulateDeviceInfo(*start);
  start->device->lod = scaling->ScalingLevelId();
  SessionStart::AddTesting(*start, Config::GameConfig().version);
  AppsFlyerSetup::InitSdk(*appsFlyerEventListener);
  co_await SessionStart::SetAttribution(start, "AppsFlyer", PlatformServices::Current().attribution->InstallId());
  request->analytics_device = start->device;
  request->analytics_attribution = start->attribution;
  request->analytics_testing = start->testing;
  request->vexorData->appId = analyticContext->Application->app_id;
  request->vexorData->installId = analyticContext->GetInstallId();
}

// The save corrects the device's clock, as a server would.
void StartupSession_Command::OpenLocalSave() {
  const DateTime now = gameClock->Now();
  const DateTime start = localSaves->OpenAndContinueAt(now);
  ISynchronizedClock& correction = gameClock->ServerClock();
  if (start != now && !*LocalSaves::KeepsDate) correction.SyncTo(correction.Now() + (start - now));
}

void StartupSession_Command::StartVexor(const Ptr<vantor::commands::StartVexorSessionRequest>& request) {
  logic::VexorConfig checks;
  const bool offlineMode = login->Services().IsMocked();
  if (offlineMode) OpenLocalSave();
  // The rules would refuse every command.
  if (gameClock->Now() < DateTime::FromUnixMilliseconds(checks.MinTimestampMs))
    return errors->ThrowNonCritical("", logic::VexorErrorCodes::TimestampBelowMinTime);
  if (EnginePlayerPrefsStorage::TakeWereLost()) localSaves->TellThatPreferencesAreLost(/*withAccount=*/!offlineMode);
  dispatcher = New<VexorEventsDispatcher>();
  logic::VexorClientSettings settings;
  // Without a server, a device whose clock was set back can still play.
  checks.LenientTimeValidation = offlineMode;
  settings.GameSetup = New<logic::VexorGameSetup>(checks, gameClock.get());
  settings.Root = &Config::Handles().Root;
  settings.Mode = offlineMode ? logic::StorageMode::Local : logic::StorageMode::Server;
  settings.EventDispatcher = dispatcher;
  if (offlineMode) settings.CustomLocalSave = localSaves.get();
  settings.ExternalDiBindingsRegistra = New<logic::StubExternalLogicInstaller>(AppEnvironment::Current());
  client = New<logic::VexorLegacyClient>(
      settings, vantor::model::MyProfileTO::info, (*LoginContext::Current)->Container()->Resolve<VexorToRpcExecuter>());
  client->StartSession(request, {this, &StartupSession_Command::StartSessionContext});
}

void StartupSession_Command::StartSessionContext() {
  // A device that slept while it waited for this answer starts again, and has ended this login already.
  if (!LoginContext::Exists()) return;
  login->Services().GetService<WriteAccessGameService>()->SetProfileVersionToTrack(&client->Context().PlayerData());
  SessionContext& session = SessionContext::Create(
      New<DiInstallerCallback>(Callback<DiEngineContainer&>(this, [this](DiEngineContainer& container) {
        container.Bind<logic::IVexorEventDispatcher>().FromInstance(dispatcher);
        container.LinkBindingsFrom(*client->Context().DiContainer(), DiLinkBindingConflictStrategy::KeepOriginal);
        container.Bind<logic::VexorLegacyClient>().FromInstance(client);
        container.Bind<ThirdPartyLoginRegistrar>().FromInstanceInjected(login->ThirdPartyLogins());
      })));
  dispatcher->SetSessionContainer(session.Container());
  StartUpdatingExecutionTime(*client, session.Owner().get());
  stateChanged->Dispatch({Performance_AppStateChangedEvent::Stage::LoadedIntoSession});
  session.Container()->Resolve<Signal<ContinueWithSession_Event>>()->Dispatch({});
}

}  // namespace lumaro
