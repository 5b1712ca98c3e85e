#include "game/ui/widgets/BasicHoldButton.h"

#include "core/time/FrameClock.h"

namespace lumaro {

static constexpr double kRepeat = 0.5;  // seconds

void BasicHoldButton::OnPointerDown(PointerEvent&) {
  since = FrameClock::Current().Time();
  hold = false;
}

void BasicHoldButton::OnUpdate() {
  if (!since || FrameClock::Current().Time() - *since <= kRepeat) return;
  since = FrameClock::Current().Time();
  hold = true;
  ButtonHold.Dispatch();
}

void BasicHoldButton::OnPointerUp(PointerEvent& event) {
  if (std::exchange(since, {}) && !hold && event.clickEligible) ButtonPress.Dispatch();
}

}  // namespace lumaro
