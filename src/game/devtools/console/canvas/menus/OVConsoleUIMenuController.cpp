/*
 * Keeps at most one menu panel in step with the console state. When a different menu opens, the
 * old panel is destroyed and a new one is copied from the small or large template; while the menu
 * stays the same, the panel only gets new items. Item presses travel from the panel through this
 * component's signal.
 */
#include "game/devtools/console/canvas/menus/OVConsoleUIMenuController.h"

namespace lumaro {

void OVConsoleUIMenuController::OnCreated() {
  for (const Ref<OVConsoleUIMenu>& prefab : {smallButtonMenuPrefab, largeButtonMenuPrefab})
    if (prefab) prefab->Owner()->SetActive(false);
}

void OVConsoleUIMenuController::SetState(const OVConsoleState& state) {
  const std::optional<ConsoleMenu> open = state.CurrentConsoleMenu();
  // Also taken when no menu was open and none is now; RefreshMenu then finds no panel.
  if (open == currentConsoleMenu) return RefreshMenu(state.Menu);
  // Clears loadedMenu too, so it stays null when the new state has no menu.
  RemoveCurrentConsoleMenu();
  currentConsoleMenu = open;
  if (open == ConsoleMenu::Channels || open == ConsoleMenu::Levels)
    loadedMenu = CreateMenu(smallButtonMenuPrefab, state.Menu);
  if (open == ConsoleMenu::Menu) loadedMenu = CreateMenu(largeButtonMenuPrefab, state.Menu);
}

OVConsoleUIMenu* OVConsoleUIMenuController::CreateMenu(
    const Ref<OVConsoleUIMenu>& menuPrefab, const std::vector<OVConsoleStateMenuItem>& menu) {
  if (!menuPrefab) return nullptr;
  OVConsoleUIMenu* panel = Instantiate(*menuPrefab, menuPrefab->Placement()->Parent());
  panel->Setup(menu);
  panel->OnMenuItemSelected.Add(this, &OVConsoleUIMenuController::MenuItemSelected);
  // Shown only now, after Setup has filled it with buttons.
  panel->Owner()->SetActive(true);
  return panel;
}

void OVConsoleUIMenuController::RefreshMenu(const std::vector<OVConsoleStateMenuItem>& menu) {
  if (loadedMenu) loadedMenu->Refresh(menu);
}

void OVConsoleUIMenuController::RemoveCurrentConsoleMenu() {
  if (const Ref<OVConsoleUIMenu> panel = std::exchange(loadedMenu, nullptr)) Destroy(panel->Owner());
}

void OVConsoleUIMenuController::MenuRemoved() {
  if (loadedMenu) loadedMenu->MenuRemoved();
}

}  // namespace lumaro
