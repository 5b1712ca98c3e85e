#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

namespace logic {
class GameSetup;
class LiveOpsEvent;
class UserLiveOpsEvents;
}  // namespace logic
class EventHeaderElement;
class FlowMotion;
struct GameControllerStateChangedEvent;

// Shown before a song that is played for an event: shows the event's header, and fades out when the song begins. Each
// kind of event derives its own class.
class BaseLiveOpsEventSongIntroOverlay : public Component {
 public:
  void OnStarted() override;

 protected:
  virtual bool Populate(logic::LiveOpsEvent& game) = 0;  // returns false for an event of another kind
  virtual void OnFadeOut() {}

  Inject<logic::GameSetup> gameSetup;

 private:
  void OnGameStateChanged(const GameControllerStateChangedEvent& event);
  Task<> FadeOut();

  Inject<EventBus> eventBus;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  // These four can be null. The animations are played in place of the usual fades.
  Ref<EventHeaderElement> header;
  Ref<CanvasGroup> fader;
  Ref<FlowMotion> fadeInAni, fadeOutAni;
  bool isFadingOut = false;

 public:
  using Self = BaseLiveOpsEventSongIntroOverlay;
  using Authored = Fields<Component, &Self::header, &Self::fader, &Self::fadeInAni, &Self::fadeOutAni>;
};

}  // namespace lumaro
