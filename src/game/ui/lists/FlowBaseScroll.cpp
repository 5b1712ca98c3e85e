#include "game/ui/lists/FlowBaseScroll.h"

#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Layout.h"
#include "game/ui/lists/FlowScrollHelper.h"

namespace lumaro {

// ---- Positions along the list

float FlowBaseScroll::PaddingAtStart() const {
  if (IsVertical()) return flipFillDirection ? padding.bottom : padding.top;
  return flipFillDirection ? padding.right : padding.left;
}

float FlowBaseScroll::PaddingAtEnd() const {
  if (IsVertical()) return flipFillDirection ? padding.top : padding.bottom;
  return flipFillDirection ? padding.left : padding.right;
}

static float Along(Vec2 value, bool vertical) { return vertical ? value.y : value.x; }
static void SetAlong(RectTransform& rect, bool vertical, float coordinate) {
  const Vec2 place = rect.AnchoredPosition();
  rect.SetAnchoredPosition(vertical ? Vec2{place.x, coordinate} : Vec2{coordinate, place.y});
}

float FlowBaseScroll::ContentPosition() const {
  return content ? ContentScrollDirectionMultiplier() * Along(content->AnchoredPosition(), IsVertical()) : 0;
}
void FlowBaseScroll::SetContentPosition(float position) {
  SetAlong(*content, IsVertical(), ContentScrollDirectionMultiplier() * position);
}
float FlowBaseScroll::ContentSize() const { return content ? Along(content->Rect().Size(), IsVertical()) : 0; }
void FlowBaseScroll::SetContentSize(float size) {
  const Vec2 before = content->SizeDelta();
  content->SetSizeDelta(IsVertical() ? Vec2{before.x, size} : Vec2{size, before.y});
}
float FlowBaseScroll::ViewportSize() const {
  return Along((viewport ? *viewport : *As<RectTransform>(Placement())).Rect().Size(), IsVertical());
}

float FlowBaseScroll::SizeOf(IListItem& item) const {
  return item.Area()->Owner()->ActiveSelf() ? Along(item.Area()->Rect().Size(), IsVertical()) : 0;
}
float FlowBaseScroll::PositionOf(IListItem& item) const {
  return -ContentScrollDirectionMultiplier() * Along(item.Area()->AnchoredPosition(), IsVertical());
}
void FlowBaseScroll::Place(IListItem& item, float position) {
  SetAlong(*item.Area(), IsVertical(), -ContentScrollDirectionMultiplier() * position);
}

IListItem* FlowBaseScroll::Held(int index) const {
  for (auto& item : visibleObjs)
    if (item && item->Index() == index) return item.get();
  return nullptr;
}

FlowBaseScroll::Ends FlowBaseScroll::HeldEnds() const {
  Ends ends{};
  for (auto& item : visibleObjs) {
    if (!item) continue;
    if (!ends.lowest || item->Index() < ends.lowest->Index()) ends.lowest = item.get();
    if (!ends.highest || item->Index() > ends.highest->Index()) ends.highest = item.get();
  }
  return ends;
}

IListItem* FlowBaseScroll::GetVisibleItemAtIndex(int which) const {
  return which >= 0 && which < GetVisibleListItemCount() ? visibleObjs[which].get() : nullptr;
}

int FlowBaseScroll::CalculateLowestVisibleIndex() const {
  int lowest = 0;
  float best = std::numeric_limits<float>::infinity();
  for (auto& item : visibleObjs) {
    const float position = PositionOf(*item);
    if (position < best || (position == best && item->Index() < lowest)) {
      best = position;
      lowest = item->Index();
    }
  }
  return lowest;
}

int FlowBaseScroll::CalculateHighestVisibleIndex() const {
  int highest = 0;
  float best = -std::numeric_limits<float>::infinity();
  for (auto& item : visibleObjs) {
    const float end = PositionOf(*item) + SizeOf(*item);
    if (end > best || (end == best && item->Index() > highest)) {
      best = end;
      highest = item->Index();
    }
  }
  return highest;
}

// ---- Building

void FlowBaseScroll::Initialize() {
  if (initialized) return;
  if (!content) return Logger::Error(0, "ListScrollRect content is not set.");
  for (auto& [part, name] : {std::pair{backgroundContent, "Background"}, {foregroundContent, "Foreground"}})
    if (part && part->Parent() != content.get())
      return Logger::Error(0, Concat(name, " needs to be a child of the content!"));
  SetFiller(GetComponent<IListFiller>());
  if (!contentFiller) return Logger::Error(0, "ListScrollRect could not find a component that implements IListFiller.");
  initialized = true;
  squaredSnapVelocityThreshold = snapVelocityThreshold * snapVelocityThreshold;
  OnValueChanged.AddUnique(this, &FlowBaseScroll::Scrolled);
  if (auto* group = content->GetComponent<LayoutGroup>(); group && group->Enabled()) {
    Logger::Warn("The list controls the layout of its content, so the content's own layout group is switched off.");
    group->SetEnabled(false);
  }
  if (auto* fitter = content->GetComponent<ContentSizeFitter>(); fitter && fitter->Enabled()) {
    Logger::Warn("The list controls the size of its content, so the content's own fitter is switched off.");
    fitter->SetEnabled(false);
  }
  Layout::RebuildMarked();  // otherwise the list still has its template's size, and the first frame shows a single row
  RebuildContent();
  if (!content->GetComponent<FlowScrollHelper>()) content->Owner()->AddComponent<FlowScrollHelper>()->Setup(this);
}

void FlowBaseScroll::SetFiller(const Ref<IListFiller>& filler) {
  if (contentFiller) contentFiller->SigDirty().Remove(this, &FlowBaseScroll::OnContentDirty);
  contentFiller = filler;
  if (contentFiller) contentFiller->SigDirty().AddUnique(this, &FlowBaseScroll::OnContentDirty);
}

void FlowBaseScroll::RebuildContent() {
  if (!initialized) return Initialize();
  if (!contentFiller) return Logger::Error(0, "ListScrollRect does not have an IListFiller script attached to it.");
  ReturnAllToPool();
  horizontal = !IsVertical();
  vertical = IsVertical();
  const float edge = EdgeAlongList();
  auto atEdge = [&](Vec2 before) { return vertical ? Vec2{before.x, edge} : Vec2{edge, before.y}; };
  content->SetAnchorMin(atEdge(content->AnchorMin()));
  content->SetAnchorMax(atEdge(content->AnchorMax()));
  content->SetPivot(atEdge(content->Pivot()));
  Fill(0, 0);
  ResetScroll();
}

void FlowBaseScroll::RebuildContent(const Ref<IListFiller>& filler) {
  SetFiller(filler);
  RebuildContent();
}

void FlowBaseScroll::RebuildContent(ScrollDirection direction) { RebuildContent(direction, padding, spacing); }

void FlowBaseScroll::RebuildContent(const Padding& newPadding, float newSpacing) {
  RebuildContent(scrollDir, newPadding, newSpacing);
}

void FlowBaseScroll::RebuildContent(ScrollDirection direction, const Padding& newPadding, float newSpacing) {
  scrollDir = direction;
  padding = newPadding;
  spacing = newSpacing;
  if (auto* helper = content ? content->GetComponent<FlowScrollHelper>() : nullptr)
    helper->SetScrollDirection(direction);
  RebuildContent();
}

void FlowBaseScroll::RebuildContent(const Ref<IListFiller>& filler, ScrollDirection direction,
                                    const Padding& newPadding, float newSpacing) {
  SetFiller(filler);
  RebuildContent(direction, newPadding, newSpacing);
}

void FlowBaseScroll::RefreshContent(float offset) {
  if (!content) return;
  if (!initialized) return Initialize();
  IListItem* first = HeldEnds().lowest;
  const int index = first ? first->Index() : 0;
  const float seen = ContentPosition() - (first ? PositionOf(*first) : 0);
  Fill(index, seen + PaddingAtStart() + (index != 0 ? spacing : 0) + offset);
}

void FlowBaseScroll::RefreshContent(const Padding& newPadding, float newSpacing) {
  padding = newPadding;
  spacing = newSpacing;
  RefreshContent(0);
}

void FlowBaseScroll::ReturnPooledObj(IListItem& item) {
  std::erase_if(visibleObjs, [&](const Ref<IListItem>& each) { return !each || each == &item; });
  if (contentFiller) contentFiller->DespawnBaseItem(&item);
}

void FlowBaseScroll::ReturnAllToPool() {
  while (!visibleObjs.empty()) {
    if (visibleObjs.back()) ReturnPooledObj(*visibleObjs.back());
    else visibleObjs.pop_back();
  }
}

// ---- Filling

void FlowBaseScroll::Fill(int index, float offset) {
  if (!CanSpawnItems()) return;
  SuspendDrag();
  FillItems(index, offset);
  ResumeDrag();
}

void FlowBaseScroll::FillItems(int index, float offset) {
  ReturnAllToPool();
  cachedSizes.clear();
  SetContentSize(PaddingAtStart() + PaddingAtEnd());
  SetContentPosition(0);
  scrollInfo.currentTotalSize = scrollInfo.savedTotalSize = 0;
  scrollInfo.currentCount = scrollInfo.savedCount = 0;
  scrollInfo.usedSavedSize = false;
  itemCount = contentFiller->GetBaseItemCount();
  if (itemCount == 0) return;
  if (index >= itemCount) index = itemCount - 1;
  else SetContentPosition(offset);

  hasCreatedInitialItems = false;
  if (!GenerateListItem(index, PaddingAtStart(), /*topItem=*/false)) return;
  UpdateListItems();
  hasCreatedInitialItems = true;
  if (index != 0) SetContentSize(ContentSize() + spacing);
  if (!IsContentSmallerThanViewport()) {
    if (const float missing = ViewportSize() - (ContentSize() - ContentPosition()); missing > 0) {
      SetContentPosition(ContentPosition() - missing);
      UpdateListItems();
      if (ContentPosition() < 0) SetContentPosition(0);
    }
  }
  scrollInfo.savedTotalSize = scrollInfo.currentTotalSize;
  scrollInfo.savedCount = scrollInfo.currentCount;
  scrollInfo.usedSavedSize = true;
  const auto [lowest, highest] = HeldEnds();
  const bool restAbove = lowest && lowest->Index() > 0, restBelow = highest && highest->Index() < itemCount - 1;
  EstimateTheRest();
  // Between the existing rows and the estimated ones, the spacing was counted twice.
  SetContentSize(ContentSize() - spacing * static_cast<float>((index != 0) + restBelow));
  if (restAbove) ShiftContentBy(-spacing);
  if (SpaceAfterEnd() < 0 && !IsContentSmallerThanViewport()) {  // the last rows would stand too high
    SetContentPosition(ContentPosition() + SpaceAfterEnd());
    UpdateListItems();
  }
  // The list was scrolled, and now all its rows fit. Only the sizes of rows that were made are known, so it begins
  // anew.
  if (IsContentSmallerThanViewport() && (index != 0 || ContentPosition() > 0)) FillItems(0, /*offset=*/0);
}

void FlowBaseScroll::EstimateTheRest() {
  if (visibleObjs.empty()) return;
  const Ends ends = HeldEnds();
  int lowest = ends.lowest->Index();
  const int highest = ends.highest->Index();
  while (cachedSizes.contains(lowest - 1)) --lowest;
  const float before = lowest >= 1 ? CalculateDistanceBetweenIndices(0, lowest, /*includeSpacing=*/true) : 0;
  const float after =
      highest < itemCount - 1 ? CalculateDistanceBetweenIndices(highest, itemCount - 1, /*includeSpacing=*/true) : 0;
  if (before + after <= 0) return;
  SetContentSize(ContentSize() + before + after);
  if (before > 0) ShiftContentBy(before);
}

void FlowBaseScroll::ShiftContentBy(float amount) {
  SuspendDrag();
  SetContentPosition(ContentPosition() + amount);
  for (auto& item : visibleObjs) Place(*item, PositionOf(*item) + amount);
  ResumeDrag();
}

bool FlowBaseScroll::UpdateListItems() {
  bool made = BeginAnewFarAway();
  while (UpdateOnce()) made = true;
  return made;
}

// After a long jump, this starts the list anew at the window's position. It avoids creating every row on the way.
bool FlowBaseScroll::BeginAnewFarAway() {
  const auto [lowest, highest] = HeldEnds();
  if (!hasCreatedInitialItems || !lowest || itemCount < 2 || !CanSpawnItems()) return false;
  const float window = ViewportSize(), start = ContentPosition(), seen = start - PaddingAtStart();
  const bool far =
      start > PositionOf(*highest) + SizeOf(*highest) + 2 * window || start + 3 * window < PositionOf(*lowest);
  const float perItem =
      CalculateDistanceBetweenIndices(0, itemCount - 1, /*includeSpacing=*/true) / static_cast<float>(itemCount - 1);
  if (!far || perItem <= 0) return false;
  const int index = std::clamp(static_cast<int>(seen / perItem), 0, itemCount - 1);
  const float intoItem = seen - CalculateDistanceBetweenIndices(0, index, /*includeSpacing=*/true);
  Fill(index, intoItem + PaddingAtStart() + (index != 0 ? spacing : 0));
  return true;
}

// Releases the rows that have left the window. Then creates one row next to them if the window shows a gap.
bool FlowBaseScroll::UpdateOnce() {
  std::erase_if(visibleObjs, [](const Ref<IListItem>& item) { return !item; });  // destroyed by other code
  if (!CanSpawnItems() || visibleObjs.empty()) return false;
  const float start = ContentPosition(), end = start + ViewportSize();
  const Ends ends = HeldEnds();

  visibleIndices.clear();
  float top = std::numeric_limits<float>::infinity(), bottom = -top;
  int topIndex = 0, bottomIndex = 0;
  for (int i = GetVisibleListItemCount() - 1; i >= 0; --i) {
    IListItem& item = *visibleObjs[i];
    const int index = item.Index();
    const float itemStart = PositionOf(item), itemEnd = itemStart + SizeOf(item);
    if (itemStart < top || (itemStart == top && index < topIndex)) {
      top = itemStart;
      topIndex = index;
    }
    if (itemEnd > bottom || (itemEnd == bottom && index > bottomIndex)) {
      bottom = itemEnd;
      bottomIndex = index;
    }
    if (start >= itemEnd) {
      if (&item != ends.highest) ReturnPooledObj(item);
    } else if (end <= itemStart) {
      if (&item != ends.lowest) ReturnPooledObj(item);
    } else {
      visibleIndices.push_back(index);
    }
  }
  if (topIndex > 0 && start < top - spacing && !std::ranges::count(visibleIndices, topIndex - 1))
    return GenerateListItem(topIndex - 1, top, /*topItem=*/true);
  if (end > bottom + spacing && bottomIndex < itemCount - 1 && !std::ranges::count(visibleIndices, bottomIndex + 1))
    return GenerateListItem(bottomIndex + 1, bottom, /*topItem=*/false);
  return false;
}

IListItem* FlowBaseScroll::TakeItem(int index) {
  if (IListItem* held = Held(index)) return held;
  IListItem* item = contentFiller->SpawnBaseItem(index, content);
  if (item) visibleObjs.emplace_back(item);
  return item;
}

// Lays the row out at once, because its size is needed now. The resulting change must not mark the whole list for a
// refresh.
void FlowBaseScroll::MeasureNow(IListItem& item) {
  if (Layout::IsRebuilding()) return;
  const bool before = markForRefresh;
  Layout::RebuildNow(*item.Area());
  markForRefresh = before;
}

void FlowBaseScroll::PutInOrder(IListItem& item, bool first) {
  if (first) return item.Area()->SetSiblingIndex(backgroundContent ? 1 : 0);
  item.Area()->SetAsLastSibling();
  if (foregroundContent) foregroundContent->SetAsLastSibling();
}

// ---- Frames and changes

void FlowBaseScroll::OnStarted() {
  if (initializeOnStart) Initialize();
}

void FlowBaseScroll::OnUpdate() {
  if (std::exchange(markForRefresh, false)) RefreshContent(0);
  StepScroll();
}

void FlowBaseScroll::OnLateUpdate() {
  const Vec2 before = velocity;
  if (!IsAutoScrolling()) SmoothScrollRect::OnLateUpdate();
  if (CanScroll() && !lastDragEventData) {
    const float speed = velocity.x * velocity.x + velocity.y * velocity.y,
                speedBefore = before.x * before.x + before.y * before.y;
    if (speed <= squaredSnapVelocityThreshold && speed < speedBefore) SnapAfterScroll(before);
  }
  lateUpdateCompleteCallback.Dispatch();
}

// A hidden list is not told when its drag ends.
void FlowBaseScroll::OnDisabled() {
  lastDragEventData.reset();
  SmoothScrollRect::OnDisabled();
}

void FlowBaseScroll::OnDestroyed() {
  ReturnAllToPool();
  SetFiller(nullptr);
  SmoothScrollRect::OnDestroyed();
}

void FlowBaseScroll::OnContentDirty() {
  if (!ActiveAndEnabled()) return SetMarkForRefresh();
  const int lowest = CalculateLowestVisibleIndex();
  RefreshContent(CalculateScrollDeltaAfterContentRefresh(
      lowest, contentFiller->GetIndexDeltaAfterUpdate(lowest), /*includeSpacing=*/true));
}

void FlowBaseScroll::Scrolled(Vec2) {
  if (!CanSpawnItems() || IsAutoScrolling()) return;
  std::erase_if(visibleObjs, [](const Ref<IListItem>& item) { return !item; });
  if (!visibleObjs.empty() || itemCount == 0) {
    UpdateListItems();
    return;
  }
  Logger::Warn(
      "Something bad happened and now there are no visible items in the list. Since we have no idea what items need to be generate we are going to rebuild the list from the beginning.");
  RebuildContent();
}

// ---- Touches

void FlowBaseScroll::OnPotentialDrag(PointerEvent& event) {
  if (CanScroll()) SmoothScrollRect::OnPotentialDrag(event);
}

bool FlowBaseScroll::IsDraggedBy(int finger) const { return lastDragEventData && lastDragEventData->finger == finger; }

void FlowBaseScroll::OnBeginDrag(PointerEvent& event) {
  if (!CanScroll()) return;
  lastDragEventData = event;
  SmoothScrollRect::OnBeginDrag(event);
}

void FlowBaseScroll::OnDrag(PointerEvent& event) {
  if (!CanScroll()) return;
  if (!lastDragEventData) return OnBeginDrag(event);  // another finger scrolled, and has left before this one
  if (!IsDraggedBy(event.finger)) return;
  lastDragEventData = event;
  SmoothScrollRect::OnDrag(event);
}

void FlowBaseScroll::OnEndDrag(PointerEvent& event) {  // also called when the list has started to scroll by itself
  if (!IsDraggedBy(event.finger)) return;
  lastDragEventData.reset();
  if (CanScroll()) SmoothScrollRect::OnEndDrag(event);
  else ScrollView::OnEndDrag(event);
}

void FlowBaseScroll::OnWheel(PointerEvent& event) {
  if (CanScroll()) SmoothScrollRect::OnWheel(event);
}

// While code moves the content during a drag, the drag is ended and started again. Otherwise the content would jump.
void FlowBaseScroll::SuspendDrag() {
  if (endDragTempCount++ == 0 && lastDragEventData) ScrollView::OnEndDrag(*lastDragEventData);
}

void FlowBaseScroll::ResumeDrag() {
  if (--endDragTempCount == 0 && lastDragEventData) ScrollView::OnBeginDrag(*lastDragEventData);
}

}  // namespace lumaro
