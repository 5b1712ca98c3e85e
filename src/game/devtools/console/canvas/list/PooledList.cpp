#include "game/devtools/console/canvas/list/PooledList.h"

#include "core/collections/ListQueries.h"
#include "engine/ui/Touchable.h"

namespace lumaro {

void PooledList::Initialise(iPooledListProvider& provider, bool scrollsAutomatically, int maxListSize) {
  listProvider = &provider;
  autoScroll = scrollsAutomatically;
  listItemPositions.reserve(maxListSize);
  EnsureComponentsCreated();
  UpdateWindowBounds();
  ClearAndRebuild();
}

void PooledList::EnsureComponentsCreated() {
  if (!scrollRect) {
    scrollRect = Owner()->AddComponent<ExtendedScrollRect>();
    scrollRect->horizontal = false;
  }
  scrollRect->OnValueChanged.AddUnique(this, &PooledList::ScrollRectChanged);
  scrollRect->onScrollRectDragging.AddUnique(this, &PooledList::ScrollRectIsDragging);
  if (scrollingContent) return;

  SceneObject* content = SceneObject::Create(Name() + " Scrolling Content", scrollRect->Placement());
  content->AddComponent<Touchable>();  // so that the user can also drag between two rows
  scrollingContent = content->GetComponent<RectTransform>();
  scrollingContent->SetPivot({0, 1});
  scrollingContent->SetAnchorMin({0, 1});
  scrollingContent->SetAnchorMax({1, 1});
  scrollingContent->SetOffsetMin({});
  scrollingContent->SetOffsetMax({});
  scrollRect->content = scrollingContent;
}

// ---- The positions of the rows

void PooledList::ClearAndRebuild() {
  RefreshItemPositions();
  SetNeedToUpdateAllItemsInVisibleWindow();
}

void PooledList::RefreshItemPositions() {
  listItemPositions.clear();
  contentHeight = 0;
  ItemAddedToEnd();
}

void PooledList::ItemAddedToEnd() {
  float end = contentHeight;
  const int count = listProvider->GetNumListItems();
  for (int index = ItemCount(); index < count; ++index) {
    listItemPositions.push_back(end);
    end += listProvider->GetListItemHeight(index);
  }
  SetScrollingContentHeight(end);
  SetNeedToUpdateItemsInVisibleWindow();
}

void PooledList::ItemRemoved(int itemIndex) {
  if (itemIndex >= 0 && itemIndex < ItemCount()) {
    const float top = listItemPositions[itemIndex];
    const float aboveView = std::min(FindItemEndPosition(itemIndex), scrollingContent->AnchoredPosition().y) - top;
    if (aboveView > 0) scrollRect->ShiftContent(-aboveView);
  }
  const bool wasAboveBoundRows = itemIndex >= 0 && itemIndex < topItemIndex && !needToUpdateAllItemsInVisibleWindow;
  if (!wasAboveBoundRows) {
    ClearAndRebuild();
    return;
  }
  // Keeps the visible rows and only moves them. This case is frequent: a full log removes its first line with each new
  // one.
  --topItemIndex;
  RefreshItemPositions();
  for (int i = 0; i < VisibleItemCount(); ++i) PlaceItem(*visibleItems[i], topItemIndex + i);
}

void PooledList::SetScrollingContentHeight(float height) {
  scrollingContent->SetSizeDelta({scrollingContent->SizeDelta().x, height});
  contentHeight = height;
  needToUpdateAutoScroll = true;
}

float PooledList::FindItemEndPosition(int index) const {
  return index + 1 < ItemCount() ? listItemPositions[index + 1] : contentHeight;
}

int PooledList::FindClosestItemIndexForYPosition(float y) const {
  if (listItemPositions.empty()) return -1;
  const auto firstBelow = std::ranges::upper_bound(listItemPositions, y);
  return std::max(0, static_cast<int>(firstBelow - listItemPositions.begin()) - 1);
}

// ---- Scrolling

Vec2 PooledList::ViewSize() const { return GetComponent<RectTransform>()->Rect().Size(); }

void PooledList::SetScrollOffset(float y) {
  scrollingContent->SetAnchoredPosition({scrollingContent->AnchoredPosition().x, y});
}

void PooledList::EnableAutoScrolling() {
  autoScroll = true;
  needToUpdateAutoScroll = true;
}

void PooledList::ScrollToTop() {
  SetScrollOffset(0);
  scrollRect->StopMoving();
  SetNeedToUpdateItemsInVisibleWindow();
}

void PooledList::ScrollRectIsDragging(bool isDragging) {
  const float viewHeight = ViewSize().y;
  if (!isDragging || !autoScroll || viewHeight <= 0 || contentHeight <= viewHeight) return;
  autoScroll = false;
  onAutoScrollCancelled.Dispatch();
}

void PooledList::UpdateAutoScroll() {
  scrollRect->StopMoving();
  const float viewHeight = ViewSize().y;
  if (autoScroll && viewHeight > 0 && viewHeight < contentHeight) SetScrollOffset(contentHeight - viewHeight);
}

// ---- Each frame

void PooledList::OnUpdate() {
  if (!listProvider) return;
  UpdateSize();
  if (std::exchange(needToUpdateAutoScroll, false)) UpdateAutoScroll();
  UpdateWindowBounds();
  if (needToUpdateAllItemsInVisibleWindow) ReturnAllListItemsToPool();
  if (needToUpdateAllItemsInVisibleWindow || needToUpdateItemsInVisibleWindow) RefreshVisibleListItems();
  needToUpdateAllItemsInVisibleWindow = false;
  needToUpdateItemsInVisibleWindow = false;
}

void PooledList::UpdateSize() {
  const Vec2 size = ViewSize();
  if ((size - lastSize).Length() < 0.00001f) return;
  lastSize = size;
  needToUpdateAutoScroll = true;
  listSizeChanged.Dispatch(size);
}

void PooledList::UpdateWindowBounds() {
  const float viewHeight = ViewSize().y;
  const float top = scrollingContent->AnchoredPosition().y - overhang * viewHeight;
  const float bottom = top + 2 * viewHeight;
  if (top != windowMin || bottom != windowMax) SetNeedToUpdateItemsInVisibleWindow();
  windowMin = top;
  windowMax = bottom;
}

// ---- The rows in the window. A row that only touches the edge of the window is neither created nor removed.

bool PooledList::OverlapsWindow(int index) const {
  if (index < 0 || index >= ItemCount()) return false;
  return FindItemEndPosition(index) > windowMin && listItemPositions[index] < windowMax;
}

bool PooledList::IsOutsideWindow(int index) const {
  return index >= ItemCount() || FindItemEndPosition(index) < windowMin || listItemPositions[index] > windowMax;
}

iPooledListItem* PooledList::GetVisibleItem(int i) const { return GetSafe(visibleItems, i).get(); }

iPooledListItem* PooledList::GetOrCreateItem(int index) {
  if (!OverlapsWindow(index)) return nullptr;
  iPooledListItem* item = listProvider->GetListItem(index);
  if (!item) return nullptr;
  item->GetRectTransform().SetParent(scrollingContent, /*keepWorldPlacement=*/false);
  PlaceItem(*item, index);
  return item;
}

void PooledList::PlaceItem(iPooledListItem& item, int index) const {
  RectTransform& area = item.GetRectTransform();
  area.SetAnchoredPosition({area.AnchoredPosition().x, -listItemPositions.at(index)});
}

void PooledList::ReturnAllListItemsToPool() {
  for (const Ref<iPooledListItem>& item : std::exchange(visibleItems, {})) item->DiscardObject();
  topItemIndex = -1;
}

// Removes rows first. Then one call is enough to fill the window, even after a jump.
void PooledList::RefreshVisibleListItems() {
  DiscardItemsOutsideWindow();
  if (visibleItems.empty()) BindFirstItem();
  if (visibleItems.empty()) return;
  while (iPooledListItem* above = GetOrCreateItem(topItemIndex - 1)) {
    visibleItems.insert(visibleItems.begin(), above);
    --topItemIndex;
  }
  while (iPooledListItem* below = GetOrCreateItem(topItemIndex + VisibleItemCount())) visibleItems.push_back(below);
}

void PooledList::DiscardItemsOutsideWindow() {
  while (!visibleItems.empty() && IsOutsideWindow(topItemIndex)) {
    visibleItems.front()->DiscardObject();
    visibleItems.erase(visibleItems.begin());
    ++topItemIndex;
  }
  while (!visibleItems.empty() && IsOutsideWindow(topItemIndex + VisibleItemCount() - 1)) {
    visibleItems.back()->DiscardObject();
    visibleItems.pop_back();
  }
  if (visibleItems.empty()) topItemIndex = -1;
}

// Creates the first row in the window for which the provider has an object.
void PooledList::BindFirstItem() {
  for (int index = FindClosestItemIndexForYPosition(windowMin); index >= 0 && !IsOutsideWindow(index); ++index) {
    iPooledListItem* item = GetOrCreateItem(index);
    if (!item) continue;
    visibleItems.push_back(item);
    topItemIndex = index;
    return;
  }
}

}  // namespace lumaro
