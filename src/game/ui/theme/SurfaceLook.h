#pragma once
#include "game/ui/theme/ShapeMesh.h"
#include "game/ui/theme/Surface.h"

namespace lumaro {

// Adds one kind of paper or lamp to a mesh, for graphics that are made of several.
void DrawPaper(ShapeMesh& shape, Paper kind, Rect rect, float radius = -1, float glow = 1);

}  // namespace lumaro
