#pragma once

namespace engine {

// Returns unused memory to the system: that of the driver's shader compiler, and freed memory that the process still
// holds. This takes some milliseconds, so call it behind a loading screen.
void GiveBackSpareMemory();

}  // namespace engine
