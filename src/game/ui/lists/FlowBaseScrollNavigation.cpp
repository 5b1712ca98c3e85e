#include "engine/app/Random.h"
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// Implements jumps, animated scrolling and snapping to a row.

static double Milliseconds() { return FrameClock::Current().RealtimeSinceStartup() * 1000; }

FlowBaseScroll::Span FlowBaseScroll::GetItemPosition(int index) const {
  if (IListItem* held = Held(index)) return {PositionOf(*held), SizeOf(*held)};
  const float size = scrollInfo.CurrentAvgSize();
  const auto [lowest, highest] = HeldEnds();
  if (!lowest) return {0, size};
  if (index < lowest->Index())
    return {
        PositionOf(*lowest) - CalculateDistanceBetweenIndices(index, lowest->Index(), /*includeSpacing=*/true), size};
  if (index > highest->Index())
    return {
        PositionOf(*highest) + CalculateDistanceBetweenIndices(highest->Index(), index, /*includeSpacing=*/true), size};
  return {0, size};
}

float FlowBaseScroll::GetOffsetFromAnchoring(float itemSize, ListAnchor listAnchor, ItemAnchor itemAnchor) const {
  return itemSize * static_cast<float>(itemAnchor) / 2 - ViewportSize() * static_cast<float>(listAnchor) / 2;
}

// If a row is so close to an end of the list that the window cannot reach it, this selects that end instead.
void FlowBaseScroll::AdjustScrollTargetPosition(int& index, ListAnchor& listAnchor, ItemAnchor& itemAnchor) const {
  const int count = contentFiller->GetBaseItemCount();
  const auto [position, size] = GetItemPosition(index);
  const float middle = position + size / 2, window = ViewportSize();
  auto aim = [&](int at, ListAnchor list, ItemAnchor item) {
    index = at;
    listAnchor = list;
    itemAnchor = item;
  };
  switch (listAnchor) {
    case ListAnchor::Beginning:
      if (position > ContentSize() - window) aim(count, ListAnchor::End, ItemAnchor::End);
      break;
    case ListAnchor::Middle:
      if (middle < window / 2) aim(0, ListAnchor::Beginning, ItemAnchor::Beginning);
      else if (middle > ContentSize() - window / 2) aim(count, ListAnchor::End, ItemAnchor::End);
      break;
    case ListAnchor::End:
      if (window > position + size) aim(0, ListAnchor::Beginning, ItemAnchor::Beginning);
      break;
  }
  index = std::clamp(index, 0, count);
}

int FlowBaseScroll::Checked(int index, const char* operation) const {
  const int code = FlowListErrors::GetErrorCode(FlowListErrors::ErrorCodes::FlowListScrollItemOutOfRange);
  if (index < 0)
    Logger::Error(
        code, Concat("[ListScrollRect] ", operation, ": itemIndex (", index, ") must be greater than of equal to 0."));
  else if (itemCount > 0 && index >= itemCount)
    Logger::Error(code, Concat("[ListScrollRect] ", operation, ": itemIndex (", index,
                               ") must be less than the item count (", itemCount, ")."));
  return std::max(index, 0);
}

bool FlowBaseScroll::IsReady() {
  if (!initialized) Initialize();
  if (!contentFiller) Logger::Error(0, "ListScrollRect does not have an IListFiller script attached to it.");
  return initialized && contentFiller;
}

void FlowBaseScroll::GoToListItem(int index, ListAnchor listAnchor, ItemAnchor itemAnchor) {
  if (!IsReady()) return;
  ResetScroll();
  StopMovement();
  index = Checked(index, "GoToListItem");
  if (IsContentSmallerThanViewport()) return;
  if (adjustScrollTargetsAtBoundaries) AdjustScrollTargetPosition(index, listAnchor, itemAnchor);
  const bool isLast = index >= itemCount - 1;
  float offset = PaddingAtStart() + (index != 0 ? spacing : 0);
  if (lineUpSnapWithPadding)
    offset =
        (index == 0 ? 0 : spacing + PaddingAtStart()) + (isLast && itemAnchor == ItemAnchor::End ? PaddingAtEnd() : 0);
  if (index != 0 && !(isLast && itemAnchor != ItemAnchor::End))
    offset += GetOffsetFromAnchoring(scrollInfo.CurrentAvgSize(), listAnchor, itemAnchor);
  Fill(index, offset);
}

void FlowBaseScroll::GoToEnd() { GoToListItem(std::max(Count() - 1, 0), ListAnchor::End, ItemAnchor::End); }
void FlowBaseScroll::ScrollToEnd() {
  ScrollToListItem(std::max(Count() - 1, 0), ListAnchor::End, ItemAnchor::End, 0, kUsualScroll);
}

void FlowBaseScroll::GoTo(int index, ListAnchor anchor) {
  if (Count() > 0) GoToListItem(index, anchor, static_cast<ItemAnchor>(anchor));
}
void FlowBaseScroll::ScrollTo(int index, ListAnchor anchor) {
  if (Count() > 0) ScrollToListItem(index, anchor, static_cast<ItemAnchor>(anchor), 0, kUsualScroll);
}
int FlowBaseScroll::AnyElement() const { return Count() > 1 ? Random::Range(0, Count() - 1) : 0; }

void FlowBaseScroll::ResetScroll() {
  scrollInfo.scrollToIndex = -1;
  scrollInfo.scrollingStart = 0;
  scrollInfo.scrollTo = scrollInfo.scrollDelta = scrollInfo.scrollOffset = 0;
}

void FlowBaseScroll::ScrollToListItem(
    int index, ListAnchor listAnchor, ItemAnchor itemAnchor, float offset, float milliseconds) {
  if (!IsReady() || IsContentSmallerThanViewport()) return;
  index = Checked(index, "ScrollToListItem");
  if (adjustScrollTargetsAtBoundaries) AdjustScrollTargetPosition(index, listAnchor, itemAnchor);
  ResetScroll();
  StopMovement();  // otherwise the list would continue with its old velocity
  scrollInfo.scrollDelta = milliseconds;
  scrollInfo.scrollOffset = offset;
  scrollInfo.scrollAnchor = listAnchor;
  scrollInfo.itemAnchor = itemAnchor;
  scrollInfo.scrollToIndex = index;
  scrollInfo.scrollingStart = Milliseconds();
}

// Each frame covers a part of the remaining distance. This part grows with time.
void FlowBaseScroll::StepScroll() {
  if (!IsAutoScrolling()) return;
  if (IsContentSmallerThanViewport()) return ResetScroll();
  const auto [position, size] = GetItemPosition(scrollInfo.scrollToIndex);
  scrollInfo.scrollTo =
      position + scrollInfo.scrollOffset + GetOffsetFromAnchoring(size, scrollInfo.scrollAnchor, scrollInfo.itemAnchor);
  // an index after the last row means the end
  if (scrollInfo.scrollToIndex >= itemCount) scrollInfo.scrollTo = ContentSize() - ViewportSize();
  float share = 1;
  const bool continues = std::abs(scrollInfo.scrollTo - ContentPosition()) > scrollEndThreshold;
  if (continues && scrollInfo.scrollDelta > 0)
    share = std::clamp(
        static_cast<float>((Milliseconds() - scrollInfo.scrollingStart) / scrollInfo.scrollDelta), 0.0f, 1.0f);
  const float before = ContentPosition();
  SetContentPosition(before + (scrollInfo.scrollTo - before) * share);
  UpdateListItems();
  bool atBound = true;
  if (SpaceAfterEnd() < 0) SetContentPosition(ContentPosition() + SpaceAfterEnd());
  else if (ContentPosition() < 0) SetContentPosition(0);
  else atBound = false;
  if (atBound) UpdateListItems();
  // true if the target is beyond the end
  const bool stuck = atBound && std::abs(ContentPosition() - before) < scrollEndThreshold;
  if (!continues || stuck) ResetScroll();
}

void FlowBaseScroll::SnapAfterScroll(Vec2 previousVelocity) {
  if (snapType == SnapType::None || visibleObjs.empty() || IsContentSmallerThanViewport()) return;
  StopMovement();
  const float speed = IsVertical() ? previousVelocity.y : previousVelocity.x;
  const int indexOffset = speed * ContentScrollDirectionMultiplier() > 0 ? 1 : 0;
  std::vector<int> indices;
  for (auto& item : visibleObjs) indices.push_back(item->Index());
  std::ranges::sort(indices);
  const int target = CalculateScrollSnapTargetIndex(indices, snapType, indexOffset),
            anchor = static_cast<int>(snapType) - 1;
  ScrollToListItem(target, static_cast<ListAnchor>(anchor), static_cast<ItemAnchor>(anchor), 0, -1);
}

int FlowBaseScroll::CalculateScrollSnapTargetIndex(
    const std::vector<int>& sorted, SnapType type, int indexOffset) const {
  const int count = static_cast<int>(sorted.size());
  switch (type) {
    case SnapType::SnapToStart: return sorted[std::clamp(indexOffset, 0, count - 1)];
    case SnapType::SnapToMiddle: return sorted[std::clamp(count / 2 + indexOffset, 0, count - 1)];
    case SnapType::SnapToEnd: return sorted.back();
    case SnapType::None: break;
  }
  return -1;
}

}  // namespace lumaro
