#include "game/frontend/events/totaliser/TotaliserEvent_EventListenerElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/ui/images/EventHeaderElement.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"

namespace lumaro {

using Listener = TotaliserEvent_EventListenerElement;

void Listener::OnInjected() {
  AutoSignalDetach::Add(*eventStartedListener, {this, &Listener::HandleEventStarted}, *this);
}

// Runs in OnStarted because the header has received its services only now.
void Listener::OnStarted() {
  if (const auto* event = userLiveOpsEvents->FindAnyTyped<logic::LiveOpsTotaliserEvent>()) Setup(event->BaseTemplate());
}

void Listener::Setup(const liveopseventconfig::BaseLiveOpsEventTemplate& event) { infoElement->Setup(event); }

void Listener::HandleEventStarted(const logic::EventStartedEvent& started) {
  if (As<logic::LiveOpsTotaliserEvent>(started.Event.get())) Setup(started.Event->BaseTemplate());
}

}  // namespace lumaro
