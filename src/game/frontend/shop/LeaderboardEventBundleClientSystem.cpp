#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"

#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/shop/offers/ShopOffer.h"
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"

namespace lumaro {

void LeaderboardEventBundleClientSystem::ShowBox(Ptr<EventTemplate> ofEvent, Ptr<config::BeatmapTemplate> intended,
                                                 Callback<> onClosed, Callback<> whenIntendedRewardGiven) {
  if (event) return;                               // the dialog is already loading or open
  if (!boxes->HasEligibleSongsToGive(*ofEvent)) {  // the player has received the last song in another way
    if (onClosed) onClosed();
    return;
  }
  onIntendedRewardGiven = std::move(whenIntendedRewardGiven);
  event = std::move(ofEvent);
  boxOpener->SongWantedForEvent = std::move(intended);
  const Callback<> forget(this, [this, onClosed] {
    event = nullptr;
    boxOpener->SongWantedForEvent = nullptr;
    if (onClosed) onClosed();
  });
  auto show = [this, forget](ShopItemDetailsDialog* dialog) {
    if (!dialog) return forget();
    dialog->Populate(purchases->GetBundleShopItem(*event), forget);
    dialog->Enter();
  };
  engineFactory->InstantiateUIDialog<ShopItemDetailsDialog>(boxes->Settings().shopDetailsDialogPrefab(), {this, show});
}

config::BeatmapTemplate* LeaderboardEventBundleClientSystem::IntendedBeatmap() const {
  return boxOpener->SongWantedForEvent.get();
}

}  // namespace lumaro
