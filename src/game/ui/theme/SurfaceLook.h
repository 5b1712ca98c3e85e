#pragma once
#include "game/ui/theme/ShapeMesh.h"
#include "game/ui/theme/Surface.h"

namespace lumaro {

// Adds a surface to a mesh. Used by graphics that consist of several surfaces.
void DrawPaper(ShapeMesh& shape, Paper kind, Rect rect, float radius = -1, float glow = 1,
               const Papers& papers = Theme::CurrentPapers());

}  // namespace lumaro
