#pragma once
#include "art/Outline.h"
#include "game/ui/theme/Icon.h"

namespace lumaro {

// The outline of a sign on a square of 48 by 48, y down. Holes are cut where edges overlap.
const Outline& OutlineOf(Sign sign);
inline constexpr float kSignSide = 48;

}  // namespace lumaro
