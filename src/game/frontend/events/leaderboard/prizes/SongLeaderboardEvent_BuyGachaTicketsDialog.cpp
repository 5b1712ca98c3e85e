#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"

#include "game/frontend/events/EventCommands.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/text/SwayLang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/theme/Face.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/transactions/TransactionStep.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.commands.h"

namespace lumaro {

using BuyTickets = SongLeaderboardEvent_BuyGachaTicketsDialog;

void BuyTickets::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  const auto say = [](const char* textId, int count) {
    return SwayLang::GetTranslator(textId).Bind("count", count).ToString();
  };
  face->SetDetail(Concat(say("leaderboard-buygacha-tickets-cost", game.TicketsRequiredPerPull()), " ",
                         say("leaderboard-buygacha-tickets-owned", game.GachaClaimTicketsLeft())));
  LocalPrefabPool<Face> items(engineFactory.get(), itemPrefab);
  for (const config::CountAndPrice& pack : game.Settings().buySpinCountAndCosts) {
    const logic::LiveOpsLeaderboardEvent::TicketPrice price = game.CalculateBuyTicketAmounts(pack);
    Face& item = *items.GetNext();
    item.SetText(say("songleaderboard-spins", pack.count));
    item.SetDetail(say("songleaderboard-tickets-won", price.numTickets));
    item.GetComponentInChildren<CostElement>(/*includeInactive=*/true)
        ->Initialise(logic::CurrencyAmounts::Create(*gameConfig->CommonCurrencies->HardCurrency(), price.gemCost));
    item.GetComponentInChildren<UIButton>(/*includeInactive=*/true)
        ->AddListener({this, [this, spins = pack.count, price] {
                         if (CanClose()) coroutineRunner->StartCoroutine(Buy(spins, price.gemCost));
                       }});
  }
}

Task<> BuyTickets::Buy(int spinCount, int gemCost) {
  auto buy =
      NewCommand<vantor::commands::BuyTicketForLeaderboardEvent_VexorAudit>(EventAs<logic::LiveOpsLeaderboardEvent>());
  buy->spinCount = spinCount;
  if (!co_await purchases->Buy(
          gameConfig->CommonCurrencies->HardCurrency(), gemCost, IAPTrafficSource::SongLeaderboardEvent_BuySong, buy))
    co_return;
  transactionStepHelper->SendTransactionStepsSeenAudit(userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>(
      logic::RewardSource::SongLeaderboardEventBuyTicket));
  Close();
}

}  // namespace lumaro
