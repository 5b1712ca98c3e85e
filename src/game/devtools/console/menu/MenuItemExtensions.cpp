/*
 * Builds, searches and prunes the console's menu tree by paths, and turns clicks on a folder's
 * links into navigation. A path is a list of names, and the functions handle its first name and
 * recurse with the rest. Paths must not be empty, since the first name is read without a check.
 * Children are owned by their parent's list, while Parent is a weak link back.
 */
#include "game/devtools/console/menu/MenuItemExtensions.h"

#include "game/devtools/console/menu/MenuItems.h"

namespace lumaro::MenuItemExtensions {

static bool PathIndexHasChild(MenuPath path) { return path.size() > 1; }
// Below the root, link 0 is "<", so link 2 means Children[1]. At the root, the numbers are equal.
static int ChildIndex(const IMenuItem& item, int linkIndex) { return HasParent(item) ? linkIndex - 1 : linkIndex; }

std::string GetFolderPath(const IMenuItem& item) {
  std::string path = item.ItemType() == MenuItemType::Folder ? item.GetRawLinkName() : "";
  for (const IMenuItem* above = item.Parent.get(); above; above = above->Parent.get())
    path = above->GetRawLinkName() + path;
  return path;
}

IMenuItem* FindChild(const IMenuItem& item, std::string_view name) {
  for (const Ref<IMenuItem>& child : item.Children)
    if (child->Name == name) return child.get();
  return nullptr;
}

void AddChild(IMenuItem& item, const Ref<IMenuItem>& child) {
  // An item with a callback would run it when clicked instead of opening, which would make its
  // children unreachable.
  item.ActivateCallback = nullptr;
  item.Children.push_back(child);
  child->Parent = &item;
}

void AddPath(IMenuItem& item, MenuPath path, const Ref<IMenuItem>& childItem) {
  Ref<IMenuItem> child = FindChild(item, path.front());
  if (!child) {
    child = childItem;
    // Every name but the last becomes a folder. For "a/b", a is created as a folder and childItem
    // is added under it as b.
    if (PathIndexHasChild(path)) child = New<FolderMenuItem>(path.front());
    child->Name = path.front();
    AddChild(item, child);
  }
  if (PathIndexHasChild(path)) AddPath(*child, path.subspan(1), childItem);
}

bool ActivatePath(const IMenuItem& item, MenuPath path) {
  const Ref<IMenuItem> child = FindChild(item, path.front());
  if (!child) return false;
  if (PathIndexHasChild(path) && HasChildren(*child)) return ActivatePath(*child, path.subspan(1));
  child->TriggerCallback();
  return true;
}

void RemovePath(IMenuItem& item, MenuPath path) {
  const Ref<IMenuItem> child = FindChild(item, path.front());
  if (!child) return;
  if (PathIndexHasChild(path)) {
    RemovePath(*child, path.subspan(1));
    // A folder that still has entries stays. One that has become empty is removed as well, and so
    // on up the path.
    if (HasChildren(*child)) return;
  }
  std::erase(item.Children, child);
  child->Parent = nullptr;
}

std::vector<std::string> PathsBelow(const IMenuItem& item) {
  std::vector<std::string> paths;
  for (const Ref<IMenuItem>& child : item.Children) {
    if (child->HasCallback()) paths.push_back(child->Name);
    // Each level puts its own name in front, so entry b in folder a is listed as "a/b".
    for (const std::string& path : PathsBelow(*child)) paths.push_back(Concat(child->Name, "/", path));
  }
  return paths;
}

std::vector<std::string> GetLinks(const IMenuItem& item) {
  std::vector<std::string> links;
  if (HasParent(item)) links.push_back("<");
  for (const Ref<IMenuItem>& child : item.Children) links.push_back(child->GetLinkName());
  return links;
}

// For link 0 below the root, the child index is -1, which has no child and so means the way back.
bool IsParentPath(const IMenuItem& item, int index) { return !GetSafe(item.Children, ChildIndex(item, index)); }

Ref<IMenuItem> OnChildClicked(IMenuItem& item, int index) {
  if (IsParentPath(item, index)) return item.Parent;
  // A copy, because the callback may remove its own entry.
  const Ref<IMenuItem> child = item.Children[ChildIndex(item, index)];
  // The result is the item to show next: the child opens as a folder, while after a callback the
  // current item stays open.
  if (!child->HasCallback()) return child;
  child->TriggerCallback();
  return &item;
}

}  // namespace lumaro::MenuItemExtensions
