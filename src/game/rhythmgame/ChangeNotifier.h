#pragma once

namespace lumaro {

// Remembers the last event of a signal for listeners of type T, so that one who comes late can be told as well.
// A listener that is added twice is told twice. Nobody may be added or removed while all are being told.
template <class T, class U>
class ChangeNotifier : public Object, public IDiDestroyedHandler {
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
  void OnDiDestroyed() override {
    changedEvent->Remove(this, &ChangeNotifier::OnChangedEvent);
    listeners.clear();
  }

 protected:
  virtual void OnChangedEvent(const U& event) = 0;  // keeps what it needs, and calls NotifyAllListeners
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
