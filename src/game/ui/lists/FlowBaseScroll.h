#pragma once
#include "engine/ui/LayoutGroup.h"
#include "game/ui/lists/IListFiller.h"
#include "game/ui/lists/SmoothScrollRect.h"

namespace lumaro {

class FlowScrollHelper;

enum class ScrollDirection { Vertical, Horizontal };
enum class ListAnchor { Beginning, Middle, End };  // which point of the window a row is brought to
enum class ItemAnchor { Beginning, Middle, End };  // which point of the row is brought there
enum class SnapType { None, SnapToStart, SnapToMiddle, SnapToEnd };

// A list of any length. Only the rows that can be seen exist; those not yet made take up estimated room, so that the
// end is where it should be. Its filler, on the same object, makes and fills the rows.
//
// Every place and size here is one number along the list, from its start in the direction in which it grows.
class FlowBaseScroll : public SmoothScrollRect {
 public:
  static constexpr float AT_BOUNDS_THRESHOLD = 5;

  // ---- Building
  void Initialize();
  void RebuildContent();  // from the first row
  void RebuildContent(const Ref<IListFiller>& filler);
  void RebuildContent(ScrollDirection direction);
  void RebuildContent(const Padding& padding, float spacing);
  void RebuildContent(ScrollDirection direction, const Padding& padding, float spacing);
  void RebuildContent(const Ref<IListFiller>& filler, ScrollDirection direction, const Padding& padding, float spacing);
  void RefreshContent(float offset = 0);  // the first row in view stays where it is, moved by the offset
  void RefreshContent(const Padding& padding, float spacing);
  void SetMarkForRefresh() { markForRefresh = true; }  // on the next frame
  void ReturnAllToPool();
  void DestroyAllPoolObjects() { ReturnAllToPool(); }

  // ---- Going somewhere
  void GoToListItem(int itemIndex, ListAnchor listAnchor, ItemAnchor itemAnchor);
  void GoToStart() { GoToListItem(0, ListAnchor::Beginning, ItemAnchor::Beginning); }
  void GoToEnd();
  // 0: on the next frame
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
  void ResetScroll();  // ends a scroll on its way

  // ---- Asking
  ScrollDirection ScrollDir() const { return scrollDir; }
  const Padding& Border() const { return padding; }
  float Spacing() const { return spacing; }
  bool Initialized() const { return initialized; }
  float ContentPosition() const;  // how far the window's start lies behind the list's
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
  IListItem* GetVisibleItemAtIndex(int which) const;  // in the order in which they were made; none out of range
  void AddLateUpdateCompleteCallback(const Callback<>& callback) { lateUpdateCompleteCallback.Add(callback); }
  void RemoveLateUpdateCompleteCallback(const Callback<>& callback) { lateUpdateCompleteCallback.Remove(callback); }

  void OnStarted() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;

 protected:
  virtual float CalculateScrollDeltaAfterContentRefresh(int lowestIndex, int indexDelta, bool includeSpacing) const = 0;
  virtual float CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const = 0;
  virtual bool GenerateListItem(int index, float position, bool topItem) = 0;  // false: nothing came
  virtual void PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) = 0;
  virtual void ReturnPooledObj(IListItem& item);
  virtual void SetUpListItemRectTransform(RectTransform& rect) = 0;
  virtual int CalculateScrollSnapTargetIndex(
      const std::vector<int>& sortedVisibleIndices, SnapType type, int indexOffset) const;

  struct ScrollInfo {
    // of the rows measured since the last fill, and of those at its end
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
  // +1 where the content's coordinate grows as later rows come into view.
  float ContentScrollDirectionMultiplier() const { return IsVertical() != flipFillDirection ? 1.0f : -1.0f; }
  float PaddingAtStart() const;
  float PaddingAtEnd() const;
  // where the list starts, as an anchor
  float EdgeAlongList() const { return IsVertical() != flipFillDirection ? 1.0f : 0.0f; }
  float SizeOf(IListItem& item) const;  // 0 while it is switched off
  float PositionOf(IListItem& item) const;
  void Place(IListItem& item, float position);
  IListItem* Held(int index) const;
  struct Ends {
    IListItem *lowest, *highest;
  };
  Ends HeldEnds() const;           // by index; none held: both missing
  IListItem* TakeItem(int index);  // the held one, else a new one
  void MeasureNow(IListItem& item);
  void PutInOrder(IListItem& item, bool first);
  void SetContentPosition(float position);
  void SetContentSize(float size);
  void ShiftContentBy(float amount);  // the view does not move
  bool UpdateListItems();             // makes what has come into view and gives back what has left it
  int Count() const { return contentFiller ? contentFiller->GetBaseItemCount() : 0; }

  ScrollDirection scrollDir = ScrollDirection::Vertical;
  bool flipFillDirection = false;
  Padding padding;
  float spacing = 0;
  Ref<IListFiller> contentFiller;
  int itemCount = 0;                        // at the last fill
  std::vector<Ref<IListItem>> visibleObjs;  // in the order in which they were made
  std::unordered_map<int, float> cachedSizes;
  ScrollInfo scrollInfo;
  bool markForRefresh = true, hasCreatedInitialItems = false;

 private:
  static constexpr float kUsualScroll = 10000;  // milliseconds; most of the way is done in one or two seconds
  void SetFiller(const Ref<IListFiller>& filler);
  void Fill(int index, float offset);
  void FillItems(int index, float offset);
  void EstimateTheRest();
  bool UpdateOnce();
  bool BeginAnewFarAway();
  void OnContentDirty();
  void Scrolled(Vec2 position);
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
  Ref<RectTransform> backgroundContent, foregroundContent;  // stay the content's first and last child
  std::optional<PointerEvent> lastDragEventData;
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
