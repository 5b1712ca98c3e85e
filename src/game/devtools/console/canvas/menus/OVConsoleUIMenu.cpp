/*
 * Fills a menu panel with buttons copied from templates and recycles them between refreshes. Setup
 * hides the templates and prepares the parents, so it has to run before the first Refresh. A
 * refresh moves the shown buttons to an inactive cache, sorted by visual type, then takes one
 * button for each item from there or makes a new one. Presses are passed on through the panel's
 * own signal.
 */
#include "game/devtools/console/canvas/menus/OVConsoleUIMenu.h"

namespace lumaro {

void OVConsoleUIMenu::Setup(const std::vector<OVConsoleStateMenuItem>& menu) {
  for (const Ref<OVConsoleUIMenuButton>& prefab : {buttonPrefab, toggleButtonPrefab, folderButtonPrefab}) {
    if (!prefab) continue;
    // The first template that exists decides where the visible buttons go.
    if (!activeButtonsParent) activeButtonsParent = prefab->Placement()->Parent();
    prefab->SetActive(false);
  }
  if (!cachedButtonsParent) {
    cachedButtonsParent = SceneObject::Create("Button Cache", Placement());
    cachedButtonsParent->SetActive(false);
  }
  Refresh(menu);
}

void OVConsoleUIMenu::Refresh(const std::vector<OVConsoleStateMenuItem>& menu) {
  // All buttons go back before any is taken, so this refresh can already reuse them.
  for (const Ref<OVConsoleUIMenuButton>& button : std::exchange(loadedButtons, {})) CacheButton(*button);
  for (const OVConsoleStateMenuItem& item : menu) {
    OVConsoleUIMenuButton* button = GetOrCreateButton(item);
    if (!button) continue;
    loadedButtons.emplace_back(button);
    button->Placement()->SetParent(activeButtonsParent, /*keepWorldPlacement=*/false);
    button->SetActive(true);
    button->Setup(item);
  }
}

void OVConsoleUIMenu::CacheButton(OVConsoleUIMenuButton& button) {
  button.SetActive(false);
  button.ClearMenuItemLink();
  button.Placement()->SetParent(cachedButtonsParent->Transform(), /*keepWorldPlacement=*/false);
  // Clearing the link leaves Visual unchanged, so the button lands in the list of the type it was
  // made for.
  cachedButtons[button.MenuItem().Visual].emplace_back(&button);
}

OVConsoleUIMenuButton* OVConsoleUIMenu::GetOrCreateButton(const OVConsoleStateMenuItem& menuItem) {
  std::vector<Ref<OVConsoleUIMenuButton>>& cached = cachedButtons[menuItem.Visual];
  if (!cached.empty()) {
    OVConsoleUIMenuButton* first = cached.front().get();
    cached.erase(cached.begin());
    return first;
  }
  OVConsoleUIMenuButton* prefab = GetPrefab(menuItem.Visual);
  if (!prefab) return nullptr;
  OVConsoleUIMenuButton* made = Instantiate(*prefab, cachedButtonsParent->Transform());
  // Connected only on creation. A reused button keeps this connection, and adding it again would
  // report each press twice.
  made->OnButton.Add(this, &OVConsoleUIMenu::ButtonPressed);
  return made;
}

OVConsoleUIMenuButton* OVConsoleUIMenu::GetPrefab(VisualType visualType) const {
  const bool isFolder = visualType == VisualType::Folder || visualType == VisualType::ParentFolder;
  // A missing special template falls through to buttonPrefab, which may itself be null.
  if (isFolder && folderButtonPrefab) return folderButtonPrefab.get();
  if (visualType == VisualType::Toggle && toggleButtonPrefab) return toggleButtonPrefab.get();
  return buttonPrefab.get();
}

void OVConsoleUIMenu::MenuRemoved() {
  // Cached buttons need no visit, because CacheButton has already cleared their links.
  for (const Ref<OVConsoleUIMenuButton>& button : loadedButtons) button->ClearMenuItemLink();
}

}  // namespace lumaro
