#include "game/frontend/events/EventsScreen.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/events/EventElement.h"
#include "game/frontend/events/EventsScreenModel.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/SeasonGainElement.h"
#include "game/frontend/events/totaliser/TotaliserEventComingSoonElement.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/shop/AudioFocusAreaController.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/features/ShopFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr const char* kEventsTransitionLock = "EventsScreen PlayTransitionInFlow";
static constexpr const char* kTriggerable = "events";  // the name in the screen's template

// ---- Opening and closing

Task<> EventsScreen::TransitionIn() {
  setBackgroundDispatcher->Dispatch({.Mode = MainMenuBackgroundMode::Default});
  currencyHud = co_await screenManager->GetScreen<CurrencyHUD>();
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) {
    counter->InitialiseCurrencyValue();
    if (currencyHud) currencyHud->RegisterTotalizer(counter.get());
  }
  liveOpsEventsFrontEnd->UpdateEventsWithNothingLeft();  // their cards would disappear as soon as the page is there
  co_await PlayTransitionInFlow();
}

Task<> EventsScreen::PlayTransitionInFlow() {
  const InteractionLock lock(*eventBus, kEventsTransitionLock);
  GetComponent<CanvasGroup>()->SetAlpha(0);
  SetFocusing(false);
  UpdateEventCurrencyTimerDisplay();
  co_await CreateAndRemoveEventElements();
  GetComponent<CanvasGroup>()->SetAlpha(1);
  const bool comesFromSong = !std::exchange(mainMenuModel->AnimateInFromSongShown, true);
  if (comesFromSong && animateInFromSong) animateInFromSong->PlayFromStart();
  co_await UIAnimationScreen::TransitionIn();
  if (audioFocusAreaController) audioFocusAreaController->Setup({spawnedElements.begin(), spawnedElements.end()});
}

void EventsScreen::SetFocusing(bool on) {
  if (audioFocusAreaController) audioFocusAreaController->SetFocusing(on);
}

// This must wait for the end of the transition: dialogs can follow, and the transition locks the input.
void EventsScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  RunToTheEnd(ShowNews());
}

Task<> EventsScreen::ShowNews() {
  co_await NextFrame();
  co_await Refresh();
  if (State() != ScreenState::Active) co_return;
  co_await ShowLastPlay();
  co_await vexorClient->Answered();
  const bool mayOfferCards = std::exchange(eventsScreenModel->AllowedToShowBonusCardsVideoAdPopup, true);
  if (std::exchange(ShowRewardsIfPossible, false) && mayOfferCards && State() == ScreenState::Active)
    TryShowBonusCardVideoAd();
}

Task<> EventsScreen::TransitionOut() {
  SetFocusing(false);
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers)
    if (currencyHud) currencyHud->UnregisterTotalizer(counter.get());
  for (const Ref<EventElement>& element : spawnedElements) element->OnScreenTransitionOut();
  return UIAnimationScreen::TransitionOut();
}

// Dialogs play their own music, so the cards are silent while one is shown.
void EventsScreen::OnUpdate() {
  if (State() != ScreenState::Active) return;
  SetFocusing(!gameCanvas->ShowingDialogs());
  if (refreshing || interactionLocker->Locked()) return;
  const auto isOver = [](const Ref<logic::LiveOpsEvent>& event) { return event->CanEndEventNow(); };
  const auto& events = liveOpsEvents->ActiveEvents();
  if (events != listedEvents || std::ranges::any_of(events, isOver)) RunToTheEnd(Refresh());
}

Task<> EventsScreen::Refresh() {
  if (std::exchange(refreshing, true)) co_return;
  co_await liveOpsEventsFrontEnd->UpdateEventStartsAndEnds();
  // The home screen can have started or ended some, too.
  const bool changed = liveOpsEvents->ActiveEvents() != listedEvents;
  if (changed && State() == ScreenState::Active) co_await PlayTransitionInFlow();
  refreshing = false;
}

Task<> EventsScreen::ShowLastPlay() {
  for (const Ref<EventElement>& element : std::vector(spawnedElements)) {
    const bool isThere = bool(element);  // an event can end while the result of another one is shown
    if (isThere && liveOpsEventsFrontEnd->IsLastPlayedEvent(*element->BaseEvent()))
      co_await element->ShowLastPlay(seasonGain);
  }
  liveOpsEventsFrontEnd->ClearLastStartedRhythmGame();
}

// Offers bonus cards that the player has not answered before. The box opener shows the currency and profile bars, which
// this tab hides.
void EventsScreen::TryShowBonusCardVideoAd() {
  if (!logic::ShopFlags(*featureFlags).BonusCardAdsInEventsTabEnabled() ||
      ftueTriggersSystem->HasAnyPopupsOrDialogEvents(config::FtueTriggerEventType::OnTriggerableEntered, kTriggerable))
    return;
  bonusCardsOffer->Refresh();
  bonusCardsOffer->PopBonusCardsRewardIfNecessary(
      {this, [this] {
         if (State() != ScreenState::Active) return;
         eventBus->Fire(SetCurrencyHUDVisibility{false});
         eventBus->Fire(SetProfileElementVisibility{false});
       }});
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
  listedEvents = liveOpsEvents->ActiveEvents();
  std::vector<Ref<logic::LiveOpsEvent>> events = listedEvents;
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
    element->SetupBase(*this, *event);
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

// Tickets can still be used for a short time after their event has ended.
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
  if (earliest && eventCurrencyTimer) eventCurrencyTimer->InitialiseWithDebugOffset(*earliest);
}

}  // namespace lumaro
