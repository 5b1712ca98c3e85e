#pragma once
#include "core/callbacks/Chain.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// Ends what the components of a scene object have subscribed to: when the object is destroyed, and when it falls asleep
// in a pool. A destroyed component would not be called any more; one that only sleeps would.
//   AutoSignalDetach::Add(*coinsChanged, {this, &Hud::OnCoins}, *this);
template <class Self, class Source>  // signals or chains of any arguments
class AutoDetach : public Component, public IPoolableGameObject {
 public:
  bool RemoveOnPoolSleep = true;

  template <std::derived_from<Source> S>
  static void Add(S& source, const typename S::Handler& callback, const Component& component) {
    Get(component).Add(source, callback);
  }
  // one for each object, made when it is first needed
  static Self& Get(SceneObject& go) { return *AddMissingComponent<Self>(go); }
  static Self& Get(const Component& component) { return Get(*component.Owner()); }

  template <std::derived_from<Source> S>
  Self& Add(S& source, const typename S::Handler& callback) {
    subscriptions.push_back({&source, callback});
    source.Add(callback);
    return static_cast<Self&>(*this);
  }
  template <std::derived_from<Source> S>  // as often as it was added here
  Self& Remove(S& source, const typename S::Handler& callback) {
    Subscription sought{&source, callback};
    for (std::size_t i = subscriptions.size(); i-- > 0;) {
      if (subscriptions[i] != sought) continue;
      sought.End();
      subscriptions.erase(subscriptions.begin() + i);
    }
    return static_cast<Self&>(*this);
  }
  void RemoveAll() {  // the last one first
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
class AutoChainDetach final : public AutoDetach<AutoChainDetach, BaseChain> {};

}  // namespace lumaro
