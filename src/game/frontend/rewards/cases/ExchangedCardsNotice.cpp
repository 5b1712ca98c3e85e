#include "game/frontend/rewards/cases/ExchangedCardsNotice.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/ToasterManager.h"
#include "logic/campaign/boxes/UserCases.h"

namespace lumaro {

void ExchangedCardsNotice::OnInjected() { cardsExchanged->Add(this, &ExchangedCardsNotice::OnExchanged); }

void ExchangedCardsNotice::OnExchanged(const logic::CardsExchangedEvent& exchange) {
  const std::string text =
      SwayLang::GetTranslator("cards-exchanged")
          .Bind("amount", exchange.Amount)
          .Bind("kind", Lang::Tran(exchange.Case->displayNameLoc()))
          .ToString();
  runner->StartCoroutine(Tell(text));
}

Task<> ExchangedCardsNotice::Tell(std::string text) {
  constexpr float kUntilPresented = 1;  // seconds
  do co_await Wait(kUntilPresented);
  while (popups->ArePresentingRewards());
  toaster->AddToQueue(Lang::Tran("events-replacement-title"), text);
}

}  // namespace lumaro
