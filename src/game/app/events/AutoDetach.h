#pragma once
#include "core/callbacks/Chain.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// Removes the listeners of a scene object's components when the object is destroyed or returned to its pool. Without
// this, components in a pool would still be called.
//   AutoSignalDetach::Add(*coinsChanged, {this, &Hud::OnCoins}, *this);
template <class Self, class Source>  // Source is a signal or a chain
class AutoDetach : public Component, public IPoolableGameObject {
 public:
  bool RemoveOnPoolSleep = true;

  template <std::derived_from<Source> S>
  static void Add(S& source, const typename S::Handler& callback, const Component& component) {
    Get(component).Add(source, callback);
  }
  // Returns the component of this object, and creates it if necessary.
  static Self& Get(SceneObject& go) { return *AddMissingComponent<Self>(go); }
  static Self& Get(const Component& component) { return Get(*component.Owner()); }

  template <std::derived_from<Source> S>
  Self& Add(S& source, const typename S::Handler& callback) {
    subscriptions.push_back({&source, callback});
    source.Add(callback);
    return static_cast<Self&>(*this);
  }
  template <std::derived_from<Source> S>  // removes the listener as often as it was added
  Self& Remove(S& source, const typename S::Handler& callback) {
    Subscription sought{&source, callback};
    for (std::size_t i = subscriptions.size(); i-- > 0;) {
      if (subscriptions[i] != sought) continue;
      sought.End();
      subscriptions.erase(subscriptions.begin() + i);
    }
    return static_cast<Self&>(*this);
  }
  void RemoveAll() {  // the newest first
    for (std::size_t i = subscriptions.size(); i-- > 0;) subscriptions[i].End();
    subscriptions.clear();
  }

  SceneObject* gameObject() override { return Owner().get(); }
  void OnPoolAwake() override {}
  void OnPoolSleep() override {
    if (RemoveOnPoolSleep) RemoveAll();
  }
  void OnDestroyed() override { RemoveAll(); }

 private:
  struct Subscription {
    Weak<Source> source;
    AnyCallback callback;
    void End() const {
      if (source) source->RemoveDelegate(callback);
    }
    bool operator==(const Subscription&) const = default;
  };
  std::vector<Subscription> subscriptions;

 public:
  using Authored = Fields<Component, &AutoDetach::RemoveOnPoolSleep>;
};

class AutoSignalDetach final : public AutoDetach<AutoSignalDetach, BaseSignal> {};

}  // namespace lumaro
