/*
 * Connects the console with the parts of its canvas view: state, filter and selection go down to
 * the parts, and their events go back up as the signals of OVConsoleExternalUI. Each part may be
 * absent from the template, so it is tested before use.
 */
#include "game/devtools/console/canvas/OVConsoleUI.h"

#include "engine/assets/SceneManager.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "game/devtools/console/canvas/OVConsoleUILogInspector.h"
#include "game/devtools/console/canvas/OVConsoleUISearch.h"
#include "game/devtools/console/canvas/list/OVConsoleUILog.h"
#include "game/devtools/console/canvas/menus/OVConsoleUIMenuController.h"
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbar.h"

namespace lumaro {

void OVConsoleUI::OnCreated() {
  if (toolbar) toolbar->OnToolbarChanged.Add(this, &OVConsoleUI::ToolbarButtonSelected);
  if (menus) menus->OnMenuItemSelected.Add(this, &OVConsoleUI::MenuItemSelected);
  if (search) search->SearchChanged.Add(this, &OVConsoleUI::SearchChanged);
  if (logInspector) logInspector->OnLogInspectorClosed.Add(this, &OVConsoleUI::LogInspectorClosed);
  if (log) log->OnConsoleLogSelected.Add(this, &OVConsoleUI::ConsoleLogSelected);
  if (dontDestroyOnLoad) KeepAcrossSceneLoads(*Owner());
}

bool OVConsoleUI::IsScreenPortrait() { return Screen::Width() < Screen::Height(); }

void OVConsoleUI::OnEnabled() {
  // A match of 0 scales the canvas by its width and 1 by its height, so the shorter side of the
  // screen decides.
  if (canvasHeightScaler) canvasHeightScaler->match = IsScreenPortrait() ? 0 : 1;
}

void OVConsoleUI::SetActive(bool shouldEnable, const OVConsoleState& state) {
  if (visibleRoot) visibleRoot->SetActive(shouldEnable);
  // The parts get the current state on hiding as well, so they are up to date when shown again.
  StateChanged(state);
  if (log) log->SetActive(shouldEnable);
}

void OVConsoleUI::StateChanged(const OVConsoleState& state) {
  if (toolbar) toolbar->UpdateState(state);
  if (menus) menus->SetState(state);
  if (search) search->SetState(state);
}

void OVConsoleUI::RefreshLog(const LogFilter& filter) {
  if (log) log->RefreshLog(filter);
}

void OVConsoleUI::LogSelected(LogEntryReference consoleLog) {
  if (logInspector) logInspector->ShowForLog(consoleLog);
}

void OVConsoleUI::MenuRemoved() {
  if (menus) menus->MenuRemoved();
}

// The inspector opens directly, before the console hears of the selection.
void OVConsoleUI::ConsoleLogSelected(LogEntryReference consoleLog) {
  LogSelected(consoleLog);
  OnConsoleLogSelected.Dispatch(consoleLog);
}

}  // namespace lumaro
