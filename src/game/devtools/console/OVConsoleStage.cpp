/*
 * Shows the console on a stage with a long log and walks through its menus, the filter, the
 * inspector and the toast. The logger is installed before the first line is logged and before the
 * console starts. Each step calls the console directly instead of tapping, and a short wait after
 * opening a menu leaves time to see it drawn.
 */
#include "engine/stage/Stage.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

static const AddStage developerConsole("developer console", [](Stage& stage) {
  Logger::Init({std::make_shared<OVConsoleLogger>()});
  // 275 rounds of four lines give 1100 lines.
  for (int i = 0; i < 1100; i += 4) {
    Logger::DebugCh("UI", "Ending lock", i);
    Logger::InfoCh("Audio", "Loaded the bank of song", i);
    Logger::Log("A longer line, which does not fit into the width of the window, and therefore goes on below:", i);
    Logger::WarnCh("Net", "No answer from the server, trying again in", i, "ms");
  }
  Logger::Error(19, "Failed to load the music");
  OVConsole* console = &OVConsole::Start(/*visible=*/true);
  OVConsole::AddToggle(
      "Show channels", [] { *OVConsole::ShowChannel ^= true; }, [] { return *OVConsole::ShowChannel; });
  OVConsole::AddMenu("Cheats/Fill boxes", [] {});

  auto open = [&stage, console](ConsoleMenu menu) {
    stage.Step(Concat("open ", EnumName(menu)), [=] { console->OnMenuSelection(static_cast<int>(menu)); });
    stage.Wait(0.1f);
  };
  stage.Wait(0.1f);
  open(ConsoleMenu::Menu);
  stage.Step("show channels", [] { OVConsole::ActivateMenu("Show channels"); });
  open(ConsoleMenu::Channels);
  open(ConsoleMenu::Levels);
  stage.Step("warnings and errors", [=] { console->OnLevelClicked(static_cast<int>(LogLevel::Warn)); });
  open(ConsoleMenu::Search);
  // The error was logged after all the others, so the newest index refers to it.
  stage.Step("inspect the error", [=] { console->OnLogSelectedHandler.Dispatch({Logger::Ring()->GetLatestIndex()}); });
  stage.Expect("the inspector is shown", [=] { return bool(console->DrawGUIBodyHandler()); });
  stage.Step("an error while it is hidden", [=] {
    // The toast is drawn only while the console is hidden, so hiding comes first.
    console->SetVisible(false);
    OVConsoleLogger::Instance()->ShowToastOnError = true;
    Logger::Error(20, "The song's chart has no notes");
  });
  stage.Wait(0.1f);
});

}  // namespace lumaro
