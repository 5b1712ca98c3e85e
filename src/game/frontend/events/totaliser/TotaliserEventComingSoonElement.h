#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/images/EventHeaderElement.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

// The card of a totaliser event that starts soon.
class TotaliserEventComingSoonElement final : public UIElement {
 public:
  void Setup(const liveopseventconfig::LiveOpsTotaliserEventTemplate& event) {
    header->Setup(event);
    header->SetEndTimeDisplay(event.startTime());
  }

 private:
  Ref<EventHeaderElement> header;

 public:
  using Authored = Fields<UIElement, &TotaliserEventComingSoonElement::header>;
};

}  // namespace lumaro
