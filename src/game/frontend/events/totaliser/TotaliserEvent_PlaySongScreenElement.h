#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
class UserLiveOpsEvents;
}  // namespace logic
class EventHeaderElement;
class FlowMultiToggle;
class PlaySongScreenModel;

// Shown on the home screen if the chosen song counts for a totaliser event.
class TotaliserEvent_PlaySongScreenElement final : public Component {
 public:
  // Checks every frame, because the chosen song and the event's songs can change in many ways.
  void OnUpdate() override;

 private:
  Inject<PlaySongScreenModel> playSongScreenModel;
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Ref<EventHeaderElement> header;
  Ref<FlowMultiToggle> state;  // "isTotaliserSong", "notTotaliserSong"; can be null
  std::optional<Ref<logic::LiveOpsTotaliserEvent>> shownEvent;

 public:
  using Authored =
      Fields<Component, &TotaliserEvent_PlaySongScreenElement::header, &TotaliserEvent_PlaySongScreenElement::state>;
};

}  // namespace lumaro
