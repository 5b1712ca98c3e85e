#include "game/frontend/events/EventsScreen.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/totaliser/TotaliserEventComingSoonElement.h"
#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr const char* kLock = "EventsScreen PlayTransitionInFlow";

Task<> EventsScreen::TransitionIn() {
  setBackgroundDispatcher->Dispatch({.Mode = MainMenuBackgroundMode::Default});
  mainMenuModel->AnimateInFromSongShown = true;  // what a song has brought is shown here, not at home
  currencyHud = co_await screenManager->GetScreen<CurrencyHUD>();
  seasonPoints->Owner()->SetActive(userSeasons->ActiveSeason() != nullptr);
  if (userSeasons->ActiveSeason()) seasonPoints->InitialiseCurrency(userSeasons->SeasonPointsCurrency());
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) {
    counter->InitialiseCurrencyValue();
    currencyHud->RegisterTotalizer(counter.get());
  }
  GetComponent<CanvasGroup>()->SetAlpha(0);
  co_await CreateAndRemoveEventElements();
  GetComponent<CanvasGroup>()->SetAlpha(1);
  co_await UIAnimationScreen::TransitionIn();
  co_await Refresh();
  co_await ShowLastPlay();
}

Task<> EventsScreen::TransitionOut() {
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers)
    currencyHud->UnregisterTotalizer(counter.get());
  for (const Ref<EventElement>& element : spawnedElements) element->OnScreenTransitionOut();
  return UIAnimationScreen::TransitionOut();
}

void EventsScreen::OnUpdate() {
  if (State() != ScreenState::Active || refreshing || interactionLocker->Locked()) return;
  const auto isOver = [](const Ref<logic::LiveOpsEvent>& event) { return event->CanEndEventNow(); };
  if (std::ranges::any_of(liveOpsEvents->ActiveEvents(), isOver)) coroutineRunner->StartCoroutine(Refresh());
}

Task<> EventsScreen::Refresh() {
  refreshing = true;
  InteractionLock lock(*eventBus, kLock);
  if (co_await liveOpsEventsFrontEnd->UpdateEventStartsAndEnds()) co_await CreateAndRemoveEventElements();
  lock.End();
  refreshing = false;
}

Task<> EventsScreen::ShowLastPlay() {
  for (const Ref<EventElement>& element : spawnedElements)
    if (liveOpsEventsFrontEnd->IsLastPlayedEvent(*element->BaseEvent())) co_await element->ShowLastPlay();
  liveOpsEventsFrontEnd->ClearLastStartedRhythmGame();
}

// ---- The list

template <class T>
Task<Ref<T>> EventsScreen::CreateElement(Ptr<assets::EngineAsset> asset, Ref<RectTransform> parent) {
  Completion<Ref<T>> created;
  engineFactory->InstantiateFromEngineAsset<T>(
      asset, {this, [created](T* element) mutable { created.Set(element); }}, parent);
  co_return co_await created;
}

Task<> EventsScreen::CreateAndRemoveEventElements() {
  co_await CreateOrRemoveComingSoonElement();
  std::vector<Ref<logic::LiveOpsEvent>> events = liveOpsEvents->ActiveEvents();
  SortStable(events, [](const auto& a, const auto& b) { return b->DisplaySortOrder() <=> a->DisplaySortOrder(); });
  std::vector<Ref<EventElement>> before = std::exchange(spawnedElements, {});
  for (const Ref<logic::LiveOpsEvent>& event : events) {
    if (!event->ListElementAsset()) continue;
    const auto known = std::ranges::find(before, event, &EventElement::BaseEvent);
    Ref<EventElement> element;
    if (known != before.end()) {
      element = *known;
      before.erase(known);
    } else {
      element = co_await CreateElement<EventElement>(event->ListElementAsset(), elementsContainer);
      if (!element) continue;
    }
    element->SetupBase(*event);
    element->Placement()->SetAsLastSibling();
    element->SetupForAnimateIn();
    spawnedElements.push_back(element);
  }
  for (const Ref<EventElement>& ended : before) Destroy(ended->Owner());
  states->SetStateActive("EventsComingSoon", spawnedElements.empty() && !comingSoonElement);
  UpdateEventCurrencyTimerDisplay();
}

const liveopseventconfig::LiveOpsTotaliserEventTemplate* EventsScreen::FindComingSoon() const {
  const config::LiveOpsTotaliserEventSettings* settings = gameConfig->LiveOpsTotaliserEventSettings.get();
  if (!settings || !settings->comingSoonElement()) return nullptr;
  const DateTime now = vantorTime->Timestamp();
  const liveopseventconfig::LiveOpsTotaliserEventTemplate* found = nullptr;
  for (const liveopseventconfig::BaseLiveOpsEventTemplate& event : liveOpsEventConfig->LiveOpsEvents) {
    const auto* totaliser = As<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event);
    if (totaliser && event.startTime() > now && event.startTime() < now + settings->comingSoonDuration())
      found = totaliser;
  }
  return found;
}

Task<> EventsScreen::CreateOrRemoveComingSoonElement() {
  const liveopseventconfig::LiveOpsTotaliserEventTemplate* next = FindComingSoon();
  if (!next) {
    if (comingSoonElement) Destroy(std::exchange(comingSoonElement, nullptr)->Owner());
    co_return;
  }
  const Ptr<assets::EngineAsset> asset = gameConfig->LiveOpsTotaliserEventSettings->comingSoonElement();
  if (!comingSoonElement)
    comingSoonElement = co_await CreateElement<TotaliserEventComingSoonElement>(asset, comingSoonContainer);
  if (comingSoonElement) comingSoonElement->Setup(*next);
}

// Tickets outlast their event by a little.
void EventsScreen::UpdateEventCurrencyTimerDisplay() {
  const DateTime now = vantorTime->Timestamp();
  std::optional<DateTime> earliest;
  for (const Ref<logic::LiveOpsEvent>& event : liveOpsEvents->ActiveEvents()) {
    const auto* board = As<logic::LiveOpsLeaderboardEvent>(event.get());
    if (!board || board->EventEndTime() >= now || board->GachaClaimTicketsLeft() < 1) continue;
    const DateTime expiry = board->EventEndTime() + board->Template().eventEndedCooloffDuration();
    if (expiry > now) earliest = std::min(expiry, earliest.value_or(expiry));
  }
  states->SetStateActive("HasEventCurrencyExpiringSoon", earliest.has_value());
  if (earliest) eventCurrencyTimer->InitialiseWithDebugOffset(*earliest);
}

}  // namespace lumaro
