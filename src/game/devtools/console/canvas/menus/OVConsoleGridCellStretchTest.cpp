/*
 * Resizes one grid through several widths and checks the column count and cell size after each
 * step. The cell height must stay untouched throughout.
 */
#include "game/devtools/console/canvas/menus/OVConsoleGridCellStretch.h"

#include <gtest/gtest.h>

namespace lumaro {

TEST(OVConsoleGridCellStretch, CellsFillTheWidthInABoundedNumberOfColumns) {
  auto* stretch = SceneObject::Create("Grid")->AddComponent<OVConsoleGridCellStretch>();
  GridLayoutGroup& grid = *stretch->GetComponent<GridLayoutGroup>();
  grid.cellSize = {80, 40};
  grid.spacing = {10, 10};
  // The order matters, because the cases share one grid. The last case expects the 1 column and
  // width of 50 that the case before it left behind. For 920, 920 / 90 would allow 10 columns, but
  // the limit of 3 gives (920 - 20) / 3 = 300.
  const struct {
    float width;
    int columns;
    float cell;
    const char* why;
  } cases[] = {
      {300, 3, 280 / 3.0f, "three fit"},
      {260, 2, 125, "the first cell width stays the minimum"},
      {920, 3, 300, "never more than maxColumns"},
      {50, 1, 50, "never fewer than minColumns"},
      {0, 1, 50, "without room the grid stays as it is"}};
  for (auto& c : cases) {
    stretch->GetComponent<RectTransform>()->SetSizeDelta({c.width, 100});
    EXPECT_EQ(grid.columns, c.columns) << c.why;
    EXPECT_FLOAT_EQ(grid.cellSize.x, c.cell) << c.why;
    EXPECT_EQ(grid.cellSize.y, 40);
  }
}

}  // namespace lumaro
