#pragma once
#include "game/devtools/console/menu/MenuItemExtensions.h"
#include "game/devtools/console/menu/MenuItems.h"

namespace lumaro {

// The console's tree of menu entries, and the folder that is open.
// Each entry has a path: "dev/Set Email" is the entry "Set Email" in the folder "dev". If a path is added twice, the
// first entry stays. A callback may add and remove entries, including its own.
class OVCustomMenu {
 public:
  struct MenuItemSortSettings {
    std::string Path;  // path of a folder, such as "root/dev/"
    bool SortEnabled = false;
  };

  void AddButton(std::string_view name, Callback<> activateCallback);
  void AddToggle(std::string_view name, Callback<> activateCallback, Func<bool> getValueCallback);
  template <class T> void AddEnum(std::string_view name, Callback<T> setter, Func<T> getter) {
    AddItem(name, New<EnumMenuItem<T>>(setter, getter));
  }
  template <class T> void AddList(std::string_view name, std::vector<T> items, Callback<T> setter, Func<T> getter) {
    AddItem(name, New<ListMenuItem<T>>(std::move(items), setter, getter));
  }
  template <class T> void AddArray(std::string_view name, std::span<const T> items, Callback<T> setter,
                                   Func<T> getter) {
    AddItem(name, New<ArrayMenuItem<T>>(std::vector<T>(items.begin(), items.end()), setter, getter));
  }
  void AddItem(std::string_view name, const Ref<IMenuItem>& item);
  void Remove(std::string_view name);    // opens the root if the open folder was removed
  bool Activate(std::string_view name);  // false: there is no such entry
  std::vector<std::string> Paths() const { return MenuItemExtensions::PathsBelow(*root); }
  // Splits at each "/" and removes white space around it.
  static std::vector<std::string> GetPath(std::string_view name);

  // The open folder.
  const IMenuItem& GetCurrentMenuItem() const;
  // The labels of its entries; "<" is the first except in the root.
  std::vector<std::string> GetCurrentMenuLink() const;
  void OnCurrentLinkClicked(int index);
  void PopToRoot() { currentMenu = root; }

  // Sorted folders have their entries in natural order: "item 2" before "Item 10". In other folders the entries have
  // the order in which they were added.
  void SetSorting(bool sortByDefault, std::vector<MenuItemSortSettings> sortSettings = {});
  bool GetIsFolderSorted(const FolderMenuItem* folder) const;

 private:
  void MoveTo(const Ref<IMenuItem>& folder);
  void SortIfNeeded() const;
  void ApplySortingRecursively(IMenuItem& item) const;

  Ref<IMenuItem> root = New<FolderMenuItem>("root");
  Ref<IMenuItem> currentMenu = root;
  std::vector<MenuItemSortSettings> sortOverrideSettings;
  bool automaticallySortMenuItems = false;
  // Entries are sorted when the menu is next read, because each session adds hundreds of them.
  mutable bool isSorted = true;
};

}  // namespace lumaro
