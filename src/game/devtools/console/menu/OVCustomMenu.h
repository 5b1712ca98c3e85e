#pragma once
#include "game/devtools/console/menu/MenuItems.h"

namespace lumaro {

// The console's tree of menu entries, and the folder of it that the user is in.
// An entry is named by its path: "dev/Set Email" is the entry "Set Email" in the folder "dev". Adding a path twice
// keeps the first entry. A callback may add and remove entries, also its own.
class OVCustomMenu {
 public:
  struct MenuItemSortSettings {
    std::string Path;  // of a folder: "root/dev/"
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
  void Remove(std::string_view name);    // the user returns to the root when their folder goes
  bool Activate(std::string_view name);  // false: there is no such entry
  static std::vector<std::string> GetPath(std::string_view name);  // split at each "/" and the white space around it

  // Where the user is.
  const IMenuItem& GetCurrentMenuItem() const { return *currentMenu; }
  std::vector<std::string> GetCurrentMenuLink() const;  // the labels; below the root "<" comes first
  void OnCurrentLinkClicked(int index);
  void PopToRoot() { currentMenu = root; }

  // Sorted folders keep their entries in natural order: "item 2" before "Item 10". Others keep the order of adding.
  void SetSorting(bool sortByDefault, std::vector<MenuItemSortSettings> sortSettings = {});
  bool GetIsFolderSorted(const FolderMenuItem* folder) const;

 private:
  void MoveTo(const Ref<IMenuItem>& folder);
  void ApplySortingRecursively(IMenuItem& item);

  Ref<IMenuItem> root = New<FolderMenuItem>("root");
  Ref<IMenuItem> currentMenu = root;
  std::vector<MenuItemSortSettings> sortOverrideSettings;
  bool automaticallySortMenuItems = false;
};

}  // namespace lumaro
