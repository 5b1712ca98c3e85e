#pragma once
#include "core/callbacks/Signal.h"
#include "core/tasks/TaskRunner.h"

namespace lumaro {

namespace logic {
struct CardsExchangedEvent;
class UserTransactions;
}  // namespace logic
class PostTransitionPopups;
class ToasterManager;

// Tells the player why saved cards have become something else: the last song of their kind has been won. If this
// happened in a reward, the notice waits until everything in it has been presented. If the game has ended meanwhile,
// the home screen shows what came for the cards at the next start, and then the notice.
class ExchangedCardsNotice final : public Object {
 public:
  void OnInjected() override;

 private:
  void OnExchanged(const logic::CardsExchangedEvent& exchange);
  Task<> Tell(std::string text);
  bool TellOfLastSession(Callback<>);

  Inject<ICoroutineRunner> runner;
  Inject<PostTransitionPopups> popups;
  Inject<Signal<logic::CardsExchangedEvent>> cardsExchanged;
  Inject<ToasterManager> toaster;
  Inject<logic::UserTransactions> transactions;
  bool exchangedInLastSession = false;
};

}  // namespace lumaro
