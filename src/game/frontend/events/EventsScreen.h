#pragma once
#include "game/ui/input/BackKey.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "model/assets.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class UserLiveOpsEvents;
class UserSeasons;
class VantorTime;
}  // namespace logic
class CurrencyHUD;
class CurrencyTotalizerElement;
class EventElement;
class FlowMultiToggle;
class InteractionLocker;
class LiveOpsEventsFrontEnd;
class MainMenuModel;
class TimeElement;
class TotaliserEventComingSoonElement;
struct SetMainMenuBackgroundEvent;

// The events tab: a card for each running event, the most important on top, and one for what is about to begin.
// An event that ends while the player looks on makes room for the next.
class EventsScreen final : public UIAnimationScreen {
 public:
  std::string AnalayticsTrackingName() const override { return "EventsScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  Task<> Refresh();
  Task<> CreateAndRemoveEventElements();
  Task<> CreateOrRemoveComingSoonElement();
  const liveopseventconfig::LiveOpsTotaliserEventTemplate* FindComingSoon() const;
  template <class T> Task<Ref<T>> CreateElement(Ptr<assets::EngineAsset> asset, Ref<RectTransform> parent);
  void UpdateEventCurrencyTimerDisplay();
  Task<> ShowLastPlay();

  Inject<InteractionLocker> interactionLocker;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuModel> mainMenuModel;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackgroundDispatcher;
  Inject<liveopseventconfig::LiveOpsEventConfig> liveOpsEventConfig;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VantorTime> vantorTime;
  Ref<CurrencyTotalizerElement> seasonPoints;  // one of the totalizers
  Ref<RectTransform> elementsContainer, comingSoonContainer;
  Ref<FlowMultiToggle> states;  // "EventsComingSoon", "HasEventCurrencyExpiringSoon"
  Ref<TimeElement> eventCurrencyTimer;
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;  // lent to the currency bar while it is shown
  std::vector<Ref<EventElement>> spawnedElements;
  Ref<TotaliserEventComingSoonElement> comingSoonElement;
  Ref<CurrencyHUD> currencyHud;
  bool refreshing = false;

 public:
  using Self = EventsScreen;
  using Authored = Fields<UIAnimationScreen, &Self::seasonPoints, &Self::elementsContainer, &Self::comingSoonContainer,
                          &Self::states, &Self::eventCurrencyTimer, &Self::currencyTotalizers>;
};

}  // namespace lumaro
