#include "game/componentlibrary/widgets/FlowGridScroll.h"

namespace lumaro {

void FlowGridScroll::OnCreated() {
  FlowBaseScroll::OnCreated();
  const Vec2 window = (viewport ? *viewport : *As<RectTransform>(Placement())).Rect().Size();
  const float across = IsVertical() ? window.x : window.y;
  amountOfItemsPerColumn =
      calculateItemsPerColumn && itemSize > 0
          ? std::max(1, static_cast<int>(std::floor((across + columnSpacing) / (itemSize + columnSpacing))))
          : itemsPerColumn;
}

float FlowGridScroll::CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const {
  return (scrollInfo.CurrentAvgSize() + (includeSpacing ? spacing : 0)) *
         static_cast<float>(LineOf(endIndex) - LineOf(startIndex));
}

float FlowGridScroll::CalculateScrollDeltaAfterContentRefresh(
    int lowestIndex, int indexDelta, bool includeSpacing) const {
  return CalculateDistanceBetweenIndices(lowestIndex, lowestIndex + indexDelta, includeSpacing);
}

bool FlowGridScroll::GenerateListItem(int index, float position, bool topItem) {
  const int perLine = amountOfItemsPerColumn, first = LineOf(index) * perLine;
  if (!CanSpawnItems() || perLine <= 0 || first >= itemCount) return false;
  lineGrowth = lineShift = 0;
  for (int i = first; i < std::min(first + perLine, itemCount); ++i) {
    IListItem* item = TakeItem(i);
    if (!item) return false;
    item->Area()->Owner()->SetActive(true);
    SetUpListItemRectTransform(*item->Area());
    if (calculateItemsPerColumn && itemSize > 0) {
      const Vec2 size = item->Area()->SizeDelta();
      item->Area()->SetSizeDelta(IsVertical() ? Vec2{itemSize, size.y} : Vec2{size.x, itemSize});
    }
    contentFiller->FillBaseItem(i, item);
    MeasureNow(*item);
    PositionListItem(*item, position, topItem);
  }
  SetContentSize(ContentSize() + lineGrowth);
  if (topItem) ShiftContentBy(lineShift);
  return true;
}

void FlowGridScroll::SetUpListItemRectTransform(RectTransform& rect) {
  const float edge = EdgeAlongList();
  const Vec2 corner = IsVertical() ? Vec2{0, edge} : Vec2{edge, 1};  // each line starts at the left, or at the top
  rect.SetAnchorMin(corner);
  rect.SetAnchorMax(corner);
  rect.SetPivot(corner);
}

void FlowGridScroll::PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) {
  PutInOrder(item, addedItemAtBeginning);
  const int index = item.Index(), place = PlaceInLine(index);
  const float size = SizeOf(item);
  RectTransform& rect = *item.Area();
  const float across = size > 0 ? (IsVertical() ? rect.Rect().width : rect.Rect().height) : 0;
  const float sideways = static_cast<float>(place) * (across + columnSpacing);
  rect.SetAnchoredPosition(
      IsVertical() ? Vec2{sideways, rect.AnchoredPosition().y} : Vec2{rect.AnchoredPosition().x, -sideways});
  if (addedItemAtBeginning) Place(item, listPos - spacing - size);
  else Place(item, LineOf(index) == 0 ? listPos : listPos + spacing);

  auto known = cachedSizes.find(index);
  const bool isNew = known == cachedSizes.end();
  const float expected = !isNew ? known->second : scrollInfo.usedSavedSize ? scrollInfo.SavedAvgSize() : 0;
  scrollInfo.currentTotalSize += isNew ? size : size - known->second;
  if (isNew) ++scrollInfo.currentCount;
  cachedSizes[index] = size;
  if (place != 0) return;  // the first item of a line counts for the whole line
  // The spacing of later lines is already part of the content's size.
  const bool counts = isNew && !hasCreatedInitialItems;
  lineGrowth = size - expected + (counts && LineOf(index) != LineOf(itemCount - 1) ? spacing : 0);
  lineShift = size - expected + (counts && index != 0 ? spacing : 0);
}

}  // namespace lumaro
