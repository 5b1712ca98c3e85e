#include "engine/input/FingerKeys.h"

namespace engine {

namespace {
struct Queue {
  int readers = 0;  // a counter, because the next song may start before the last one is destroyed
  std::vector<FingerKeyEvent> events;
};
Static<Queue> queue;
}  // namespace

void FingerKeys::Start() { ++queue->readers; }

void FingerKeys::Stop() {
  --queue->readers;
  queue->events.clear();
}

void FingerKeys::Tell(const FingerKeyEvent& event) {
  if (queue->readers > 0) queue->events.push_back(event);
}

std::vector<FingerKeyEvent> FingerKeys::Take() { return std::exchange(queue->events, {}); }

}  // namespace engine
