#include "game/frontend/events/home/PlaySongScreenEventTrackerElement.h"

#include "core/time/TimeSpan.h"
#include "game/frontend/events/home/PlaySongScreenEventsWidgetAddon.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

using Tracker = PlaySongScreenEventTrackerElement;

static constexpr int kLongestSleep = 24;  // hours
static constexpr auto kTracked = LiveOpsEventsFrontEnd::Kinds::AllButShuffles;

void Tracker::OnInjected() {
  popups->Add(HomePopup::EventTracker, {this, &Tracker::BeginTracking});
  // Song shuffles start here, too. The events tab and the device's notifications announce only events that have
  // started.
  popups->Completed.Add(
      {this, [this] { runner->StartCoroutine(StartAndEndEvents(LiveOpsEventsFrontEnd::Kinds::All)); }});
  popups->Idle.Add({this, [this] { BeginTracking({}); }});  // the home screen was opened in a way that shows no popups
}

bool Tracker::BeginTracking(Callback<> onComplete) {
  if (std::exchange(tracking, true)) return false;
  runner->StartCoroutine(PlayEventChangedFlow(std::move(onComplete)));
  return true;
}

void Tracker::OnUpdate() {
  if (tracking && !refreshing && playSong->GetScreenState() == ScreenState::Active && IsChangeDue())
    runner->StartCoroutine(PlayEventChangedFlow({}));
}

bool Tracker::IsChangeDue() const {
  const auto isOver = [](const Ref<logic::LiveOpsEvent>& event) {
    return LiveOpsEventsFrontEnd::IsOfKinds(event->BaseTemplate(), kTracked) && event->CanEndEventNow();
  };
  return vantorTime->Timestamp() >= timeOfNextEventStart ||
         std::ranges::any_of(userLiveOpsEvents->ActiveEvents(), isOver);
}

DateTime Tracker::CalculateNextEventStart() const {
  const DateTime now = vantorTime->Timestamp();
  DateTime next = now + TimeSpan::FromHours(kLongestSleep);
  for (const liveopseventconfig::BaseLiveOpsEventTemplate& event : liveOpsEventConfig->LiveOpsEvents) {
    const DateTime start = event.startTime() - (event.useLocalTime ? vantorTime->OffsetFromUTC() : TimeSpan());
    if (start > now) next = std::min(next, start);
  }
  return next;
}

Task<> Tracker::PlayEventChangedFlow(Callback<> onComplete) {
  if (std::exchange(refreshing, true))
    Logger::WarnCh("TotaliserEvent", "Trying to call PlayEventChangedFlow while a flow is already active");
  co_await NextFrame();  // the popup queue must not be called back before BeginTracking has returned
  co_await StartAndEndEvents(kTracked);
  timeOfNextEventStart = CalculateNextEventStart();
  refreshing = false;
  if (onComplete) onComplete();
}

Task<> Tracker::StartAndEndEvents(LiveOpsEventsFrontEnd::Kinds kinds) {
  if (!co_await liveOpsEventsFrontEnd->UpdateEventStartsAndEnds(kinds)) co_return;
  eventsWidgetAddon->Refresh();
  mainMenu->RefreshRoostering();
}

}  // namespace lumaro
