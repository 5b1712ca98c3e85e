#pragma once
#include "core/time/DateTime.h"

namespace core {

// Stops SystemClock at `moment`, until the next call or until SystemClock::SetNow or Reset. Use it for runs that must
// repeat exactly, because the rules derive random seeds from the time.
void StopSystemClockAt(DateTime moment);

// Lets the machine seem to have slept for `duration`, for tests.
void SimulateSleep(TimeSpan duration);

}  // namespace core
