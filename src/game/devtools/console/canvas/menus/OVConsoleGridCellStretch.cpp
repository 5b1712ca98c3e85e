/*
 * Fits as many grid columns as the width allows, within limits, and stretches the cells over the
 * rest. It runs at the start and on rect changes, and skips a width it has already handled.
 */
#include "game/devtools/console/canvas/menus/OVConsoleGridCellStretch.h"

namespace lumaro {

void OVConsoleGridCellStretch::UpdateCellSize() {
  const float width = GetComponent<RectTransform>()->Rect().width;
  if (std::exchange(drawnWidth, width) == width) return;
  GridLayoutGroup& grid = *GetComponent<GridLayoutGroup>();
  // Read once, before cellSize.x is overwritten below. Otherwise a stretched width would become
  // the new minimum.
  if (minWidth < 1) minWidth = std::max(grid.cellSize.x, 1.0f);

  const float available = width - grid.Border().left - grid.Border().right;
  const int fitting = TruncToInt(available / (grid.spacing.x + minWidth));
  const int fewest = std::max(minColumns, 1);
  const int columns = fitting < fewest ? fewest : std::min(fitting, std::max(maxColumns, 1));
  // With width 260, no border, spacing 10 and minimum 80, 260 / 90 gives 2 columns of (260 - 10) /
  // 2 = 125.
  const float cellWidth = (available - grid.spacing.x * static_cast<float>(columns - 1)) / static_cast<float>(columns);
  if (cellWidth <= 0) return;
  grid.columns = columns;
  grid.cellSize.x = cellWidth;
}

}  // namespace lumaro
