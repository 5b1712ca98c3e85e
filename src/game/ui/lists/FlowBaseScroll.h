#pragma once
#include "engine/ui/LayoutGroup.h"
#include "game/ui/lists/IListFiller.h"
#include "game/ui/lists/SmoothScrollRect.h"

namespace lumaro {

class FlowScrollHelper;

enum class ScrollDirection { Vertical, Horizontal };
enum class ListAnchor { Beginning, Middle, End };  // the point of the window to which a row is scrolled
enum class ItemAnchor { Beginning, Middle, End };  // the point of the row that is aligned with the ListAnchor
enum class SnapType { None, SnapToStart, SnapToMiddle, SnapToEnd };

// A list of any length. Only the visible rows exist. The list estimates the size of all others, so that its total
// length is right. An IListFiller on the same object creates and fills the rows.
//
// All positions and sizes here are numbers along the scroll direction, measured from the start of the list.
class FlowBaseScroll : public SmoothScrollRect {
 public:
  static constexpr float AT_BOUNDS_THRESHOLD = 5;

  // ---- Building
  void Initialize();
  void RebuildContent();  // starts at the first row
  void RebuildContent(const Ref<IListFiller>& filler);
  void RebuildContent(ScrollDirection direction);
  void RebuildContent(const Padding& padding, float spacing);
  void RebuildContent(ScrollDirection direction, const Padding& padding, float spacing);
  void RebuildContent(const Ref<IListFiller>& filler, ScrollDirection direction, const Padding& padding, float spacing);
  void RefreshContent(float offset = 0);  // keeps the first visible row in place, moved by the offset
  void RefreshContent(const Padding& padding, float spacing);
  void SetMarkForRefresh() { markForRefresh = true; }  // refreshes on the next frame
  void ReturnAllToPool();
  void DestroyAllPoolObjects() { ReturnAllToPool(); }

  // ---- Scrolling to a row
  void GoToListItem(int itemIndex, ListAnchor listAnchor, ItemAnchor itemAnchor);
  void GoToStart() { GoToListItem(0, ListAnchor::Beginning, ItemAnchor::Beginning); }
  void GoToEnd();
  // 0 milliseconds: on the next frame
  void ScrollToListItem(int itemIndex, ListAnchor listAnchor, ItemAnchor itemAnchor, float offset, float milliseconds);
  void ScrollToStart() { ScrollToListItem(0, ListAnchor::Beginning, ItemAnchor::Beginning, 0, kUsualScroll); }
  void ScrollToEnd();
  void GoToStartElement() { GoTo(0, ListAnchor::Beginning); }
  void GoToMiddleElement() { GoTo(Count() / 2, ListAnchor::Middle); }
  void GoToLastElement() { GoTo(Count() - 1, ListAnchor::End); }
  void GoToNearLastElement() { GoTo(Count() - 4, ListAnchor::Middle); }
  void GoToStartOfRandomElement() { GoTo(AnyElement(), ListAnchor::Beginning); }
  void ScrollToStartElement() { ScrollTo(0, ListAnchor::Beginning); }
  void ScrollToMiddleElement() { ScrollTo(Count() / 2, ListAnchor::Middle); }
  void ScrollToNearLastElement() { ScrollTo(Count() - 4, ListAnchor::Middle); }
  void ScrollToLastElement() { ScrollTo(Count() - 1, ListAnchor::End); }
  void ScrollToStartOfRandomElement() { ScrollTo(AnyElement(), ListAnchor::Beginning); }
  void ResetScroll();  // stops a running scroll

  // ---- Reading the state
  ScrollDirection ScrollDir() const { return scrollDir; }
  const Padding& Border() const { return padding; }
  float Spacing() const { return spacing; }
  bool Initialized() const { return initialized; }
  float ContentPosition() const;  // the distance from the start of the list to the start of the window
  float ContentSize() const;
  float ViewportPosition() const { return -ContentPosition(); }
  float ViewportSize() const;
  bool IsAutoScrolling() const { return scrollInfo.scrollToIndex != -1; }
  bool AllowUserInput() const { return allowUserInput; }
  void SetAllowUserInput(bool allow) { allowUserInput = allow; }
  bool CanSpawnItems() const { return content && contentFiller && contentFiller->CanSpawnItem(); }
  bool CanScroll() const { return allowUserInput && !IsAutoScrolling(); }
  bool IsContentSmallerThanViewport() const { return ContentSize() < ViewportSize(); }
  bool IsAtStart() const { return ContentPosition() <= AT_BOUNDS_THRESHOLD; }
  bool IsAtEnd() const { return SpaceAfterEnd() <= AT_BOUNDS_THRESHOLD; }
  int CalculateLowestVisibleIndex() const;
  int CalculateHighestVisibleIndex() const;
  int GetVisibleListItemCount() const { return static_cast<int>(visibleObjs.size()); }
  IListItem* GetVisibleItemAtIndex(int which) const;  // in the order of creation; null when out of range
  void AddLateUpdateCompleteCallback(const Callback<>& callback) { lateUpdateCompleteCallback.Add(callback); }
  void RemoveLateUpdateCompleteCallback(const Callback<>& callback) { lateUpdateCompleteCallback.Remove(callback); }

  void OnStarted() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDisabled() override;
  void OnDestroyed() override;
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;

 protected:
  virtual float CalculateScrollDeltaAfterContentRefresh(int lowestIndex, int indexDelta, bool includeSpacing) const = 0;
  virtual float CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const = 0;
  virtual bool GenerateListItem(int index, float position, bool topItem) = 0;  // returns false when no row was created
  virtual void PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) = 0;
  virtual void ReturnPooledObj(IListItem& item);
  virtual void SetUpListItemRectTransform(RectTransform& rect) = 0;
  virtual int CalculateScrollSnapTargetIndex(
      const std::vector<int>& sortedVisibleIndices, SnapType type, int indexOffset) const;

  struct ScrollInfo {
    // the rows measured since the last fill; "saved": the values at the end of that fill
    float currentTotalSize = 0, savedTotalSize = 0;
    int currentCount = 0, savedCount = 0;
    bool usedSavedSize = false;
    float CurrentAvgSize() const { return currentCount < 1 ? 0 : currentTotalSize / static_cast<float>(currentCount); }
    float SavedAvgSize() const { return savedCount < 1 ? 0 : savedTotalSize / static_cast<float>(savedCount); }

    int scrollToIndex = -1;
    double scrollingStart = 0;  // milliseconds
    float scrollTo = 0, scrollDelta = 0, scrollOffset = 0;
    ListAnchor scrollAnchor = ListAnchor::Beginning;
    ItemAnchor itemAnchor = ItemAnchor::Beginning;
  };

  bool IsVertical() const { return scrollDir == ScrollDirection::Vertical; }
  // +1 if the content's coordinate grows while scrolling to later rows, else -1.
  float ContentScrollDirectionMultiplier() const { return IsVertical() != flipFillDirection ? 1.0f : -1.0f; }
  float PaddingAtStart() const;
  float PaddingAtEnd() const;
  // the anchor value of the list's start
  float EdgeAlongList() const { return IsVertical() != flipFillDirection ? 1.0f : 0.0f; }
  float SizeOf(IListItem& item) const;  // 0 for an inactive row
  float PositionOf(IListItem& item) const;
  void Place(IListItem& item, float position);
  IListItem* Held(int index) const;
  struct Ends {
    IListItem *lowest, *highest;
  };
  Ends HeldEnds() const;           // the existing rows with the lowest and highest index; null when there are none
  IListItem* TakeItem(int index);  // returns the existing row, or creates one
  void MeasureNow(IListItem& item);
  void PutInOrder(IListItem& item, bool first);
  void SetContentPosition(float position);
  void SetContentSize(float size);
  void ShiftContentBy(float amount);  // the visible part stays the same
  bool UpdateListItems();             // creates rows that became visible and releases the others
  int Count() const { return contentFiller ? contentFiller->GetBaseItemCount() : 0; }

  ScrollDirection scrollDir = ScrollDirection::Vertical;
  bool flipFillDirection = false;
  Padding padding;
  float spacing = 0;
  Ref<IListFiller> contentFiller;
  int itemCount = 0;                        // at the last fill
  std::vector<Ref<IListItem>> visibleObjs;  // in the order of creation
  std::unordered_map<int, float> cachedSizes;
  ScrollInfo scrollInfo;
  bool markForRefresh = true, hasCreatedInitialItems = false;

 private:
  static constexpr float kUsualScroll = 10000;  // milliseconds; most of the distance is covered in one or two seconds
  void SetFiller(const Ref<IListFiller>& filler);
  void Fill(int index, float offset);
  void FillItems(int index, float offset);
  void EstimateTheRest();
  bool UpdateOnce();
  bool BeginAnewFarAway();
  void OnContentDirty();
  void Scrolled(Vec2 position);
  bool IsDraggedBy(int finger) const;
  void SuspendDrag();
  void ResumeDrag();
  float SpaceAfterEnd() const { return ContentSize() - ContentPosition() - ViewportSize(); }

  struct Span {
    float position, size;
  };
  Span GetItemPosition(int index) const;
  float GetOffsetFromAnchoring(float itemSize, ListAnchor listAnchor, ItemAnchor itemAnchor) const;
  void AdjustScrollTargetPosition(int& index, ListAnchor& listAnchor, ItemAnchor& itemAnchor) const;
  int Checked(int index, const char* operation) const;
  bool IsReady();
  void StepScroll();
  void SnapAfterScroll(Vec2 previousVelocity);
  void GoTo(int index, ListAnchor anchor);
  void ScrollTo(int index, ListAnchor anchor);
  int AnyElement() const;

  bool initializeOnStart = true, initialized = false, allowUserInput = true;
  SnapType snapType = SnapType::None;
  float snapVelocityThreshold = 10, squaredSnapVelocityThreshold = 100;  // units per second
  float scrollEndThreshold = 0.5f;
  bool adjustScrollTargetsAtBoundaries = true, lineUpSnapWithPadding = false;
  Ref<RectTransform> backgroundContent, foregroundContent;  // always the content's first and last child
  std::optional<PointerEvent> lastDragEventData;            // of the finger that began to scroll last
  int endDragTempCount = 0;
  Signal<> lateUpdateCompleteCallback;
  std::vector<int> visibleIndices;

 public:
  using Authored =
      Fields<SmoothScrollRect, &FlowBaseScroll::initializeOnStart, &FlowBaseScroll::scrollDir,
             &FlowBaseScroll::flipFillDirection, &FlowBaseScroll::padding, &FlowBaseScroll::spacing,
             &FlowBaseScroll::snapType, &FlowBaseScroll::snapVelocityThreshold, &FlowBaseScroll::scrollEndThreshold,
             &FlowBaseScroll::adjustScrollTargetsAtBoundaries, &FlowBaseScroll::lineUpSnapWithPadding,
             &FlowBaseScroll::backgroundContent, &FlowBaseScroll::foregroundContent>;
};

}  // namespace lumaro
