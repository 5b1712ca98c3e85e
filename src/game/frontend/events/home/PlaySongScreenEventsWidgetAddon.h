#pragma once
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class UserLiveOpsEvents;
}  // namespace logic
class BasePlaySongScreenEventWidget;
class EngineFactory;

// The one place for an event on the home screen. It goes to the most important of those that have a widget.
class PlaySongScreenEventsWidgetAddon final : public AbstractPlaySongScreenAddon {
 public:
  void Refresh();

  void TransitionIn() override { Refresh(); }
  void TransitionOut() override;

  using Authored = Fields<AbstractPlaySongScreenAddon>;

 private:
  logic::LiveOpsEvent* FindEventWidget() const;
  void Adopt(BasePlaySongScreenEventWidget* widget, const Ref<logic::LiveOpsEvent>& event);

  Inject<EngineFactory> engineFactory;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Ref<BasePlaySongScreenEventWidget> activeWidget;
  Ref<logic::LiveOpsEvent> activeEvt;  // its widget may still be on its way
};

}  // namespace lumaro
