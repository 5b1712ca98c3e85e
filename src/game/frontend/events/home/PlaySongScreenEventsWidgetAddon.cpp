#include "game/frontend/events/home/PlaySongScreenEventsWidgetAddon.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/home/BasePlaySongScreenEventWidget.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"

namespace lumaro {

using Addon = PlaySongScreenEventsWidgetAddon;

void Addon::OnInjected() {
  const auto refresh = [this](const auto&) {
    if (isShown) Refresh();
  };
  AutoSignalDetach::Add(*eventStartedListener, {this, refresh}, *this);
  AutoSignalDetach::Add(*eventEndedListener, {this, refresh}, *this);
}

void Addon::TransitionIn() {
  isShown = true;
  Refresh();
}

logic::LiveOpsEvent* Addon::FindEventWidget() const {
  logic::LiveOpsEvent* first = nullptr;
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents())
    if (event->PlaySongScreenWidgetAsset() && (!first || event->DisplaySortOrder() > first->DisplaySortOrder()))
      first = event.get();
  return first;
}

void Addon::Refresh() {
  const Ref<logic::LiveOpsEvent> event = FindEventWidget();
  Owner()->SetActive(bool(event));
  for (const Ref<SceneObject>& replacement : showWhenNoWidget) replacement->SetActive(!event);
  if (std::exchange(activeEvt, event) == event) {
    if (activeWidget) activeWidget->TransitionIn();
    return;
  }
  if (activeWidget) activeWidget->TransitionOut();
  if (activeWidget) Destroy(std::exchange(activeWidget, nullptr)->Owner());
  if (!event) return;
  const auto onCreated = [this, event](BasePlaySongScreenEventWidget* widget) { Adopt(widget, event); };
  engineFactory->InstantiateFromEngineAsset<BasePlaySongScreenEventWidget>(
      event->PlaySongScreenWidgetAsset(), {this, onCreated}, Placement());
}

void Addon::Adopt(BasePlaySongScreenEventWidget* widget, const Ref<logic::LiveOpsEvent>& event) {
  if (!widget) return;
  if (event != activeEvt) return Destroy(widget->Owner());  // another event was chosen while the widget was loading
  activeWidget = widget;
  widget->Setup(*event);
  widget->TransitionIn();
}

void Addon::TransitionOut() {
  isShown = false;
  if (activeWidget) activeWidget->TransitionOut();
}

void Addon::OnTransitionInComplete() {
  if (activeWidget) activeWidget->OnTransitionInComplete();
}

Task<> Addon::ShowRewards(Ref<PlaySongScreen> playSongScreen) {
  return activeWidget ? activeWidget->ShowRewards(playSongScreen) : Task<>();
}

}  // namespace lumaro
