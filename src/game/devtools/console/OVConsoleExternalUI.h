#pragma once
#include "core/logging/LogEntryReference.h"
#include "game/devtools/console/LogFilter.h"
#include "game/devtools/console/OVConsoleState.h"

namespace lumaro {

using ExternalUIToolbarButtonPressed = Callback<std::optional<ConsoleMenu>>;  // nullopt closes the open menu
using ExternalUIMenuButtonPressed = Callback<OVConsoleStateMenuItem>;
using ExternalUISearchTermChanged = Callback<std::string>;
using ExternalUIConsoleLogSelected = Callback<LogEntryReference>;  // an empty reference closes the selected line

// A view that replaces the console's immediate-mode view. It does not store the console's state. It reports the user's
// actions, and the console answers with its new state.
class OVConsoleExternalUI {
 public:
  virtual void SetActive(bool shouldEnable, const OVConsoleState& state) = 0;
  virtual void StateChanged(const OVConsoleState& state) = 0;
  virtual void RefreshLog(const LogFilter& filter) = 0;
  virtual void LogSelected(LogEntryReference consoleLog) = 0;
  virtual void MenuRemoved() = 0;

  void AddToolbarButtonListener(const ExternalUIToolbarButtonPressed& listener) { OnToolbarButton.Add(listener); }
  void RemoveToolbarButtonListener(const ExternalUIToolbarButtonPressed& listener) { OnToolbarButton.Remove(listener); }
  void AddMenuButtonListener(const ExternalUIMenuButtonPressed& listener) { OnMenuButton.Add(listener); }
  void RemoveMenuButtonListener(const ExternalUIMenuButtonPressed& listener) { OnMenuButton.Remove(listener); }
  void AddSearchTermChangedListener(const ExternalUISearchTermChanged& listener) { OnSearchTermChanged.Add(listener); }
  void RemoveSearchTermChangedListener(const ExternalUISearchTermChanged& listener) {
    OnSearchTermChanged.Remove(listener);
  }
  void AddConsoleLogSelectedListener(const ExternalUIConsoleLogSelected& listener) {
    OnConsoleLogSelected.Add(listener);
  }
  void RemoveConsoleLogSelectedListener(const ExternalUIConsoleLogSelected& listener) {
    OnConsoleLogSelected.Remove(listener);
  }

 protected:
  ~OVConsoleExternalUI() = default;

  Signal<std::optional<ConsoleMenu>> OnToolbarButton;
  Signal<OVConsoleStateMenuItem> OnMenuButton;
  Signal<std::string> OnSearchTermChanged;
  Signal<LogEntryReference> OnConsoleLogSelected;
};

}  // namespace lumaro
