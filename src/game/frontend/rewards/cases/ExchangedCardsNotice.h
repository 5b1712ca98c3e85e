#pragma once
#include "core/callbacks/Signal.h"
#include "core/tasks/TaskRunner.h"

namespace lumaro {

namespace logic {
struct CardsExchangedEvent;
}
class PostTransitionPopups;
class ToasterManager;

// Tells the player why saved cards have become something else: the last song of their kind has been won. If this
// happened in a reward, the notice waits until everything in it has been presented.
class ExchangedCardsNotice final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnExchanged(const logic::CardsExchangedEvent& exchange);
  Task<> Tell(std::string text);

  Inject<ICoroutineRunner> runner;
  Inject<PostTransitionPopups> popups;
  Inject<Signal<logic::CardsExchangedEvent>> cardsExchanged;
  Inject<ToasterManager> toaster;
};

}  // namespace lumaro
