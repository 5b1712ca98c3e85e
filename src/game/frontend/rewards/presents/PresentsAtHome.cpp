#include "game/frontend/rewards/presents/PresentsAtHome.h"

#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/rewards/presents/DeeplinkRewardClientSystem.h"
#include "game/frontend/songcollection/SongCollectionEvents.h"
#include "game/ui/canvas/GameCanvas.h"

namespace lumaro {

void PresentsAtHome::OnInjected() {
  eventBus->AddListener<SongCollectionShown>(
      {this, [this](const SongCollectionShown& event) { songCollectionShown = event.Visible; }});
  popups->Add(HomePopup::DeeplinkRewards, {this, [this](Callback<>) {
                                             deeplinkRewards->CollectAllRewards();
                                             return false;
                                           }});
  deeplinkRewards->TryCollectImmediately = {
      this, [this] {
        if (!CanImmediatelyCollectReward()) return false;
        popups->ShowPostTransitionPopupsIfNotAlready();
        return true;
      }};
}

bool PresentsAtHome::CanImmediatelyCollectReward() const {
  return playSong->GetScreenState() == ScreenState::Active && !popups->IsShowingPostTransitionPopup() &&
         !gameCanvas->ShowingDialogs() && !songCollectionShown;
}

}  // namespace lumaro
