#pragma once
#include "engine/ui/GridLayoutGroup.h"

namespace lumaro {

// Gives the grid on its object as many columns as fit, within bounds, and stretches the cells to fill the width.
class OVConsoleGridCellStretch final : public Component {
 public:
  using Needs = GridLayoutGroup;
  float minWidth = 0;  // of a cell; below 1: the width that the grid's cells have at first
  int minColumns = 1, maxColumns = 3;

  void UpdateCellSize();
  void OnStarted() override { UpdateCellSize(); }
  void OnRectChanged() override { UpdateCellSize(); }

 private:
  float drawnWidth = 0;

 public:
  using Authored = Fields<Component, &OVConsoleGridCellStretch::minWidth, &OVConsoleGridCellStretch::minColumns,
                          &OVConsoleGridCellStretch::maxColumns>;
};

}  // namespace lumaro
