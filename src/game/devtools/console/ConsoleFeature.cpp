#include "game/devtools/console/ConsoleFeature.h"

#include "game/devtools/console/OVConsoleConfig.h"
#include "game/devtools/console/canvas/OVConsoleUI.h"
#include "game/devtools/console/canvas/OVConsoleUILogInspector.h"
#include "game/devtools/console/canvas/OVConsoleUISearch.h"
#include "game/devtools/console/canvas/list/OVConsoleUILog.h"
#include "game/devtools/console/canvas/menus/OVConsoleGridCellStretch.h"
#include "game/devtools/console/canvas/menus/OVConsoleUIMenuController.h"
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbar.h"
#include "game/devtools/console/setup/BugReportEntry.h"
#include "game/devtools/console/setup/ConsoleInputLock.h"
#include "game/devtools/console/setup/ConsoleStartup.h"
#include "game/devtools/console/setup/DebugSettingsEntries.h"
#include "game/devtools/console/setup/SessionEntries.h"
#include "game/devtools/console/setup/TextOutlines.h"

namespace lumaro {

void ConsoleFeature::BindBootstrap(DiContainer& bootstrap, bool opensOnError) {
  bootstrap.Bind<Signal<OVConsole*>>();
  bootstrap.Bind<ConsoleStartup>().FromInstanceInjected(New<ConsoleStartup>(opensOnError));
}

void ConsoleFeature::BindApp(DiContainer& app) {
  app.Bind<ConsoleInputLock>();
  app.Bind<BugReportEntry>();
  app.Bind<DebugSettingsEntries>();
  app.Bind<TextOutlines>();
}

void ConsoleFeature::BindSession(DiContainer& session) { session.Bind<SessionEntries>(); }

void ConsoleFeature::RegisterTypes() {
  RegisterComponents<OVConsoleConfig, OVConsoleUI, OVConsoleUILogInspector, OVConsoleUISearch>();
  RegisterComponents<ExtendedScrollRect, PooledList, OVConsoleUILog, OVConsoleUILogItem,
                     OVConsoleUILogScrollingOptions>();
  RegisterComponents<OVConsoleUIToolbar, OVConsoleUIToolbarButton, OVConsoleUIToolbarButtonColor>();
  RegisterComponents<OVConsoleUIMenuController, OVConsoleUIMenu, OVConsoleUIMenuButton, OVConsoleUIMenuButtonActivator,
                     OVConsoleUIMenuButtonColorer, OVConsoleGridCellStretch>();
}

}  // namespace lumaro
