#include "core/math/Bounds.h"

namespace core {

Bounds Bounds::PlacedBy(const Matrix& placement) const {
  auto reach = [this](const float(&row)[4]) {
    return std::abs(row[0]) * extents.x + std::abs(row[1]) * extents.y + std::abs(row[2]) * extents.z;
  };
  return {placement.Point(center), {reach(placement.m[0]), reach(placement.m[1]), reach(placement.m[2])}};
}

}  // namespace core
