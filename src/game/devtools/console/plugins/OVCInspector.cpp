/*
 * Shows one log line in the console's body area. OnStarted subscribes to the console's selection
 * event; a selection stores a reference to the line and hands the console a draw function, until
 * "Back" gives the area back.
 */
#include "game/devtools/console/plugins/OVCInspector.h"

#include "engine/app/Application.h"
#include "game/devtools/console/LogEntryExtensions.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

void OVCInspector::OnStarted() {
  console = GetComponent<OVConsole>();
  console->OnLogSelectedHandler.Add(this, &OVCInspector::OnLogSelectedHandler);
}

void OVCInspector::OnLogSelectedHandler(LogEntryReference log) {
  focusedLog = log;
  // Starts a newly selected line at the top, not where the previous one was scrolled to.
  scrollPosition = {};
  console->Focus({this, &OVCInspector::DrawGuiBodyHandler});
}

void OVCInspector::DrawGuiBodyHandler(float width, float, float) {
  if (Gui::Button("Back", console->Style().MenuStyle(), {.minWidth = width})) {
    focusedLog.Clear();
    console->Defocus();
    console->SetSelectedLogOnExternalUIs({});
  }
  Gui::BeginScrollView(scrollPosition, {.maxWidth = width});
  // The line is looked up again at each draw. If it is not found, the scroll view stays empty but
  // is still closed.
  if (const std::optional<LogEntry> log = focusedLog.Find()) DrawLogInspection(*log, width);
  Gui::EndScrollView();
}

void OVCInspector::DrawLogInspection(const LogEntry& log, float width) {
  const OVCStyle& style = console->Style();
  const std::string stack = log.stackTrace.IsEmpty() ? "Stack trace not captured" : log.stackTrace.ToString();
  Gui::Label(
      LogEntryExtensions::GetEngineLimitedMessage(log), style.GetStyleForLogLevel(log.level), {.maxWidth = width});
  Gui::Label(stack, Gui::DefaultSkin().label, {.maxWidth = width});
  // Copies the full message, while the label above shows the engine-limited one.
  if (Gui::Button("Copy", style.MenuStyle(), {.minWidth = width}))
    Application::SetCopyBuffer(Concat(log.message, "\n", stack));
}

}  // namespace lumaro
