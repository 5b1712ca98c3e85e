#pragma once
#include "game/app/PooledGameObject.h"

namespace lumaro {

// Ends the subscriptions of a scene object's components when the object is destroyed, and when it falls asleep in a
// pool. A destroyed component would not be called any more; one that only sleeps would.
//   AutoSignalDetach::Add(*coinsChanged, {this, &Hud::OnCoins}, *this);
class AutoSignalDetach final : public Component, public IPoolableGameObject {
 public:
  bool RemoveOnPoolSleep = true;

  template <class... A>
  static void Add(Signal<A...>& signal, const typename Signal<A...>::Handler& callback, const Component& component) {
    Get(component).Add(signal, callback);
  }
  static AutoSignalDetach& Get(SceneObject& go);  // one for each object, made when it is first needed
  static AutoSignalDetach& Get(const Component& component) { return Get(*component.Owner()); }

  template <class... A>
  AutoSignalDetach& Add(Signal<A...>& signal, const typename Signal<A...>::Handler& callback) {
    signals.push_back({&signal, callback});
    signal.Add(callback);
    return *this;
  }
  template <class... A>  // as often as it was added here
  AutoSignalDetach& Remove(Signal<A...>& signal, const typename Signal<A...>::Handler& callback) {
    RemoveInfo({&signal, callback});
    return *this;
  }
  void RemoveAll();  // the last one first

  SceneObject* gameObject() override { return Owner().get(); }
  void OnPoolAwake() override {}
  void OnPoolSleep() override { if (RemoveOnPoolSleep) RemoveAll(); }
  void OnDestroyed() override { RemoveAll(); }

 private:
  struct SignalInfo {
    Weak<BaseSignal> signal;
    AnyCallback callback;
    void Remove() const { if (signal) signal->RemoveDelegate(callback); }
    bool operator==(const SignalInfo&) const = default;
  };
  void RemoveInfo(const SignalInfo& info);
  std::vector<SignalInfo> signals;

 public:
  using Authored = Fields<Component, &AutoSignalDetach::RemoveOnPoolSleep>;
};

}  // namespace lumaro
