#pragma once
#include "logic/requirements/Conditions.h"

namespace lumaro::logic {

// What the live events add to the lists of the rules.
std::span<const Condition> EventConditions();

}  // namespace lumaro::logic
