#pragma once
#include "game/devtools/console/menu/IMenuItem.h"

// Functions for the menu tree. A path is the list of names from `item` down to an entry. It has at least one name.
// An index is a position in the result of GetLinks. In every folder except the root, "<" has the index 0.
namespace lumaro::MenuItemExtensions {

using MenuPath = std::span<const std::string>;

inline bool HasChildren(const IMenuItem& item) { return !item.Children.empty(); }
inline bool HasParent(const IMenuItem& item) { return bool(item.Parent); }
inline bool GetToggleValue(const IMenuItem& item) { return item.GetValueCallback && item.GetValueCallback(); }
std::string GetFolderPath(const IMenuItem& item);  // "root/dev/" for that folder and for its entries
IMenuItem* FindChild(const IMenuItem& item, std::string_view name);
void AddChild(IMenuItem& item, const Ref<IMenuItem>& child);  // removes the callback of `item`

// Creates missing folders. If the path already exists, its entry does not change.
void AddPath(IMenuItem& item, MenuPath path, const Ref<IMenuItem>& childItem);
bool ActivatePath(const IMenuItem& item, MenuPath path);     // false: there is no such entry
void RemovePath(IMenuItem& item, MenuPath path);             // also removes folders that are then empty
std::vector<std::string> PathsBelow(const IMenuItem& item);  // "dev/Find", for every entry that has a callback

std::vector<std::string> GetLinks(const IMenuItem& item);
// True when the index belongs to no child; it then means the parent folder.
bool IsParentPath(const IMenuItem& item, int index);
// Runs the child's callback or opens the child as a folder. Returns the folder that is open afterwards, or null above
// the root.
Ref<IMenuItem> OnChildClicked(IMenuItem& item, int index);

}  // namespace lumaro::MenuItemExtensions
