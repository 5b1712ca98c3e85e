#pragma once

namespace engine {

// Counts the work of the graphics chip since the program started. Compare two frames to see what one frame costs.
struct DrawStatistics {
  std::size_t draws = 0;
  std::size_t sentBytes = 0;  // of meshes and textures
  static inline DrawStatistics& Current() {
    static DrawStatistics statistics;
    return statistics;
  }
};

}  // namespace engine
