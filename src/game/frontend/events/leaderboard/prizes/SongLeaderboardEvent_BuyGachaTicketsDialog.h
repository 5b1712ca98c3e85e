#pragma once
#include "game/frontend/events/EventDialog.h"
#include "model/config/rewards.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
}
class Face;

// Offers tickets for so many turns of the wheel. Those that the player has already make it cheaper. It stays open until
// whoever opened it has been paid.
class SongLeaderboardEvent_BuyGachaTicketsDialog final : public EventDialog {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, Callback<config::CountAndPrice&> onSelected);

 private:
  Ref<Face> face;
  Ref<Face> itemPrefab;  // with a price button

 public:
  using Self = SongLeaderboardEvent_BuyGachaTicketsDialog;
  using Authored = Fields<EventDialog, &Self::face, &Self::itemPrefab>;
};

}  // namespace lumaro
