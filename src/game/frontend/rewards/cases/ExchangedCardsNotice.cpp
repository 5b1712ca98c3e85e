#include "game/frontend/rewards/cases/ExchangedCardsNotice.h"

#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/ToasterManager.h"
#include "logic/campaign/boxes/UserCases.h"

namespace lumaro {

void ExchangedCardsNotice::OnInjected() { cardsExchanged->Add(this, &ExchangedCardsNotice::Tell); }

void ExchangedCardsNotice::Tell(const logic::CardsExchangedEvent& exchange) {
  const std::string text =
      SwayLang::GetTranslator("cards-exchanged")
          .Bind("amount", exchange.Amount)
          .Bind("kind", Lang::Tran(exchange.Case->displayNameLoc()))
          .ToString();
  toaster->AddToQueue(Lang::Tran("events-replacement-title"), text);
}

}  // namespace lumaro
