#pragma once

namespace engine {

// What has gone to the graphics chip since the program began. Look at the difference between two frames.
struct DrawStatistics {
  std::size_t draws = 0;
  std::size_t sentBytes = 0;  // of meshes and textures
  static inline DrawStatistics& Current() {
    static DrawStatistics statistics;
    return statistics;
  }
};

}  // namespace engine
