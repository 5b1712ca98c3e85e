#pragma once
#include "game/ui/widgets/ShapeMesh.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

// Adds a surface to a mesh. Used by graphics that consist of several surfaces.
void DrawPaper(ShapeMesh& shape, Paper kind, Rect rect, float radius = -1, float glow = 1,
               const Papers& papers = Theme::CurrentPapers());

}  // namespace lumaro
