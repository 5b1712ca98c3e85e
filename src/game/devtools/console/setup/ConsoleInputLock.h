#pragma once

namespace lumaro {

class GameLogging;
class InteractionLocker;
struct InteractionLockStateChanged;

// Keeps input enabled while the console is shown, even when the InteractionLocker locks it. When the console is hidden,
// the InteractionLocker's state applies again.
class ConsoleInputLock final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnVisiblityChanged();
  void OnLockChanged(const InteractionLockStateChanged&);

  Inject<EventBus> eventBus;
  Inject<GameLogging> gameLogging;
  Inject<InteractionLocker> interactionLocker;
  Inject<EventSystem> eventSystem;
};

}  // namespace lumaro
