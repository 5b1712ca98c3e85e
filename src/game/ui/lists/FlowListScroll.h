#pragma once
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// A list with one row after the other. Each row can have its own size, which can change.
class FlowListScroll final : public FlowBaseScroll {
 public:
  bool MakesRowsAsWideAsItself() const { return stretchToFillSideways && ScrollDir() == ScrollDirection::Vertical; }

 protected:
  float CalculateScrollDeltaAfterContentRefresh(int lowestIndex, int indexDelta, bool includeSpacing) const override;
  float CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const override;
  bool GenerateListItem(int index, float position, bool topItem) override;
  void PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) override;
  void ReturnPooledObj(IListItem& item) override;
  void SetUpListItemRectTransform(RectTransform& rect) override;

 private:
  void HandleSizeChange(IListItem& item, bool adjustOthers, bool atBeginning);
  void OnItemResized(IListItem* item) { HandleSizeChange(*item, /*adjustOthers=*/true, /*atBeginning=*/false); }
  void MoveLaterItems(int after, float by);
  bool stretchToFillSideways = false;  // makes the rows as wide as the list

 public:
  using Authored = Fields<FlowBaseScroll, &FlowListScroll::stretchToFillSideways>;
};

}  // namespace lumaro
