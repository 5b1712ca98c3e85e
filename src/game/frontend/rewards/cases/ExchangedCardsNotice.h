#pragma once
#include "core/callbacks/Signal.h"

namespace lumaro {

namespace logic {
struct CardsExchangedEvent;
}
class ToasterManager;

// Tells the player why saved cards have become something else: the last song of their kind has been won.
class ExchangedCardsNotice final : public Object {
 public:
  void OnInjected() override;

 private:
  void Tell(const logic::CardsExchangedEvent& exchange);

  Inject<Signal<logic::CardsExchangedEvent>> cardsExchanged;
  Inject<ToasterManager> toaster;
};

}  // namespace lumaro
