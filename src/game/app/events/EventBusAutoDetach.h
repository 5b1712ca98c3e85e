#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Ends subscriptions to event buses when its scene object is destroyed. Switching the object off ends nothing.
class EventBusAutoDetach final : public Component {
 public:
  static void Setup(SceneObject& gameObject, SubscriptionToken subscription);
  void OnDestroyed() override;

 private:
  std::vector<SubscriptionToken> subscribers;
};

// Subscribes for as long as a scene object exists:  AddListener<ScreenOpened>(*bus, {this, &Hud::OnScreen}, Owner());
// Without one, the listener's owner ends the subscription.
template <class T>
void AddListener(IEventBus& eventBus, const Callback<T>& listener, const Ref<SceneObject>& gameObjectToAutoDestroyOn) {
  SubscriptionToken subscription = eventBus.AddListenerWithToken<T>(listener);
  if (gameObjectToAutoDestroyOn) EventBusAutoDetach::Setup(*gameObjectToAutoDestroyOn, std::move(subscription));
}

// For those who may not have their bus yet.
template <class T>
void TryFire(EventBus* bus, const T& event) {
  if (bus) bus->Fire(event);
}

}  // namespace lumaro
