#pragma once
#include "game/devtools/console/canvas/list/ExtendedScrollRect.h"

namespace lumaro {

class iPooledListItem {
 public:
  virtual RectTransform& GetRectTransform() = 0;
  // Called when the list no longer shows this row; the provider can use the object again.
  virtual void DiscardObject() = 0;

 protected:
  ~iPooledListItem() = default;
};

class iPooledListProvider {
 public:
  virtual int GetNumListItems() = 0;
  // Returns an object for this row, or null when the row cannot be shown.
  virtual iPooledListItem* GetListItem(int index) = 0;
  virtual float GetListItemHeight(int index) = 0;  // canvas units

 protected:
  ~iPooledListProvider() = default;
};

// A vertical list of many rows with different heights. Only the rows near the visible area have objects. For the others
// the list only stores their positions. Changes take effect once per frame. Positions are measured from the top of the
// content downwards.
// If the template has no scroll view and content, the list creates them.
class PooledList final : public Component {
 public:
  using Needs = RectTransform;
  Signal<Vec2> listSizeChanged;
  Signal<> onAutoScrollCancelled;  // the user has started to scroll

  void Initialise(iPooledListProvider& provider, bool scrollsAutomatically, int maxListSize);

  // The provider calls these functions after it has changed its rows.
  void ClearAndRebuild();
  void ItemAddedToEnd();
  void ItemRemoved(int itemIndex);  // the visible rows do not move
  void RefreshItemPositions();      // reads all heights again
  void SetNeedToUpdateItemsInVisibleWindow() { needToUpdateItemsInVisibleWindow = true; }
  void SetNeedToUpdateAllItemsInVisibleWindow() { needToUpdateAllItemsInVisibleWindow = true; }

  void EnableAutoScrolling();  // keeps the last row at the bottom of the visible area
  void ScrollToTop();

  // The rows that have objects, from top to bottom.
  int VisibleItemCount() const { return static_cast<int>(visibleItems.size()); }
  iPooledListItem* GetVisibleItem(int i) const;  // null for other indexes
  iPooledListItem* GetLastVisibleItem() const { return GetVisibleItem(VisibleItemCount() - 1); }
  void ReturnAllListItemsToPool();

  void OnUpdate() override;

 private:
  void EnsureComponentsCreated();
  void ScrollRectChanged(Vec2) { SetNeedToUpdateItemsInVisibleWindow(); }
  void ScrollRectIsDragging(bool isDragging);
  void UpdateSize();
  void UpdateAutoScroll();
  void UpdateWindowBounds();
  void SetScrollOffset(float y);
  void SetScrollingContentHeight(float height);
  Vec2 ViewSize() const;

  int ItemCount() const { return static_cast<int>(listItemPositions.size()); }
  float FindItemEndPosition(int index) const;
  int FindClosestItemIndexForYPosition(float y) const;  // -1 when there are no rows
  bool OverlapsWindow(int index) const;
  bool IsOutsideWindow(int index) const;
  iPooledListItem* GetOrCreateItem(int index);
  void PlaceItem(iPooledListItem& item, int index) const;
  void RefreshVisibleListItems();
  void DiscardItemsOutsideWindow();
  void BindFirstItem();

  float overhang = 0.5f;  // the window is two views high and starts this many views above the visible area
  Ref<ExtendedScrollRect> scrollRect;
  Ref<RectTransform> scrollingContent;

  Weak<iPooledListProvider> listProvider;
  std::vector<float> listItemPositions;  // the upper edge of each row
  float contentHeight = 0;
  float windowMin = 0, windowMax = 0;
  Vec2 lastSize{-1, -1};
  bool autoScroll = false;
  int topItemIndex = -1;  // index of the row in visibleItems[0]; -1 while visibleItems is empty
  std::vector<Ref<iPooledListItem>> visibleItems;
  bool needToUpdateItemsInVisibleWindow = false;
  bool needToUpdateAllItemsInVisibleWindow = false;
  bool needToUpdateAutoScroll = false;

 public:
  using Authored = Fields<Component, &PooledList::overhang, &PooledList::scrollRect, &PooledList::scrollingContent>;
};

}  // namespace lumaro
