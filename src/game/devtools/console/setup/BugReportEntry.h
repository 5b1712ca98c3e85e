#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/services/errors/ErrorHandling.h"

namespace lumaro {

// Adds the menu entry "Bug report", which shares a report of the current state. It also works without a session.
// Afterwards the console shows where the report's files are.
class BugReportEntry final : public MenuEntries {
 public:
  void OnInjected() override { AddMenu("Bug report", {this, &BugReportEntry::Send}); }

 private:
  void Send() {
    HideConsole();  // so that the report's screenshot shows the game
    errorHandling->SendBugReport({this, [](const std::vector<std::string>&) { ShowConsole(); }});
  }

  Inject<ErrorHandling> errorHandling;
};

}  // namespace lumaro
