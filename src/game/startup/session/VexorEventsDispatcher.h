#pragma once
#include "logic/platform/IVexorEventDispatcher.h"

namespace lumaro {

// Brings what the rules tell to the screens and services of the session: each event to the signal of its class. Before
// the session stands, nobody hears.
class VexorEventsDispatcher final : public Object, public logic::IVexorEventDispatcher {
 public:
  void SetSessionContainer(DiContainer* container) { sessionContainer = container; }

  bool HasListenerFor(const logic::LogicEventKind& kind) const override {
    return sessionContainer && kind.hasSignal(*sessionContainer);
  }
  void DispatchEvent(const logic::LogicEvent& event) override {
    if (sessionContainer) event.SendThrough(*sessionContainer);
  }

 private:
  Weak<DiContainer> sessionContainer;
};

}  // namespace lumaro
