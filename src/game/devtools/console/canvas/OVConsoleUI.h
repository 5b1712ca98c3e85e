#pragma once
#include "engine/scene/SceneObject.h"
#include "game/devtools/console/OVConsoleExternalUI.h"

namespace lumaro {

class OVConsoleUILog;
class OVConsoleUILogInspector;
class OVConsoleUIMenuController;
class OVConsoleUISearch;
class OVConsoleUIToolbar;

// The console's canvas view, with buttons that are large enough for fingers. It passes the console's state to its
// panels, and the panels' events to the console. Every panel is optional in the template.
class OVConsoleUI final : public Component, public OVConsoleExternalUI {
 public:
  void SetActive(bool shouldEnable, const OVConsoleState& state) override;
  void StateChanged(const OVConsoleState& state) override;
  void RefreshLog(const LogFilter& filter) override;
  void LogSelected(LogEntryReference consoleLog) override;
  void MenuRemoved() override;
  static bool IsScreenPortrait();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void ToolbarButtonSelected(std::optional<ConsoleMenu> consoleMenu) { OnToolbarButton.Dispatch(consoleMenu); }
  void MenuItemSelected(const OVConsoleStateMenuItem& menuItem) { OnMenuButton.Dispatch(menuItem); }
  void SearchChanged(const std::string& searchTerm) { OnSearchTermChanged.Dispatch(searchTerm); }
  void ConsoleLogSelected(LogEntryReference consoleLog);
  void LogInspectorClosed() { OnConsoleLogSelected.Dispatch({}); }

  Ref<OVConsoleUIToolbar> toolbar;
  Ref<OVConsoleUILog> log;
  Ref<OVConsoleUIMenuController> menus;
  Ref<SceneObject> visibleRoot;  // active while the console is shown
  Ref<OVConsoleUISearch> search;
  Ref<OVConsoleUILogInspector> logInspector;
  Ref<CanvasScaler> canvasHeightScaler;
  bool dontDestroyOnLoad = true;

 public:
  using Self = OVConsoleUI;
  using Authored = Fields<Component, &Self::toolbar, &Self::log, &Self::menus, &Self::visibleRoot, &Self::search,
                          &Self::logInspector, &Self::canvasHeightScaler, &Self::dontDestroyOnLoad>;
};

}  // namespace lumaro
