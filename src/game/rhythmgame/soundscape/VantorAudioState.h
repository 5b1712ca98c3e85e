#pragma once
#include "data/ConfigHandle.h"
#include "logic/song/GameSetup.h"
#include "model/noxaudio.h"

namespace lumaro {

struct CloseRecordBoxForNextPull;
struct FinishedOpeningRecordBox;
struct GameControllerAboutToQuitBeforeEnd;
struct GameControllerStateChangedEvent;
struct MainMenuControllerStateChangedEvent;
struct StartedOpeningRecordBox;
enum class MainMenuState;

// What the app sounds like follows where the player is: logos, loading, the menus and their tabs, boxes, a song and its
// result. Each place has a sound trigger for coming and one for leaving; what they do stands in the sound banks.
class VantorAudioState final : public Object, public IDiDestroyedHandler {
 public:
  enum class eAppFlowState { None, CompanyLogo, LoadingTitle, Loading, Frontend, InGame };
  enum class eMenuAudioSubFlowState {
    None,
    PlayTab,
    ShopTab,
    Gacha,
    LeaderboardTab,
    EventsTab,
    SocialTab,
    FtueOpener,
    GachaClaimed,
    LiveOpsLeaderboardEventResults,
    LiveOpsEventWheel,
    CustomisationsTab,
    LiveOpsTotaliserScreen
  };

  // The large places. Each begin ends the one before.
  void CompanyLogoBegin() { BeginAppFlow(eAppFlowState::CompanyLogo); }
  void CompanyLogoEnd() { EndAppFlow(); }
  void LoadingTitleBegin() { BeginAppFlow(eAppFlowState::LoadingTitle); }
  void AppLoadingBegin();  // not before the title has gone: that has sounds of its own
  void FrontendLoading();
  void GameLoading(const logic::GameSetup& gameSetup, noxaudio::AudioTrigger* gameLoadingAudioTrigger = nullptr);
  void LoadingEnd();
  void AppFrontendBegin() { BeginAppFlow(eAppFlowState::Frontend); }
  void AppFrontendEnd() { EndAppFlow(); }
  void AppInGameBegin() { BeginAppFlow(eAppFlowState::InGame); }
  void AppInGameEnd() { EndAppFlow(); }

  // Within the menus. Before they are there, the last request is remembered.
  void ChangeMenuAudioSubFlowState(eMenuAudioSubFlowState state);
  void GachaScreenEnter() { ChangeMenuAudioSubFlowState(eMenuAudioSubFlowState::Gacha); }
  void GachaScreenExit() { ChangeMenuAudioSubFlowState(postGachaMenuAudioSubFlowState); }
  void LiveOpsEventWheelEnter() { ChangeMenuAudioSubFlowState(eMenuAudioSubFlowState::LiveOpsEventWheel); }
  void LiveOpsLeaderboardEventResultsEnter() {
    ChangeMenuAudioSubFlowState(eMenuAudioSubFlowState::LiveOpsLeaderboardEventResults);
  }
  void SetForceMenuAudioSubFlowStateOnceLoaded(eMenuAudioSubFlowState forceState) {
    forceMenuAudioSubFlowStateOnceLoaded = forceState;
  }
  bool IsMenuLoaded() const { return menuLoaded; }
  eMenuAudioSubFlowState GetCurrentSubflowState() const { return menuAudioSubFlowState; }
  static eMenuAudioSubFlowState GetMenuAudioFlowState(MainMenuState mainMenuState);

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  using AppTrigger = noxaudio::AudioTrigger* (config::AudioTemplate::*)() const;

  void BeginAppFlow(eAppFlowState newAppFlowState);
  void EndAppFlow();
  void MenuLoaded();
  void LeaveMenu();
  void ExitCurrentMenuFlowState();
  void EnterNewMenuFlowState(eMenuAudioSubFlowState state);
  void Fire(noxaudio::AudioTrigger* trigger);
  void Fire(AppTrigger trigger);
  void Fire(std::initializer_list<AppTrigger> triggers);
  noxaudio::AudioTrigger* StartTrigger(noxaudio::AudioTrigger* (noxaudio::Settings::*trigger)() const);

  void OnGameState(const GameControllerStateChangedEvent& event);
  void OnAboutToQuit(const GameControllerAboutToQuitBeforeEnd& event);
  void OnBoxOpening(const StartedOpeningRecordBox& event);
  void OnNextBox(const CloseRecordBoxForNextPull&);
  void OnBoxesOpened(const FinishedOpeningRecordBox&) { GachaScreenExit(); }
  void OnMenuState(const MainMenuControllerStateChangedEvent& event);

  Inject<EventBus> eventBus;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<ConfigHandle<noxaudio::AudioConfig>> audioConfig;
  Inject<Signal<struct VantorAudioStateMenuSubFlowChangedEvent>> menuSubFlowChanged;

  eAppFlowState appFlowState = eAppFlowState::None;
  bool hasPlayedLoadingTitle = false, menuLoaded = false;
  eMenuAudioSubFlowState menuAudioSubFlowState = eMenuAudioSubFlowState::None;
  eMenuAudioSubFlowState menuAudioSubFlowStateOnceLoaded = eMenuAudioSubFlowState::None;
  eMenuAudioSubFlowState forceMenuAudioSubFlowStateOnceLoaded = eMenuAudioSubFlowState::None;
  eMenuAudioSubFlowState postGachaMenuAudioSubFlowState = eMenuAudioSubFlowState::None;  // where a box leads back to
};

struct VantorAudioStateMenuSubFlowChangedEvent {
  VantorAudioState::eMenuAudioSubFlowState State = VantorAudioState::eMenuAudioSubFlowState::None;
  bool MenuAudioSubFlowStateStopsMusicInSound() const {
    return State == VantorAudioState::eMenuAudioSubFlowState::EventsTab;
  }
};

}  // namespace lumaro
