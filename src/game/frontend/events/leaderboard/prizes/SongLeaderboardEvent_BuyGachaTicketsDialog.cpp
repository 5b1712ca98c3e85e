#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"

#include "game/text/SwayLang.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

using BuyTickets = SongLeaderboardEvent_BuyGachaTicketsDialog;

void BuyTickets::Setup(logic::LiveOpsLeaderboardEvent& game, Callback<config::CountAndPrice&> onSelected,
                       bool staysAfterEvent) {
  SetEvent(game);
  staysOpen = staysAfterEvent;
  const auto say = [](const char* textId, int count) {
    return SwayLang::GetTranslator(textId).Bind("count", count).ToString();
  };
  face->SetDetail(Concat(say("leaderboard-buygacha-tickets-cost", game.TicketsRequiredPerPull()), " ",
                         say("leaderboard-buygacha-tickets-owned", game.GachaClaimTicketsLeft())));
  LocalPrefabPool<Face> items(engineFactory.get(), itemPrefab);
  for (config::CountAndPrice& pack : game.Settings().buySpinCountAndCosts) {
    const logic::LiveOpsLeaderboardEvent::TicketPrice price = game.CalculateBuyTicketAmounts(pack);
    Face& item = *items.GetNext();
    item.SetText(say("songleaderboard-spins", pack.count));
    item.SetDetail(say("songleaderboard-tickets-won", price.numTickets));
    item.GetComponentInChildren<CostElement>(/*includeInactive=*/true)
        ->Initialise(logic::CurrencyAmounts::Create(*gameConfig->CommonCurrencies->HardCurrency(), price.gemCost));
    item.GetComponentInChildren<UIButton>(/*includeInactive=*/true)
        ->AddListener({this, [this, onSelected, chosen = Ptr<config::CountAndPrice>(&pack)] {
                         if (CanClose()) onSelected(*chosen);
                       }});
  }
}

}  // namespace lumaro
