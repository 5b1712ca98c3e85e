#pragma once
#include "engine/ui/GridLayoutGroup.h"

namespace lumaro {

// Sets the number of columns of the grid on its object, so that the cells fill the whole width.
class OVConsoleGridCellStretch final : public Component {
 public:
  using Needs = GridLayoutGroup;
  float minWidth = 0;  // smallest width of a cell; below 1: the width in the template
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
