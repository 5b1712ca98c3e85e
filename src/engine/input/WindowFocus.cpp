#include "engine/input/WindowFocus.h"

namespace engine {

namespace {
struct Focus {
  bool isLost = false;
  bool isIgnored = false;
};
Static<Focus> focus;
}  // namespace

void WindowFocus::Tell(bool hasFocus) { focus->isLost = !hasFocus; }

bool WindowFocus::TakeLoss() {
  const bool wasLost = std::exchange(focus->isLost, false);
  return wasLost && !focus->isIgnored;
}

void WindowFocus::IgnoreLosses() { focus->isIgnored = true; }

}  // namespace engine
