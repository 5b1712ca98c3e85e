#include "core/random/QVRandom.h"

#include "core/logging/LogEntry.h"
#include "core/time/Clock.h"

namespace core {

QVRandom::QVRandom(std::span<const int> state) {
  if (state.size() >= 2) {
    SetState(state);
  } else if (state.size() == 1) {
    SetSeed(state[0]);
  } else {
    seed = 1;
    seed2 = 9828;
    GetNext();
  }
}

void QVRandom::SetSeed(int newSeed) {
  seed = newSeed == 0 ? 1 : newSeed;
  seed2 = seed * 5431 + 4397;
  GetNext();
}

void QVRandom::SetState(std::span<const int> state) {
  if (state.size() < 2) return Logger::Error(SharedErrorCodes::RAND_ERROR, "Invalid seed count");
  seed = state[0];
  seed2 = state[1];
}

QVRandom& QVRandom::Shared() {
  static Static<std::optional<QVRandom>> shared;
  if (!*shared) shared->emplace(static_cast<int>(SystemClock::Read().Ticks()));
  return **shared;
}

}  // namespace core
