#pragma once
#include "game/devtools/console/canvas/menus/OVConsoleUIMenu.h"

namespace lumaro {

// Shows the panel of the open menu, with small buttons for channels and levels and large buttons for the custom menu.
class OVConsoleUIMenuController final : public Component {
 public:
  Signal<OVConsoleStateMenuItem> OnMenuItemSelected;
  void SetState(const OVConsoleState& state);
  void MenuRemoved();
  void OnCreated() override;

 private:
  OVConsoleUIMenu* CreateMenu(const Ref<OVConsoleUIMenu>& menuPrefab, const std::vector<OVConsoleStateMenuItem>& menu);
  void RefreshMenu(const std::vector<OVConsoleStateMenuItem>& menu);
  void RemoveCurrentConsoleMenu();
  void MenuItemSelected(const OVConsoleStateMenuItem& menuItem) { OnMenuItemSelected.Dispatch(menuItem); }

  Ref<OVConsoleUIMenu> smallButtonMenuPrefab, largeButtonMenuPrefab;
  std::optional<ConsoleMenu> currentConsoleMenu;
  Ref<OVConsoleUIMenu> loadedMenu;

 public:
  using Authored = Fields<Component, &OVConsoleUIMenuController::smallButtonMenuPrefab,
                          &OVConsoleUIMenuController::largeButtonMenuPrefab>;
};

}  // namespace lumaro
