#include "game/startup/StartupFeature.h"

#include "core/injection/SignalCommand.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/login/LoginDeletionHandler.h"
#include "game/startup/AppInstallers.h"
#include "game/startup/AppStartup.h"
#include "game/startup/LocalSaves.h"
#include "game/startup/RestartApp_Command.h"
#include "game/startup/actions/RegisterActionRunners.h"
#include "game/startup/boot/CompanyLogoScreen.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/startup/requirements/ClientRequirementsInstaller.h"
#include "game/startup/scenes/ContextHolder.h"
#include "game/startup/scenes/GotoMainMenu_Command.h"
#include "game/startup/scenes/GotoRhythmGame_Command.h"
#include "game/startup/scenes/SongDownload.h"
#include "game/startup/scenes/SongLoadingScreen.h"
#include "game/startup/session/BindLogicSignals.h"
#include "game/startup/session/ContinueWithSession_Command.h"
#include "game/startup/session/DeleteAccount_Command.h"
#include "game/startup/session/GameSessionLoggingUpdater.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "game/startup/session/StartupSession_Command.h"

namespace lumaro {

void StartupFeature::BindApp(DiContainer& app) {
  app.Bind<LocalSaves>();
  app.Bind<LoginDeletionHandler>();
  app.Bind<SessionStartupCoroutineRunner>();
  BindCommand<Signal<StartupSession_Event>, StartupSession_Command>(app);
  BindCommand<Signal<RestartEvent>, RestartApp_Command>(app);
  BindCommand<Signal<RestartForThirdPartyLoginChange_Event>, RestartForThirdPartyLoginChange_Command>(app);
}

void StartupFeature::BindSession(DiContainer& session) {
  session.Bind<GameSessionLoggingUpdater>();
  session.Bind<ContextHolder>();
  session.Bind<SongDownload>();
  session.Bind<SongLoadingScreen>();
  logic::BindLogicSignals(session);
  session.Bind<ActionsSystem>().FromInstanceInjected(New<ActionsSystem>(&RegisterActionRunners));
  session.Bind<ClientRequirementsInstaller>();
  BindCommand<Signal<ContinueWithSession_Event>, ContinueWithSession_Command>(session);
  BindCommand<Signal<DeleteAccount_Event>, DeleteAccount_Command>(session);
  BindCommand<Signal<GotoMainMenu_Event>, GotoMainMenu_Command>(session);
  BindCommand<Signal<GotoRhythmGame_Event>, GotoRhythmGame_Command>(session);
}

void StartupFeature::RegisterTypes() {
  RegisterComponents<AppStartup, CompanyLogoScreen, GDPRPrivacyScreen, BootstrapInstaller, AppInstaller,
                     SessionInstaller>();
}

}  // namespace lumaro
