#pragma once
#include "logic/requirements/Conditions.h"

namespace lumaro::logic {

// What the profile adds to the lists of the rules.
std::span<const Condition> PlayerConditions();  // time, device, tutorial, purchases

}  // namespace lumaro::logic
