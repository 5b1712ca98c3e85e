#pragma once
#include "art/Outline.h"
#include "game/ui/widgets/Icon.h"

namespace lumaro {

// Returns the outline of a sign in a square of 48 by 48. y points down. A shape inside another one is a hole if it is
// drawn in the opposite direction.
const Outline& OutlineOf(Sign sign);
inline constexpr float kSignSide = 48;

}  // namespace lumaro
