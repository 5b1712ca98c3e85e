#include "game/frontend/rewards/cases/ExchangedCardsNotice.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/popups/ToasterManager.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

void ExchangedCardsNotice::OnInjected() {
  cardsExchanged->Add(this, &ExchangedCardsNotice::OnExchanged);
  exchangedInLastSession = std::ranges::any_of(transactions->UnSeenTransactions(), [](const auto& transaction) {
    return transaction->Source() == logic::RewardSource::CaseCards;
  });
  popups->Add(HomePopup::Notices, {this, &ExchangedCardsNotice::TellOfLastSession});
}

void ExchangedCardsNotice::OnExchanged(const logic::CardsExchangedEvent& exchange) {
  SwayLangTranslator& text = SwayLang::GetTranslator(exchange.Case ? "cards-exchanged" : "wild-cards-exchanged");
  text.Bind("amount", exchange.Amount);
  if (exchange.Case) text.Bind("kind", Lang::Tran(exchange.Case->displayNameLoc()));
  runner->StartCoroutine(Tell(text.ToString()));
}

Task<> ExchangedCardsNotice::Tell(std::string text) {
  constexpr float kUntilPresented = 1;  // seconds
  do co_await Wait(kUntilPresented);
  while (popups->ArePresentingRewards());
  toaster->AddToQueue(Lang::Tran("events-replacement-title"), text);
}

// What came for the cards does not say how many there were.
bool ExchangedCardsNotice::TellOfLastSession(Callback<>) {
  if (std::exchange(exchangedInLastSession, false))
    toaster->AddToQueue(Lang::Tran("events-replacement-title"), Lang::Tran("cards-exchanged-earlier"));
  return false;
}

}  // namespace lumaro
