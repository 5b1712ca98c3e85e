#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/services/errors/ErrorHandling.h"

namespace lumaro {

// Adds the menu entry "Bug report", which shares a report of the current state. It also works without a session.
class BugReportEntry final : public MenuEntries {
 public:
  void OnInjected() override { AddMenu("Bug report", {this, &BugReportEntry::Send}); }

 private:
  void Send() {
    HideConsole();  // so that the report's screenshot shows the game
    errorHandling->SendBugReport();
  }

  Inject<ErrorHandling> errorHandling;
};

}  // namespace lumaro
