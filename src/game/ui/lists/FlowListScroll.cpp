/*
 * Places rows one behind the other and replaces estimated row sizes with measured ones as rows
 * come into being. A new row is taken, anchored, filled, measured and then placed, and placing it
 * ends in the size correction. A later resize signal enters that same correction, which moves the
 * rows behind the changed one. The sizes by index and the running total and count must change
 * together, because the averages and the content size build on them.
 */
#include "game/ui/lists/FlowListScroll.h"

namespace lumaro {

float FlowListScroll::CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const {
  // The result has a sign. With an average of 100 and a spacing of 20, rows 2 to 5 give 360, and 5
  // to 2 give -360.
  return (scrollInfo.CurrentAvgSize() + (includeSpacing ? spacing : 0)) * static_cast<float>(endIndex - startIndex);
}

float FlowListScroll::CalculateScrollDeltaAfterContentRefresh(int, int indexDelta, bool includeSpacing) const {
  return CalculateDistanceBetweenIndices(0, indexDelta, includeSpacing);
}

bool FlowListScroll::GenerateListItem(int index, float position, bool topItem) {
  if (!CanSpawnItems()) return false;
  IListItem* item = TakeItem(index);
  if (!item) return false;
  item->SigResized().AddUnique(this, &FlowListScroll::OnItemResized);
  item->Area()->Owner()->SetActive(true);
  SetUpListItemRectTransform(*item->Area());
  contentFiller->FillBaseItem(index, item);
  // Filling can change the row's size, and placing it subtracts and records that size, so the
  // measurement must come between the two.
  MeasureNow(*item);
  PositionListItem(*item, position, topItem);
  return true;
}

void FlowListScroll::SetUpListItemRectTransform(RectTransform& rect) {
  const float edge = EdgeAlongList();
  if (!stretchToFillSideways) {
    auto atEdge = [&](Vec2 before) { return IsVertical() ? Vec2{before.x, edge} : Vec2{edge, before.y}; };
    rect.SetAnchorMin(atEdge(rect.AnchorMin()));
    rect.SetAnchorMax(atEdge(rect.AnchorMax()));
    rect.SetPivot(atEdge(rect.Pivot()));
    return;
  }
  rect.SetAnchorMin(IsVertical() ? Vec2{0, edge} : Vec2{edge, 0});
  rect.SetAnchorMax(IsVertical() ? Vec2{1, edge} : Vec2{edge, 1});
  rect.SetPivot(IsVertical() ? Vec2{0.5f, edge} : Vec2{edge, 0.5f});
  const Vec2 place = rect.AnchoredPosition(), size = rect.SizeDelta();
  rect.SetAnchoredPosition(IsVertical() ? Vec2{0, place.y} : Vec2{place.x, 0});
  rect.SetSizeDelta(IsVertical() ? Vec2{0, size.y} : Vec2{size.x, 0});
}

void FlowListScroll::PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) {
  PutInOrder(item, addedItemAtBeginning);
  // Here listPos is the start of the row that follows. With 360, a spacing of 20 and a size of
  // 100, the new row starts at 240.
  if (addedItemAtBeginning) Place(item, listPos - spacing - SizeOf(item));
  else Place(item, item.Index() == 0 ? listPos : listPos + spacing);
  HandleSizeChange(item, /*adjustOthers=*/true, addedItemAtBeginning);
}

void FlowListScroll::MoveLaterItems(int after, float by) {
  for (auto& other : visibleObjs)
    if (other && other->Index() > after) Place(*other, PositionOf(*other) + by);
}

// Adjusts the size of the content when a row is larger or smaller than estimated. A row that is as wide as the content
// gets the new size at once, so its own size must be known before.
void FlowListScroll::HandleSizeChange(IListItem& item, bool adjustOthers, bool atBeginning) {
  const float size = SizeOf(item);
  const int index = item.Index();
  const auto known = cachedSizes.find(index);
  const bool isKnown = known != cachedSizes.end();
  if (isKnown && known->second == size) return;
  // A row without a recorded size may already be in the content as an estimate, so only the
  // difference counts. With a saved average of 100 and a measured 160, the content grows by 60,
  // while the running total takes the full 160.
  const float grown = size - (isKnown ? known->second : scrollInfo.usedSavedSize ? scrollInfo.SavedAvgSize() : 0);
  const bool bringsGap = !isKnown && !hasCreatedInitialItems;
  scrollInfo.currentTotalSize += isKnown ? grown : size;
  if (!isKnown) ++scrollInfo.currentCount;
  cachedSizes[index] = size;
  // Gaps lie between rows, so the last row adds none.
  SetContentSize(ContentSize() + grown + (bringsGap && index != itemCount - 1 ? spacing : 0));
  if (atBeginning) ShiftContentBy(grown + (bringsGap && index != 0 ? spacing : 0));
  else if (adjustOthers) MoveLaterItems(index, grown);
}

void FlowListScroll::ReturnPooledObj(IListItem& item) {
  // A pooled row that still signalled would change the sizes under its old index.
  item.SigResized().Remove(this, &FlowListScroll::OnItemResized);
  FlowBaseScroll::ReturnPooledObj(item);
}

}  // namespace lumaro
