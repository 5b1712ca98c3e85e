#pragma once
#include "core/math/Rect.h"
#include "engine/EngineClasses.h"
#include "engine/render/Gradient.h"

namespace lumaro {

// Adds a rectangle around its pivot to the mesh. The colour changes from a centre outwards. The last key is at the
// farthest corner. The centre is a fraction of the size. The texture coordinates are those of the sprite.
void PopulateRadialMesh(MeshBuilder& mesh, Vec2 size, Vec2 centerFraction, int horizontalSegments,
                        const Gradient& gradient, const Rect& uv = {0, 0, 1, 1});

}  // namespace lumaro
