#pragma once
#include "core/callbacks/EventBus.h"

namespace lumaro {

class InteractionLocker;

// These events start and end a lock of the player's input. InteractionLock fires both. The id shows developers which
// locks are active.
struct BeginInteractionLock {
  std::string OptionalId;
};
struct EndInteractionLock {
  std::string OptionalId;
};
struct InteractionLockStateChanged {
  bool LockEnabled = false;
};

// Locks the player's input until End() is called or the object is destroyed. So a task that is stopped or fails cannot
// leave input locked.
//   const InteractionLock lock(*eventBus, "ScrollToItem");
//   co_await list->ScrollTo(item);
// If InteractionLocker::Reset() has already removed the lock, ending it has no effect.
class [[nodiscard]] InteractionLock {
 public:
  InteractionLock() = default;  // does not lock anything
  InteractionLock(EventBus& eventBus, std::string lockId);
  InteractionLock(InteractionLock&& other) noexcept { *this = std::move(other); }
  InteractionLock& operator=(InteractionLock&& other) noexcept;  // first ends the lock that this object has
  ~InteractionLock() { End(); }

  void End() noexcept;

 private:
  Weak<EventBus> bus;  // null when the lock has ended
  std::string id;
  int resetsAtBegin = 0;
};

// Switches input on while it is locked, until End() is called or the object is destroyed. For example, a tutorial
// inside a locked animation waits for a tap. Several of these can exist; input is locked again when the last one has
// ended. It does nothing if input is not locked when it begins.
class [[nodiscard]] LiftedInteractionLock {
 public:
  explicit LiftedInteractionLock(InteractionLocker* interactionLocker);  // does nothing when the locker is null
  LiftedInteractionLock(const LiftedInteractionLock&) = delete;
  ~LiftedInteractionLock() { End(); }

  void End() noexcept;

 private:
  Weak<InteractionLocker> locker;  // null when this has ended
  int resetsAtBegin = 0;
};

}  // namespace lumaro
