#include "game/frontend/events/EventElement.h"

#include "game/ui/controls/EventHeaderElement.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

void EventElement::SetupBase(logic::LiveOpsEvent& event) {
  baseEvent = &event;
  headerElement->Setup(event);
}

}  // namespace lumaro
