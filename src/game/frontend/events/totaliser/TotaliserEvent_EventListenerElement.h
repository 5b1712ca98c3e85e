#pragma once
#include "engine/scene/Component.h"
#include "logic/Systems.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
struct EventStartedEvent;
}
class EventHeaderElement;

// Keeps a header on the player's totaliser, also when another one begins.
class TotaliserEvent_EventListenerElement final : public Component {
 public:
  void Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event);

  void OnInjected() override;
  void OnStarted() override;

 private:
  void HandleEventStarted(const logic::EventStartedEvent& event);

  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Inject<Signal<logic::EventStartedEvent>> eventStartedListener;
  Ref<EventHeaderElement> infoElement;

 public:
  using Authored = Fields<Component, &TotaliserEvent_EventListenerElement::infoElement>;
};

}  // namespace lumaro
