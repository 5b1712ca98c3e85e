#pragma once
#include "game/ui/input/BackKey.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"
#include "model/assets.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

namespace logic {
class LiveOpsEvent;
class VantorTime;
}  // namespace logic
class AudioFocusAreaController;
class BonusCardsOffer;
class CurrencyHUD;
class CurrencyTotalizerElement;
class EventElement;
class EventsScreenModel;
class FlowMultiToggle;
class FtueTriggersSystem;
class InteractionLocker;
class LiveOpsEventsFrontEnd;
class MainMenuModel;
class SeasonGainElement;
class TimeElement;
class TotaliserEventComingSoonElement;
struct SetMainMenuBackgroundEvent;

// The events tab. It lists a card for each running event, the most important one first, and one for an event that
// starts soon. The list updates itself when an event starts or ends.
class EventsScreen final : public UIAnimationScreen {
 public:
  bool ShowRewardsIfPossible = false;  // applies to the next ShowNews()
  // Starts and ends events, and shows what the last song has given. Then it may offer bonus cards for an ad. It runs
  // each time the tab has opened.
  Task<> ShowNews();

  std::string AnalayticsTrackingName() const override { return "EventsScreen"; }
  BackKey OnBackKey() override { return BackKey::BackToMain; }
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> TransitionOut() override;

 private:
  Task<> PlayTransitionInFlow();
  void SetFocusing(bool on);  // whether the card in the middle plays its songs
  Task<> Refresh();
  Task<> CreateAndRemoveEventElements();
  Task<> CreateOrRemoveComingSoonElement();
  const liveopseventconfig::LiveOpsTotaliserEventTemplate* FindComingSoon() const;
  template <class T> Task<Ref<T>> CreateElement(Ptr<assets::EngineAsset> asset, Ref<RectTransform> parent);
  void UpdateEventCurrencyTimerDisplay();
  Task<> ShowLastPlay();
  void TryShowBonusCardVideoAd();

  Inject<BonusCardsOffer> bonusCardsOffer;
  Inject<EventsScreenModel> eventsScreenModel;
  Inject<FtueTriggersSystem> ftueTriggersSystem;
  Inject<InteractionLocker> interactionLocker;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<MainMenuModel> mainMenuModel;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackgroundDispatcher;
  Inject<liveopseventconfig::LiveOpsEventConfig> liveOpsEventConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<logic::VantorTime> vantorTime;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<AudioFocusAreaController> audioFocusAreaController;  // can be null
  Ref<RectTransform> elementsContainer, comingSoonContainer;
  Ref<FlowMotion> animateInFromSong;  // played when the tab opens after a song
  Ref<FlowMultiToggle> states;        // "EventsComingSoon", "HasEventCurrencyExpiringSoon"
  Ref<SeasonGainElement> seasonGain;
  Ref<TimeElement> eventCurrencyTimer;                            // can be null
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;  // registered at CurrencyHUD while the tab is open
  std::vector<Ref<logic::LiveOpsEvent>> listedEvents;             // those that were active when the list was made
  std::vector<Ref<EventElement>> spawnedElements;
  Ref<TotaliserEventComingSoonElement> comingSoonElement;
  Ref<CurrencyHUD> currencyHud;
  bool refreshing = false;

 public:
  using Self = EventsScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::audioFocusAreaController, &Self::elementsContainer, &Self::comingSoonContainer,
             &Self::animateInFromSong, &Self::states, &Self::seasonGain, &Self::eventCurrencyTimer,
             &Self::currencyTotalizers>;
};

}  // namespace lumaro
