#pragma once
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

// Provides the touches for the whole session. It only listens to the device while it has listeners itself. Listeners
// must not be added or removed during a call.
class InputController final
    : public Object,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler,
      public iInputControllerImplementationListener,
      public iTouchInputProvider {
 public:
  static constexpr int MAX_NUMBER_OF_TOUCHES = 11;

  void AddInputListener(InputListener* listener);
  void RemoveInputListener(InputListener* listener);

  // StopInput lets other code use the device's touches until StartInput is called.
  void StartInput();
  void StopInput();
  bool IsImplementationStarted = false;

  TouchInput& GetTouchInput(int fingerId) override;
  void Update() override;
  void PassOnTouches() { inputImplementation->Tick(); }  // those since the last call
  // Dispatched in each frame after its touches. Keys now become touches, and each finds the notes as the one before it
  // has left them.
  Signal<> TouchesPassedOn;
  void OnInjected() override;
  void OnDiDestroyed() override;

  void OnTouchStart(TouchInput& touch) override { TellAll(&InputListener::OnTouchStart, touch); }
  void OnDragStart(TouchInput& touch) override { TellAll(&InputListener::OnDragStart, touch); }
  void OnDragUpdate(TouchInput& touch) override { TellAll(&InputListener::OnDragUpdate, touch); }
  void OnDragEnd(TouchInput& touch) override { TellAll(&InputListener::OnDragEnd, touch); }
  void OnTouchEnd(TouchInput& touch) override { TellAll(&InputListener::OnTouchEnd, touch); }

 private:
  void TellAll(void (InputListener::*what)(TouchInput&), TouchInput& touch);

  Inject<iInputControllerImplementation> inputImplementation;
  Inject<IDiUpdater> updater;
  std::vector<Ref<InputListener>> inputListeners;
  OrderedMap<int, Ref<TouchInput>> touches;
};

}  // namespace lumaro
