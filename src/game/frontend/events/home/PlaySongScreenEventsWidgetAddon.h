#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class UserLiveOpsEvents;
struct EventEndedEvent;
struct EventStartedEvent;
}  // namespace logic
class BasePlaySongScreenEventWidget;
class EngineFactory;

// Shows the button of one event on the home screen: the most important running event that has a widget. When the season
// changes, it starts and ends events, too.
class PlaySongScreenEventsWidgetAddon final : public AbstractPlaySongScreenAddon {
 public:
  void Refresh();

  void TransitionIn() override;
  void TransitionOut() override;
  void OnTransitionInComplete() override;
  Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen) override;
  void OnInjected() override;

 private:
  logic::LiveOpsEvent* FindEventWidget() const;
  void Adopt(BasePlaySongScreenEventWidget* widget, const Ref<logic::LiveOpsEvent>& event);

  Inject<EngineFactory> engineFactory;
  Inject<Signal<logic::EventEndedEvent>> eventEndedListener;
  Inject<Signal<logic::EventStartedEvent>> eventStartedListener;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<BasePlaySongScreenEventWidget> activeWidget;
  Ref<logic::LiveOpsEvent> activeEvt;              // its widget may still be loading
  std::vector<Ref<SceneObject>> showWhenNoWidget;  // must not be below this object
  bool isShown = false;                            // whether the home screen is shown

 public:
  using Authored = Fields<AbstractPlaySongScreenAddon, &PlaySongScreenEventsWidgetAddon::showWhenNoWidget>;
};

}  // namespace lumaro
