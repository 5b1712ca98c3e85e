#pragma once
#include "core/time/DateTime.h"

namespace core {

// SystemClock reads exactly `moment` until this is called again, or until SystemClock::SetNow or Reset. For runs that
// must repeat exactly: the rules derive their random seeds from the time.
void StopSystemClockAt(DateTime moment);

}  // namespace core
