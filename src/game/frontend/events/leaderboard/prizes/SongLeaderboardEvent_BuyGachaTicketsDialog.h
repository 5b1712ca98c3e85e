#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class Face;

// Sells tickets for one or more spins of the prize wheel. Tickets that the player already has reduce the price. The
// caller closes the dialog when the player has paid.
class SongLeaderboardEvent_BuyGachaTicketsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, Callback<config::CountAndPrice&> onSelected, bool staysAfterEvent);

 private:
  bool IsOutOfTime() const override { return !staysOpen && EventDialog::IsOutOfTime(); }

  Ref<Face> face;
  Ref<Face> itemPrefab;  // has a price button
  bool staysOpen = false;

 public:
  using Self = SongLeaderboardEvent_BuyGachaTicketsDialog;
  using Authored = Fields<EventDialog, &Self::face, &Self::itemPrefab>;
};

}  // namespace lumaro
