#pragma once
#include "game/frontend/events/home/BasePlaySongScreenEventWidget.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class LiveOpsTotaliserEvent;
}  // namespace logic
class EventHeaderElement;
class LiveOpsTotaliserEventsFrontEnd;
class PlaySongScreenModel;
class TotaliserEvent_CurrencyTotaliser;
class UserRoostersClient;
struct PlaySongScreenSetSongEvent;

// The home screen's button for a totaliser event: its icon, and the progress to the next reward. The points of a song
// that was started on the home screen fly into it.
class TotaliserEvent_PlaySongScreenWidget final : public BasePlaySongScreenEventWidget {
 public:
  void Setup(logic::LiveOpsEvent& event) override;
  void TransitionIn() override;
  void TransitionOut() override;

 private:
  void OnBtnClicked() override;
  void RefreshSongs();
  void RefreshNewState();

  Inject<LiveOpsTotaliserEventsFrontEnd> totaliserEventsFrontEnd;
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<Signal<PlaySongScreenSetSongEvent>> setSong;
  Inject<UserRoostersClient> userRoosters;
  Ref<TotaliserEvent_CurrencyTotaliser> totaliserElement;  // can be null
  Ref<EventHeaderElement> header;
  Ref<SceneObject> isNewEvtGO;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_PlaySongScreenWidget;
  using Authored = Fields<BasePlaySongScreenEventWidget, &Self::totaliserElement, &Self::header, &Self::isNewEvtGO>;
};

}  // namespace lumaro
