#pragma once
#include "core/geometry/Color.h"

namespace core {

// The first colour at share 0, the second at 1; beyond them it goes on.
constexpr Color Mix(Color a, Color b, float share) {
  return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, a.a + (b.a - a.a) * share};
}

}  // namespace core
