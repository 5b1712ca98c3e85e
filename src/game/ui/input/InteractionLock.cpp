#include "game/ui/input/InteractionLock.h"

#include "core/callbacks/Unhandled.h"
#include "game/ui/input/InteractionLocker.h"

namespace lumaro {

InteractionLock::InteractionLock(EventBus& eventBus, std::string lockId)
    : bus(&eventBus), id(std::move(lockId)), resetsAtBegin(InteractionLocker::Resets()) {
  eventBus.Fire(BeginInteractionLock{id});
}

InteractionLock& InteractionLock::operator=(InteractionLock&& other) noexcept {
  if (this == &other) return *this;
  End();
  bus = std::exchange(other.bus, nullptr);
  id = std::move(other.id);
  resetsAtBegin = other.resetsAtBegin;
  return *this;
}

void InteractionLock::End() noexcept {
  const Weak<EventBus> eventBus = std::exchange(bus, nullptr);
  if (!eventBus || resetsAtBegin != InteractionLocker::Resets()) return;
  try {
    eventBus->Fire(EndInteractionLock{id});
  } catch (...) {
    ReportUnhandled(std::current_exception(), "end of an input lock");
  }
}

LiftedInteractionLock::LiftedInteractionLock(InteractionLocker* interactionLocker)
    : locker(interactionLocker), resetsAtBegin(InteractionLocker::Resets()) {
  if (locker && locker->lockCounter == 0) locker = nullptr;  // otherwise this would weaken locks that begin later
  if (!locker) return;
  ++locker->lifts;
  if (!locker->Locked()) return;
  ++locker->lockCounter;  // so that it is no error if all other locks end while input is on
  locker->ForceUnlock();
}

void LiftedInteractionLock::End() noexcept {
  const Weak<InteractionLocker> lifted = std::exchange(locker, nullptr);
  if (!lifted || resetsAtBegin != InteractionLocker::Resets()) return;
  try {
    if (--lifted->lifts > 0 || !lifted->forceUnlocked) return;
    --lifted->lockCounter;
    lifted->ResumeLock();
  } catch (...) {
    ReportUnhandled(std::current_exception(), "end of a lifted input lock");
  }
}

}  // namespace lumaro
