#include "engine/audio/BufferLength.h"

namespace engine::audio {

bool BufferLength::Tell(double now, int left) {
  const int before = frames;
  // Normally half is left. With less than a quarter, the next delay could be heard. With nothing, there was a gap.
  if (left < frames / 4) {
    frames = std::min(left > 0 ? frames * 3 / 2 : frames * 3, kLongest);
    quietSince = now;
    if (std::exchange(justShrunk, false)) patience = std::min(patience * 2, kLongPatience);
  } else if (now - quietSince > patience && frames > kShortest) {
    frames = std::max(frames * 2 / 3, kShortest);
    quietSince = now;
    justShrunk = true;
  }
  return frames != before;
}

}  // namespace engine::audio
