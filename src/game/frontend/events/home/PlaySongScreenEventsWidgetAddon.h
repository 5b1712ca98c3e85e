#pragma once
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class UserLiveOpsEvents;
struct EventEndedEvent;
struct EventStartedEvent;
}  // namespace logic
class BasePlaySongScreenEventWidget;
class EngineFactory;

// The one place for an event on the home screen. It goes to the most important of those that have a widget. A season
// that changes at home begins and ends events, too.
class PlaySongScreenEventsWidgetAddon final : public AbstractPlaySongScreenAddon {
 public:
  void Refresh();

  void TransitionIn() override;
  void TransitionOut() override;
  void OnTransitionInComplete() override;
  Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen) override;
  void OnInjected() override;

  using Authored = Fields<AbstractPlaySongScreenAddon>;

 private:
  logic::LiveOpsEvent* FindEventWidget() const;
  void Adopt(BasePlaySongScreenEventWidget* widget, const Ref<logic::LiveOpsEvent>& event);

  Inject<EngineFactory> engineFactory;
  Inject<Signal<logic::EventEndedEvent>> eventEndedListener;
  Inject<Signal<logic::EventStartedEvent>> eventStartedListener;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<BasePlaySongScreenEventWidget> activeWidget;
  Ref<logic::LiveOpsEvent> activeEvt;  // its widget may still be on its way
  bool isShown = false;                // the home screen
};

}  // namespace lumaro
