/*
 * Builds the top bar from buttons placed in the template plus copies for the menus that have none.
 * Both kinds report presses to the same handler, which passes them on as OnToolbarChanged.
 * Pressing a button does not highlight it here; that happens when UpdateState receives a state.
 */
#include "game/devtools/console/canvas/menus/OVConsoleUIToolbar.h"

namespace lumaro {

void OVConsoleUIToolbar::OnCreated() {
  for (const Ref<OVConsoleUIToolbarButton>& button : premadeToolbarButtons)
    if (button) button->OnButton.Add(this, &OVConsoleUIToolbar::ToolbarButtonSelected);
  CreateTopBarButtons();
}

void OVConsoleUIToolbar::CreateTopBarButtons() {
  // Keeps a repeated call from adding a second set of buttons.
  RemoveTopBarButtons();
  // Without a template, the bar has only its premade buttons.
  if (!toolbarButtonPrefab) return;
  toolbarButtonPrefab->SetActive(false);
  for (ConsoleMenu consoleMenu : kConsoleMenus)
    if (!HasPremadeToolbarButton(consoleMenu)) CreateTopBarButton(consoleMenu);
}

bool OVConsoleUIToolbar::HasPremadeToolbarButton(ConsoleMenu consoleMenu) const {
  return std::ranges::any_of(premadeToolbarButtons, [consoleMenu](const Ref<OVConsoleUIToolbarButton>& button) {
    // Empty entries in the list are skipped and do not count as a button for any menu.
    return button && button->ConsoleMenuType() == consoleMenu;
  });
}

void OVConsoleUIToolbar::CreateTopBarButton(ConsoleMenu consoleMenu) {
  OVConsoleUIToolbarButton* button = Instantiate(*toolbarButtonPrefab, toolbarButtonPrefab->Placement()->Parent());
  button->SetName(Concat(EnumName(consoleMenu), "_Toolbar"));
  button->Setup(consoleMenu);
  button->OnButton.Add(this, &OVConsoleUIToolbar::ToolbarButtonSelected);
  button->SetActive(true);
  createdToolbarButtons.emplace_back(button);
}

void OVConsoleUIToolbar::RemoveTopBarButtons() {
  for (const Ref<OVConsoleUIToolbarButton>& button : std::exchange(createdToolbarButtons, {}))
    if (button) Destroy(button->Owner());
}

void OVConsoleUIToolbar::UpdateState(const OVConsoleState& state) {
  // When no menu is open, the comparison fails for every button, so all highlights go off.
  for (const auto* buttons : {&createdToolbarButtons, &premadeToolbarButtons})
    for (const Ref<OVConsoleUIToolbarButton>& button : *buttons)
      if (button) button->SetIsActive(button->ConsoleMenuType() == state.CurrentConsoleMenu());
}

}  // namespace lumaro
