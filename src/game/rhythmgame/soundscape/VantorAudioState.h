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

// Changes the sound when the player goes to another part of the app, for example from the loading screen to the menus
// or to a song. Each part has one audio trigger for its start and one for its end. The sound banks define what these
// triggers do.
class VantorAudioState final : public Object {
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

  // The parts of the app. Starting one ends the previous one.
  void CompanyLogoBegin() { BeginAppFlow(eAppFlowState::CompanyLogo); }
  void CompanyLogoEnd() { EndAppFlow(); }
  void LoadingTitleBegin() { BeginAppFlow(eAppFlowState::LoadingTitle); }
  void AppLoadingBegin();  // waits until the title screen has disappeared, because that has its own sounds
  void FrontendLoading();
  void GameLoading(const logic::GameSetup& gameSetup, noxaudio::AudioTrigger* gameLoadingAudioTrigger = nullptr);
  void LoadingEnd();
  void AppFrontendBegin() { BeginAppFlow(eAppFlowState::Frontend); }
  void AppFrontendEnd() { EndAppFlow(); }
  void AppInGameBegin() { BeginAppFlow(eAppFlowState::InGame); }
  void AppInGameEnd() { EndAppFlow(); }

  // Changes the state within the menus. If the menus are not loaded yet, it stores the last request.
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
  // The state after opening a record box.
  eMenuAudioSubFlowState postGachaMenuAudioSubFlowState = eMenuAudioSubFlowState::None;
};

struct VantorAudioStateMenuSubFlowChangedEvent {
  VantorAudioState::eMenuAudioSubFlowState State = VantorAudioState::eMenuAudioSubFlowState::None;
  bool MenuAudioSubFlowStateStopsMusicInSound() const {
    return State == VantorAudioState::eMenuAudioSubFlowState::EventsTab;
  }
};

}  // namespace lumaro
