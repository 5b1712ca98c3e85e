#pragma once
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class UserLiveOpsEvents;
class VantorTime;
}  // namespace logic
class MainMenuController;
class PlaySongScreenController;
class PlaySongScreenEventsWidgetAddon;
class PostTransitionPopups;

// Starts and ends events while the home screen is open: once when it opens, and then whenever an event is due.
class PlaySongScreenEventTrackerElement final : public AbstractPlaySongScreenAddon {
 public:
  bool BeginTracking(Callback<> onComplete);  // false: the tracking has already begun

  void TransitionIn() override { tracking = false; }
  void OnInjected() override;
  void OnUpdate() override;

 private:
  Task<> PlayEventChangedFlow(Callback<> onComplete);
  Task<> StartAndEndEvents(LiveOpsEventsFrontEnd::Kinds kinds);
  DateTime CalculateNextEventStart() const;
  bool IsChangeDue() const;

  Inject<ICoroutineRunner> runner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuController> mainMenu;
  Inject<PlaySongScreenController> playSong;
  Inject<PostTransitionPopups> popups;
  Inject<liveopseventconfig::LiveOpsEventConfig> liveOpsEventConfig;
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents;
  Inject<logic::VantorTime> vantorTime;
  Ref<PlaySongScreenEventsWidgetAddon> eventsWidgetAddon;
  DateTime timeOfNextEventStart;
  bool tracking = false, refreshing = false;

 public:
  using Authored = Fields<AbstractPlaySongScreenAddon, &PlaySongScreenEventTrackerElement::eventsWidgetAddon>;
};

}  // namespace lumaro
