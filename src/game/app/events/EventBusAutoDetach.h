#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Removes listeners of event buses when its scene object is destroyed, but not when the object is deactivated.
class EventBusAutoDetach final : public Component {
 public:
  static void Setup(SceneObject& gameObject, SubscriptionToken subscription);
  void OnDestroyed() override;

 private:
  std::vector<SubscriptionToken> subscribers;
};

// Adds a listener that is removed when a scene object is destroyed:
//   AddListener<ScreenOpened>(*bus, {this, &Hud::OnScreen}, Owner());
// Without a scene object, the listener is removed when its target is destroyed.
template <class T>
void AddListener(IEventBus& eventBus, const Callback<T>& listener, const Ref<SceneObject>& gameObjectToAutoDestroyOn) {
  SubscriptionToken subscription = eventBus.AddListenerWithToken<T>(listener);
  if (gameObjectToAutoDestroyOn) EventBusAutoDetach::Setup(*gameObjectToAutoDestroyOn, std::move(subscription));
}

// Fires an event, unless the bus is null.
template <class T>
void TryFire(EventBus* bus, const T& event) {
  if (bus) bus->Fire(event);
}

}  // namespace lumaro
