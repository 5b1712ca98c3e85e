#pragma once

namespace lumaro {

class GameLogging;
class InteractionLocker;
struct InteractionLockStateChanged;

// Keeps input on while the console is shown, also when a lock begins meanwhile. When the console hides, input is again
// as the InteractionLocker says.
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
