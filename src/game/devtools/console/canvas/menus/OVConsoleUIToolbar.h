#pragma once
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbarButton.h"

namespace lumaro {

// The top bar of the canvas view. It makes a button for each ConsoleMenu that its template has none for, reports
// presses, and highlights the menu that the console says is open.
class OVConsoleUIToolbar final : public Component {
 public:
  Signal<std::optional<ConsoleMenu>> OnToolbarChanged;
  void UpdateState(const OVConsoleState& state);
  void CreateTopBarButtons();  // replaces those made before

  void OnCreated() override;
  void OnDestroyed() override { RemoveTopBarButtons(); }

 private:
  bool HasPremadeToolbarButton(ConsoleMenu consoleMenu) const;
  void CreateTopBarButton(ConsoleMenu consoleMenu);
  void RemoveTopBarButtons();
  void ToolbarButtonSelected(std::optional<ConsoleMenu> consoleMenu) { OnToolbarChanged.Dispatch(consoleMenu); }

  std::vector<Ref<OVConsoleUIToolbarButton>> premadeToolbarButtons;
  Ref<OVConsoleUIToolbarButton> toolbarButtonPrefab;  // may be missing
  std::vector<Ref<OVConsoleUIToolbarButton>> createdToolbarButtons;

 public:
  using Authored =
      Fields<Component, &OVConsoleUIToolbar::premadeToolbarButtons, &OVConsoleUIToolbar::toolbarButtonPrefab>;
};

}  // namespace lumaro
