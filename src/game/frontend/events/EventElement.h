#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
}
class EventHeaderElement;

// A running event in the list of the events tab. Each kind has its own, which its settings name.
class EventElement : public UIElement {
 public:
  void SetupBase(logic::LiveOpsEvent& event);
  const Ref<logic::LiveOpsEvent>& BaseEvent() const { return baseEvent; }

  virtual void SetupForAnimateIn() = 0;         // each time before the list is seen
  virtual Task<> ShowLastPlay() { return {}; }  // then, if the player comes from a song of this event; he waits
  virtual void OnScreenTransitionOut() {}

 protected:
  Ref<EventHeaderElement> headerElement;

 private:
  Ref<logic::LiveOpsEvent> baseEvent;

 public:
  using Authored = Fields<UIElement, &EventElement::headerElement>;
};

}  // namespace lumaro
