#pragma once
#include "logic/platform/IVexorEventDispatcher.h"

namespace lumaro {

// Dispatches each event of src/logic on the signal of its class in the session. Events before the session's context
// exists are ignored.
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
