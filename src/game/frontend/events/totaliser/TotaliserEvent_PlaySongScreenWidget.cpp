#include "game/frontend/events/totaliser/TotaliserEvent_PlaySongScreenWidget.h"

#include "engine/scene/SceneObject.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/track/TotaliserEvent_CurrencyTotaliser.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/ui/images/EventHeaderElement.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/TotaliserEvent.h"

namespace lumaro {

using Widget = TotaliserEvent_PlaySongScreenWidget;

void Widget::Setup(logic::LiveOpsEvent& event) {
  totaliserEvent = As<logic::LiveOpsTotaliserEvent>(&event);
  header->Setup(event);
}

void Widget::TransitionIn() {
  RefreshSongs();
  if (totaliserElement) {
    totaliserElement->Setup(*totaliserEvent, {});
    totaliserElement->RegisterCurrency();
  }
  RefreshNewState();
}

// If the event's songs change, the chosen song may start or stop counting for the event. Then the home screen must show
// the song again.
void Widget::RefreshSongs() {
  const Ptr<config::BeatmapTemplate> song = playSongScreenModel->CurrentBeatmapTemplate();
  const auto counts = [&] { return std::ranges::count(totaliserEvent->GetPlayableBeatmaps(), song.get()) > 0; };
  const bool countedBefore = counts();
  if (totaliserEventsFrontEnd->TryRefreshSongsIfRequired(*totaliserEvent) && song && counts() != countedBefore)
    setSong->Dispatch({song});
}

void Widget::TransitionOut() {
  if (totaliserElement) totaliserElement->UnregisterCurrency();
}

void Widget::RefreshNewState() {
  const bool hasRewards = totaliserEvent->Progress().FindNumClaimableRewards() > 0;
  isNewEvtGO->SetActive(!hasRewards && userRoosters->Contains(totaliserEvent->GetStartedRoosterQuery()));
}

void Widget::OnBtnClicked() {
  totaliserEventsFrontEnd->ShowMainDialog(*totaliserEvent, MainMenuState::PlaySong);
  RefreshNewState();
}

}  // namespace lumaro
