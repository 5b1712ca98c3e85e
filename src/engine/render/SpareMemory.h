#pragma once

namespace engine {

// Gives back memory that the process holds without need: that of the driver's shader compiler, and what has become free
// between objects that stay. It takes some milliseconds, so it belongs behind a loading screen.
void GiveBackSpareMemory();

}  // namespace engine
