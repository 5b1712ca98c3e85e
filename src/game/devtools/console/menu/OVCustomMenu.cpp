/*
 * Turns names with slashes into paths in the menu tree and keeps track of the open folder. Adding
 * an entry or changing the sort settings only clears isSorted; the next read or click then sorts
 * the whole tree, so an index is looked up in sorted order. Changes of the open folder after a
 * click or a removal go through MoveTo, which falls back to the root.
 */
#include "game/devtools/console/menu/OVCustomMenu.h"

#include "data/ConfigUtils.h"
#include "game/devtools/console/menu/MenuItemExtensions.h"

namespace lumaro {

void OVCustomMenu::AddButton(std::string_view name, Callback<> activateCallback) {
  AddItem(name, New<ButtonMenuItem>(std::move(activateCallback)));
}

void OVCustomMenu::AddToggle(std::string_view name, Callback<> activateCallback, Func<bool> getValueCallback) {
  AddItem(name, New<ToggleMenuItem>(std::move(activateCallback), std::move(getValueCallback)));
}

void OVCustomMenu::AddItem(std::string_view name, const Ref<IMenuItem>& item) {
  if (name.empty()) return;
  MenuItemExtensions::AddPath(*root, GetPath(name), item);
  isSorted = false;
}

void OVCustomMenu::Remove(std::string_view name) {
  if (name.empty()) return;
  MenuItemExtensions::RemovePath(*root, GetPath(name));
  // The removal may have cut the open folder off from the tree, so its way up to the root is
  // checked again.
  MoveTo(currentMenu);
}

bool OVCustomMenu::Activate(std::string_view name) {
  return !name.empty() && MenuItemExtensions::ActivatePath(*root, GetPath(name));
}

std::vector<std::string> OVCustomMenu::GetPath(std::string_view name) {
  constexpr std::string_view whiteSpace = " \t\n\v\f\r";
  std::vector<std::string> parts;
  for (auto slash = name.find('/'); slash != name.npos; slash = name.find('/')) {
    const std::string_view before = name.substr(0, slash);
    // For a part of only white space, find_last_not_of returns npos, and npos + 1 is 0, so the
    // part becomes empty.
    parts.emplace_back(before.substr(0, before.find_last_not_of(whiteSpace) + 1));
    // After a last slash with nothing but white space behind it, the search returns npos; std::min
    // limits this to the remaining size.
    name.remove_prefix(std::min(name.find_first_not_of(whiteSpace, slash + 1), name.size()));
  }
  parts.emplace_back(name);
  return parts;
}

const IMenuItem& OVCustomMenu::GetCurrentMenuItem() const {
  SortIfNeeded();
  return *currentMenu;
}

std::vector<std::string> OVCustomMenu::GetCurrentMenuLink() const {
  return MenuItemExtensions::GetLinks(GetCurrentMenuItem());
}

void OVCustomMenu::OnCurrentLinkClicked(int index) {
  SortIfNeeded();
  // The clicked callback may have removed the folder it was in. A null result, from going above
  // the root, also opens the root.
  MoveTo(MenuItemExtensions::OnChildClicked(*currentMenu, index));
}

// Opens the root if the folder is not in the tree.
void OVCustomMenu::MoveTo(const Ref<IMenuItem>& folder) {
  const IMenuItem* top = folder.get();
  while (top && top->Parent) top = top->Parent.get();
  currentMenu = top == root.get() ? folder : root;
}

void OVCustomMenu::SetSorting(bool sortByDefault, std::vector<MenuItemSortSettings> sortSettings) {
  automaticallySortMenuItems = sortByDefault;
  sortOverrideSettings = std::move(sortSettings);
  isSorted = false;
}

bool OVCustomMenu::GetIsFolderSorted(const FolderMenuItem* folder) const {
  if (!folder) return false;
  // The path must match exactly, so a setting for "root/dev/" does not extend to folders inside
  // it.
  const auto own =
      std::ranges::find(sortOverrideSettings, MenuItemExtensions::GetFolderPath(*folder), &MenuItemSortSettings::Path);
  return own != sortOverrideSettings.end() ? own->SortEnabled : automaticallySortMenuItems;
}

static int PathSort(const Ref<IMenuItem>& a, const Ref<IMenuItem>& b) {
  // ToggleMenuItem adds its check mark only in GetLinkName, so switching a toggle does not move
  // it.
  return ConfigUtils::NaturalSortCompare(a->GetRawLinkName(), b->GetRawLinkName());
}

void OVCustomMenu::SortIfNeeded() const {
  if (!std::exchange(isSorted, true)) ApplySortingRecursively(*root);
}

void OVCustomMenu::ApplySortingRecursively(IMenuItem& item) const {
  if (GetIsFolderSorted(As<FolderMenuItem>(&item))) SortStable(item.Children, PathSort);
  // Goes on below unsorted folders too, because a folder inside may have its own setting.
  for (const Ref<IMenuItem>& child : item.Children) ApplySortingRecursively(*child);
}

}  // namespace lumaro
