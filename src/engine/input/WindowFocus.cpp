#include "engine/input/WindowFocus.h"

#include "core/time/FrameClock.h"

namespace engine {

namespace {
struct Focus {
  bool isLost = false;
  bool isIgnored = false;
  std::optional<double> keysTakenAt;  // seconds
};
Static<Focus> focus;
}  // namespace

void WindowFocus::Tell(bool hasFocus) {
  focus->isLost = !hasFocus;
  focus->keysTakenAt.reset();
}

void WindowFocus::TellKeysTaken(bool taken) {
  focus->keysTakenAt = taken ? std::optional(FrameClock::Current().RealtimeSinceStartup()) : std::nullopt;
}

bool WindowFocus::TakeLoss() {
  constexpr double kLongestVolumeKey = 2;  // seconds
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (focus->keysTakenAt && now > *focus->keysTakenAt + kLongestVolumeKey) Tell(/*hasFocus=*/false);
  const bool wasLost = std::exchange(focus->isLost, false);
  return wasLost && !focus->isIgnored;
}

void WindowFocus::IgnoreLosses() { focus->isIgnored = true; }

}  // namespace engine
