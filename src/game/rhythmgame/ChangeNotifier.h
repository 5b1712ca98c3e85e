#pragma once
#include "core/callbacks/Listeners.h"

namespace lumaro {

// Passes the events of a signal on to listeners of type T. It stores the last event, so that a new listener can also
// get it.
template <class T, class U>
class ChangeNotifier : public Object {
 public:
  void AddChangeListener(T* listener, bool notifyImmediately) {
    if (!listener) return;
    listeners.Add(listener);
    if (notifyImmediately) NotifyImmediately(listener);
  }
  void RemoveChangeListener(T* listener) { listeners.Remove(listener); }
  void NotifyImmediately(T* listener) { NotifyListener(*listener, /*immediateNotification=*/true); }

  void OnInjected() override { changedEvent->Add(this, &ChangeNotifier::OnChangedEvent); }

 protected:
  virtual void OnChangedEvent(const U& event) = 0;  // stores the data and calls NotifyAllListeners
  virtual void NotifyListener(T& listener, bool immediateNotification) = 0;
  void NotifyAllListeners() {
    listeners.Tell([this](T& listener) { NotifyListener(listener, /*immediateNotification=*/false); });
  }

 private:
  Inject<Signal<U>> changedEvent;
  Listeners<T> listeners;
};

}  // namespace lumaro
