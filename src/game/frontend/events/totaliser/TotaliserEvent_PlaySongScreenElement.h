#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class UserLiveOpsEvents;
}  // namespace logic
class EventHeaderElement;
class PlaySongScreenModel;

// Says at home that the chosen song counts for a totaliser.
class TotaliserEvent_PlaySongScreenElement final : public Component {
 public:
  void OnUpdate() override;  // the song changes in many ways, and so do the event's

 private:
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Ref<EventHeaderElement> header;
  Ref<logic::LiveOpsTotaliserEvent> shownEvent;

 public:
  using Authored = Fields<Component, &TotaliserEvent_PlaySongScreenElement::header>;
};

}  // namespace lumaro
