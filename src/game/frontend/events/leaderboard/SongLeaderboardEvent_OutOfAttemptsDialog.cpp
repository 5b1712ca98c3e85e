#include "game/frontend/events/leaderboard/SongLeaderboardEvent_OutOfAttemptsDialog.h"

#include "game/frontend/ads/RewardedAdButton.h"
#include "game/frontend/events/EventPurchases.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using OutOfAttempts = SongLeaderboardEvent_OutOfAttemptsDialog;

void OutOfAttempts::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  const Ptr<vantor::model::CurrencyAmountTO>& cost = game.Settings().extraAttemptCost;
  payWithGemBtn->Owner()->SetActive(bool(cost));
  if (cost) payWithGemElement->Initialise(cost);
  payWithGemBtn->AddListener({this, [this] {
                                if (CanClose()) RunToTheEnd(PayWithGems());
                              }});
  watchAdBtn->Offer(
      {.Place = VideoAdInProgressType::SongLeaderboardEventAttempt,
       .CanWatch = videoAdShowHelper->ReadyToWatchAdForSongLeaderboardEventExtraTurn(game),
       .ShowAd = {this,
                  [this] {
                    return videoAdShowHelper->ShowVideoAdForSongLeaderboardEventExtraTurn(
                        &EventAs<logic::LiveOpsLeaderboardEvent>().BaseTemplate());
                  }},
       .OnWatched = {this, [this](const Ref<logic::Transaction>&) {
                       if (CanClose()) Close();
                     }}});
}

bool OutOfAttempts::IsOutOfTime() const {
  return !frontEnd->IsTimeForAnotherAttempt(EventAs<logic::LiveOpsLeaderboardEvent>());
}

Task<> OutOfAttempts::PayWithGems() {
  const auto& game = EventAs<logic::LiveOpsLeaderboardEvent>();
  const vantor::model::CurrencyAmountTO& cost = *game.Settings().extraAttemptCost;
  const auto buy = NewCommand<vantor::commands::BuyAttemptForLeaderboardEvent_VexorAudit>(game);
  if (co_await purchases->Buy(cost.currency(), cost.amount, IAPTrafficSource::SongLeaderboardEvent_BuySong, buy))
    Close();
}

}  // namespace lumaro
