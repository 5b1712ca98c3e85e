#pragma once
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// A list with several items in each line. All items have the same size.
class FlowGridScroll final : public FlowBaseScroll {
 public:
  void OnCreated() override;

 protected:
  float CalculateScrollDeltaAfterContentRefresh(int lowestIndex, int indexDelta, bool includeSpacing) const override;
  float CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const override;
  bool GenerateListItem(int index, float position, bool topItem) override;  // also creates the other items of the line
  void PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) override;
  void SetUpListItemRectTransform(RectTransform& rect) override;

 private:
  int LineOf(int index) const { return amountOfItemsPerColumn > 0 ? index / amountOfItemsPerColumn : 0; }
  int PlaceInLine(int index) const { return amountOfItemsPerColumn > 0 ? index % amountOfItemsPerColumn : index; }
  bool calculateItemsPerColumn = false;  // as many as fit
  float itemSize = 0;                    // across the scroll direction
  int itemsPerColumn = 1;
  float columnSpacing = 0;
  int amountOfItemsPerColumn = 1;
  float lineGrowth = 0, lineShift = 0;  // values for the line that is being created; applied after its last item

 public:
  using Authored = Fields<FlowBaseScroll, &FlowGridScroll::calculateItemsPerColumn, &FlowGridScroll::itemSize,
                          &FlowGridScroll::itemsPerColumn, &FlowGridScroll::columnSpacing>;
};

}  // namespace lumaro
