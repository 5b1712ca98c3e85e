#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/services/errors/ErrorHandling.h"

namespace lumaro {

// The menu entry that shares a bug report of this moment. It works also while no session runs.
class BugReportEntry final : public MenuEntries {
 public:
  void OnInjected() override { AddMenu("Bug report", {this, &BugReportEntry::Send}); }

 private:
  void Send() {
    HideConsole();  // the report's screenshot is to show the game
    errorHandling->SendBugReport();
  }

  Inject<ErrorHandling> errorHandling;
};

}  // namespace lumaro
