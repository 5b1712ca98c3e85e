#pragma once
#include "game/frontend/events/EventDialog.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class UserTransactions;
}  // namespace logic
class EventPurchases;
class Face;
class TransactionStepRewarderHelper;

// Sells tickets for so many turns of the wheel. Those that the player has already make it cheaper.
class SongLeaderboardEvent_BuyGachaTicketsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

 private:
  Task<> Buy(int spinCount, int gemCost);

  Inject<EventPurchases> purchases;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<logic::UserTransactions> userTransactions;
  Ref<Face> face;
  Ref<Face> itemPrefab;  // with a price button

 public:
  using Self = SongLeaderboardEvent_BuyGachaTicketsDialog;
  using Authored = Fields<EventDialog, &Self::face, &Self::itemPrefab>;
};

}  // namespace lumaro
