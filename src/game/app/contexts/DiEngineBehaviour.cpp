#include "game/app/contexts/DiEngineBehaviour.h"

#include "core/callbacks/Unhandled.h"

namespace lumaro {

// An exception in one service does not stop the calls of the others.
template <class T>
static void CallAll(Listeners<T>& listeners, void (T::*update)(), const char* what) {
  listeners.Tell([&](T& listener) {
    try {
      (listener.*update)();
    } catch (...) {
      ReportUnhandled(std::current_exception(), what);
    }
  });
}

void DiEngineBehaviour::OnUpdate() { CallAll(updates, &IUpdatableBehaviour::Update, "service's Update"); }
void DiEngineBehaviour::OnLateUpdate() {
  CallAll(lateUpdates, &ILateUpdatableBehaviour::LateUpdate, "service's LateUpdate");
}

}  // namespace lumaro
