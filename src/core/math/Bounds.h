#pragma once
#include "core/math/Matrix.h"

namespace core {

// A box, parallel to the axes, that encloses an object.
struct Bounds {
  Vec3 center, extents;                            // extents: half of the size
  Bounds PlacedBy(const Matrix& placement) const;  // a box around this one after it was moved and turned
};

}  // namespace core
