#pragma once
#include "core/geometry/Rect.h"
#include "engine/EngineClasses.h"
#include "engine/render/Gradient.h"

namespace lumaro {

// Fills the mesh with a rectangle around its pivot, coloured from a point outwards. The last key is reached in the
// farthest corner. The centre is a fraction of the size; the uv of its corners is that of a sprite's picture.
void PopulateRadialMesh(MeshBuilder& mesh, Vec2 size, Vec2 centerFraction, int horizontalSegments,
                        const Gradient& gradient, const Rect& uv = {0, 0, 1, 1});

}  // namespace lumaro
