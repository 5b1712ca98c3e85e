#include "game/app/events/EventBusAutoDetach.h"

#include "game/app/GameObjectUtils.h"

namespace lumaro {

void EventBusAutoDetach::Setup(SceneObject& gameObject, SubscriptionToken subscription) {
  AddMissingComponent<EventBusAutoDetach>(gameObject)->subscribers.push_back(std::move(subscription));
}

void EventBusAutoDetach::OnDestroyed() {
  for (const SubscriptionToken& subscription : std::exchange(subscribers, {})) subscription.Unsubscribe();
}

}  // namespace lumaro
