#pragma once
#include "game/app/contexts/CoroutineRunners.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/services/errors/ErrorHandling.h"

namespace lumaro {

// Adds the menu entry "Bug report", which shares a report of the current state. It also works without a session.
// Afterwards the console shows where the report's files are.
class BugReportEntry final : public MenuEntries {
 public:
  void OnInjected() override { AddMenu("Bug report", {this, &BugReportEntry::Send}); }

 private:
  // The report's screenshot shows the game. The current frame still has the console.
  Task<> SendWithoutConsole() {
    HideConsole();
    co_await NextFrame();
    errorHandling->SendBugReport({this, [](const std::vector<std::string>&) { ShowConsole(); }});
  }
  void Send() { tasks->StartCoroutine(SendWithoutConsole()); }

  Inject<ErrorHandling> errorHandling;
  Inject<AppCoroutineRunner> tasks;
};

}  // namespace lumaro
