#pragma once
#include "engine/scene/Component.h"
#include "logic/Systems.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
struct EventStartedEvent;
}
class EventHeaderElement;

// Makes an event header show the running totaliser event, and the next one when that starts.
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
