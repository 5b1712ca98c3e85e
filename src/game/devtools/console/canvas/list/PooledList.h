#pragma once
#include "game/devtools/console/canvas/list/ExtendedScrollRect.h"

namespace lumaro {

class iPooledListItem {
 public:
  virtual RectTransform& GetRectTransform() = 0;
  virtual void DiscardObject() = 0;  // the list no longer shows this row: its provider takes it back

 protected:
  ~iPooledListItem() = default;
};

class iPooledListProvider {
 public:
  virtual int GetNumListItems() = 0;
  virtual iPooledListItem* GetListItem(int index) = 0;  // an object that shows that row; none: it cannot be shown
  virtual float GetListItemHeight(int index) = 0;       // canvas units

 protected:
  ~iPooledListProvider() = default;
};

// A vertical list of many rows of different heights. Only the rows in a window around the view have objects; the others
// are one number each. Changes take effect once per frame. Positions count downwards from the top of the content.
// It makes its own scroll view and content where the template has none.
class PooledList final : public Component {
 public:
  using Needs = RectTransform;
  Signal<Vec2> listSizeChanged;
  Signal<> onAutoScrollCancelled;  // the user has begun to scroll

  void Initialise(iPooledListProvider& provider, bool scrollsAutomatically, int maxListSize);

  // The provider tells what it has changed.
  void ClearAndRebuild();
  void ItemAddedToEnd();
  void ItemRemoved(int itemIndex);  // the rows in sight stay where they are
  void RefreshItemPositions();      // asks for every height again
  void SetNeedToUpdateItemsInVisibleWindow() { needToUpdateItemsInVisibleWindow = true; }
  void SetNeedToUpdateAllItemsInVisibleWindow() { needToUpdateAllItemsInVisibleWindow = true; }

  void EnableAutoScrolling();  // keeps the last row at the bottom of the view
  void ScrollToTop();

  // The rows that have objects, from the top.
  int VisibleItemCount() const { return static_cast<int>(visibleItems.size()); }
  iPooledListItem* GetVisibleItem(int i) const;  // none outside of them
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
  int FindClosestItemIndexForYPosition(float y) const;  // -1 without rows
  bool OverlapsWindow(int index) const;
  bool IsOutsideWindow(int index) const;
  iPooledListItem* GetOrCreateItem(int index);
  void PlaceItem(iPooledListItem& item, int index) const;
  void RefreshVisibleListItems();
  void DiscardItemsOutsideWindow();
  void BindFirstItem();

  float overhang = 0.5f;  // how far the window reaches above the view, in view heights; it is two views high
  Ref<ExtendedScrollRect> scrollRect;
  Ref<RectTransform> scrollingContent;

  Weak<iPooledListProvider> listProvider;
  std::vector<float> listItemPositions;  // the top of each row
  float contentHeight = 0;
  float windowMin = 0, windowMax = 0;
  Vec2 lastSize{-1, -1};
  bool autoScroll = false;
  int topItemIndex = -1;  // the row of visibleItems[0]; -1 while there is none
  std::vector<Ref<iPooledListItem>> visibleItems;
  bool needToUpdateItemsInVisibleWindow = false;
  bool needToUpdateAllItemsInVisibleWindow = false;
  bool needToUpdateAutoScroll = false;

 public:
  using Authored = Fields<Component, &PooledList::overhang, &PooledList::scrollRect, &PooledList::scrollingContent>;
};

}  // namespace lumaro
