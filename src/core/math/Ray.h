#pragma once
#include "core/math/Vec.h"

namespace core {

struct Ray {
  Vec3 origin, direction;
};

}  // namespace core
