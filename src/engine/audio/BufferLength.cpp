#include "engine/audio/BufferLength.h"

namespace engine::audio {

bool BufferLength::Tell(double now, int late) {
  // The sound that is left covers one and a half times the delay, because the next one can be longer.
  const int needed = 3 * std::clamp(late, kShortest / 3, kLongest / 3);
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
