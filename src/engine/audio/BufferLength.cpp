#include "engine/audio/BufferLength.h"

namespace engine::audio {

bool BufferLength::Tell(double now, int late) {
  // At most half of the sound that is left may be used up, because the next delay can be longer.
  const int needed = 4 * std::clamp(late, kShortest / 4, kLongest / 4);
  enough = std::max(enough, needed);
  const bool grows = needed > frames;
  if (!grows && now - from < patience) return false;

  if (grows && hasShrunk) patience = std::min(patience * 2, kLongPatience);  // it has shrunk too early
  const bool changes = enough != frames;
  hasShrunk = enough < frames;
  frames = enough;
  enough = kShortest;
  from = now;
  return changes;
}

}  // namespace engine::audio
