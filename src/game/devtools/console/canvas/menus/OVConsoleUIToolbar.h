#pragma once
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbarButton.h"

namespace lumaro {

// The top bar of the canvas view. It creates a button for each ConsoleMenu that has no button in the template. It
// reports presses, and highlights the open menu.
class OVConsoleUIToolbar final : public Component {
 public:
  Signal<std::optional<ConsoleMenu>> OnToolbarChanged;
  void UpdateState(const OVConsoleState& state);
  void CreateTopBarButtons();  // removes the buttons that an earlier call has created

  void OnCreated() override;
  void OnDestroyed() override { RemoveTopBarButtons(); }

 private:
  bool HasPremadeToolbarButton(ConsoleMenu consoleMenu) const;
  void CreateTopBarButton(ConsoleMenu consoleMenu);
  void RemoveTopBarButtons();
  void ToolbarButtonSelected(std::optional<ConsoleMenu> consoleMenu) { OnToolbarChanged.Dispatch(consoleMenu); }

  std::vector<Ref<OVConsoleUIToolbarButton>> premadeToolbarButtons;
  Ref<OVConsoleUIToolbarButton> toolbarButtonPrefab;  // optional
  std::vector<Ref<OVConsoleUIToolbarButton>> createdToolbarButtons;

 public:
  using Authored =
      Fields<Component, &OVConsoleUIToolbar::premadeToolbarButtons, &OVConsoleUIToolbar::toolbarButtonPrefab>;
};

}  // namespace lumaro
