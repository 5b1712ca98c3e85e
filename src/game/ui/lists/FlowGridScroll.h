#pragma once
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// Lines of several pictures or cards, all of one size.
class FlowGridScroll final : public FlowBaseScroll {
 public:
  void OnCreated() override;

 protected:
  float CalculateScrollDeltaAfterContentRefresh(int lowestIndex, int indexDelta, bool includeSpacing) const override;
  float CalculateDistanceBetweenIndices(int startIndex, int endIndex, bool includeSpacing) const override;
  bool GenerateListItem(int index, float position, bool topItem) override;  // and the others of its line
  void PositionListItem(IListItem& item, float listPos, bool addedItemAtBeginning) override;
  void SetUpListItemRectTransform(RectTransform& rect) override;

 private:
  int LineOf(int index) const { return amountOfItemsPerColumn > 0 ? index / amountOfItemsPerColumn : 0; }
  int PlaceInLine(int index) const { return amountOfItemsPerColumn > 0 ? index % amountOfItemsPerColumn : index; }
  bool calculateItemsPerColumn = false;  // as many as fit
  float itemSize = 0;                    // across the list
  int itemsPerColumn = 1;
  float columnSpacing = 0;
  int amountOfItemsPerColumn = 1;
  float lineGrowth = 0, lineShift = 0;  // of the line that is being made: applied once all of it is placed

 public:
  using Authored = Fields<FlowBaseScroll, &FlowGridScroll::calculateItemsPerColumn, &FlowGridScroll::itemSize,
                          &FlowGridScroll::itemsPerColumn, &FlowGridScroll::columnSpacing>;
};

}  // namespace lumaro
