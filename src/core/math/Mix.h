#pragma once
#include "core/math/Color.h"

namespace core {

// Returns a at share 0 and b at share 1. Other shares continue the line beyond a and b.
constexpr Color Mix(Color a, Color b, float share) {
  return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, a.a + (b.a - a.a) * share};
}

}  // namespace core
