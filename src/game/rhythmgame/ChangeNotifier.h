#pragma once

namespace lumaro {

// Passes the events of a signal on to listeners of type T. It stores the last event, so that a new listener can also
// get it. A listener that is added twice is called twice. Listeners must not be added or removed during a call.
template <class T, class U>
class ChangeNotifier : public Object {
 public:
  void AddChangeListener(T* listener, bool notifyImmediately) {
    if (!listener) return;
    listeners.push_back(listener);
    if (notifyImmediately) NotifyImmediately(listener);
  }
  void RemoveChangeListener(T* listener) {
    auto found = std::find(listeners.begin(), listeners.end(), listener);
    if (found != listeners.end()) listeners.erase(found);
  }
  void NotifyImmediately(T* listener) { NotifyListener(*listener, /*immediateNotification=*/true); }

  void OnInjected() override { changedEvent->Add(this, &ChangeNotifier::OnChangedEvent); }

 protected:
  virtual void OnChangedEvent(const U& event) = 0;  // stores the data and calls NotifyAllListeners
  virtual void NotifyListener(T& listener, bool immediateNotification) = 0;
  void NotifyAllListeners() {
    for (const Weak<T>& listener : listeners)
      if (listener) NotifyListener(*listener, /*immediateNotification=*/false);
  }

 private:
  Inject<Signal<U>> changedEvent;
  std::vector<Weak<T>> listeners;
};

}  // namespace lumaro
