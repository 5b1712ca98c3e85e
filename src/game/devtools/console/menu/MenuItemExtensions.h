#pragma once
#include "game/devtools/console/menu/IMenuItem.h"

// Operations on the menu tree. A path lists the names from below `item` on, and has at least one.
// An index counts the links of GetLinks, so "<" is 0 in every folder but the root.
namespace lumaro::MenuItemExtensions {

using MenuPath = std::span<const std::string>;

inline bool HasChildren(const IMenuItem& item) { return !item.Children.empty(); }
inline bool HasParent(const IMenuItem& item) { return bool(item.Parent); }
inline bool GetToggleValue(const IMenuItem& item) { return item.GetValueCallback && item.GetValueCallback(); }
std::string GetFolderPath(const IMenuItem& item);  // "root/dev/", for that folder and for the entries in it
IMenuItem* FindChild(const IMenuItem& item, std::string_view name);
void AddChild(IMenuItem& item, const Ref<IMenuItem>& child);  // the item loses its callback

// Makes the folders on the way. Where the path exists already, the first entry stays.
void AddPath(IMenuItem& item, MenuPath path, const Ref<IMenuItem>& childItem);
bool ActivatePath(const IMenuItem& item, MenuPath path);  // false: there is no such entry
void RemovePath(IMenuItem& item, MenuPath path);          // also the folders that become empty

std::vector<std::string> GetLinks(const IMenuItem& item);
bool IsParentPath(const IMenuItem& item, int index);  // the index names no child, so it means going up
// Runs or enters the child. Returns the folder that the user is in afterwards; none above the root.
Ref<IMenuItem> OnChildClicked(IMenuItem& item, int index);

}  // namespace lumaro::MenuItemExtensions
