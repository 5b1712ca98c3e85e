#pragma once
#include "art/Outline.h"
#include "game/ui/widgets/Icon.h"

namespace lumaro {

// Returns the outline of a sign in a square of 48 by 48. y points down. Overlapping shapes form holes.
const Outline& OutlineOf(Sign sign);
inline constexpr float kSignSide = 48;

}  // namespace lumaro
