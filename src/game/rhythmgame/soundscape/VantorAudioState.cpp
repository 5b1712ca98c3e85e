/*
 * Turns changes of place in the app into audio triggers that are posted on the event bus. One
 * state machine covers the parts of the app and is driven by direct calls to the Begin and End
 * methods. A second one covers the screens within the menus and is driven by events and direct
 * calls; it runs only while the first is in Frontend, and earlier requests wait for MenuLoaded.
 * Songs need no stored state, because OnGameState works from the pair of previous and new state.
 * The exit trigger of the old place goes out before the enter trigger of the new one.
 */
#include "game/rhythmgame/soundscape/VantorAudioState.h"

#include "game/app/events/MainMenuState.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

using Sounds = config::AudioTemplate;
using Menu = VantorAudioState::eMenuAudioSubFlowState;
using State = GameController::StateType;

static constexpr auto kAudioStateChannel = "Audio";

void VantorAudioState::OnInjected() {
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &VantorAudioState::OnGameState);
  eventBus->AddListener<GameControllerAboutToQuitBeforeEnd>(this, &VantorAudioState::OnAboutToQuit);
  eventBus->AddListener<StartedOpeningRecordBox>(this, &VantorAudioState::OnBoxOpening);
  eventBus->AddListener<CloseRecordBoxForNextPull>(this, &VantorAudioState::OnNextBox);
  eventBus->AddListener<FinishedOpeningRecordBox>(this, &VantorAudioState::OnBoxesOpened);
  eventBus->AddListener<MainMenuControllerStateChangedEvent>(this, &VantorAudioState::OnMenuState);
}

// ---- Triggers

void VantorAudioState::Fire(noxaudio::AudioTrigger* trigger) {
  // The other overloads end up here, so a trigger that is null in the configuration means silence
  // and callers need no check of their own.
  if (trigger) eventBus->Fire(PostAudioTrigger{trigger});
}

// Takes a pointer to a getter of the audio template and looks the trigger up at the moment of
// firing. It therefore uses the configuration that is loaded now, and stays silent if that has no
// audio part.
void VantorAudioState::Fire(AppTrigger trigger) {
  const auto& sounds = gameConfig->Data().Audio;
  if (sounds && trigger) Fire((*sounds.*trigger)());
}

// Fires in the order of the list, so callers put the exit trigger before the enter trigger.
void VantorAudioState::Fire(std::initializer_list<AppTrigger> triggers) {
  for (AppTrigger trigger : triggers) Fire(trigger);
}

// At the start of the app, the configuration from the server is not complete yet. This then uses the configuration in
// the app.
noxaudio::AudioTrigger* VantorAudioState::StartTrigger(noxaudio::AudioTrigger* (noxaudio::Settings::*trigger)() const) {
  // The baked configuration is also tried when the first one has settings but returns null for
  // this particular trigger.
  for (const noxaudio::AudioConfig* config : {&audioConfig->Data(), &audioConfig->BakedConfig()})
    if (noxaudio::AudioTrigger* found = config->Settings ? (*config->Settings.*trigger)() : nullptr) return found;
  return nullptr;
}

// ---- Parts of the app

void VantorAudioState::BeginAppFlow(eAppFlowState newAppFlowState) {
  Logger::LogCh(kAudioStateChannel,
                Concat("BeginAppFlow - Going from:", EnumName(appFlowState), " to:", EnumName(newAppFlowState)));
  // This must come before the assignment below, because EndAppFlow picks the exit trigger from the
  // old state and then sets the state to None. Beginning the current part again therefore ends and
  // restarts it.
  if (appFlowState != eAppFlowState::None) EndAppFlow();
  appFlowState = newAppFlowState;
  switch (appFlowState) {
    case eAppFlowState::None: return;
    case eAppFlowState::CompanyLogo: return Fire(StartTrigger(&noxaudio::Settings::CompanyLogoFlowEnterTrigger));
    case eAppFlowState::LoadingTitle: {
      noxaudio::AudioTrigger* logo = StartTrigger(&noxaudio::Settings::BootLogoFlowEnter);
      // The third choice for the title is the trigger in the game configuration, used when neither
      // audio configuration has one.
      return logo ? Fire(logo) : Fire(&Sounds::BootLogoFlowEnter);
    }
    case eAppFlowState::Loading: return Fire(&Sounds::LoadingFlowEnter);
    case eAppFlowState::Frontend: return MenuLoaded();
    case eAppFlowState::InGame: return Fire(&Sounds::InGameFlowEnter);
  }
}

void VantorAudioState::EndAppFlow() {
  Logger::LogCh(kAudioStateChannel, Concat("EndAppFlow - Ending AppFlowState:", EnumName(appFlowState)));
  // The state is already None when the exit trigger fires, so a second call without a new Begin
  // posts nothing.
  switch (std::exchange(appFlowState, eAppFlowState::None)) {
    case eAppFlowState::None: return;
    case eAppFlowState::CompanyLogo: return Fire(StartTrigger(&noxaudio::Settings::CompanyLogoFlowExitTrigger));
    case eAppFlowState::LoadingTitle: {
      noxaudio::AudioTrigger* logo = StartTrigger(&noxaudio::Settings::BootLogoFlowExit);
      return logo ? Fire(logo) : Fire(&Sounds::BootLogoFlowExit);
    }
    case eAppFlowState::Loading: return Fire(&Sounds::LoadingFlowExit);
    case eAppFlowState::Frontend: return LeaveMenu();
    case eAppFlowState::InGame: return Fire(&Sounds::InGameFlowExit);
  }
}

// Does nothing until LoadingEnd has run once, so the first loading stays within the title's
// sounds. A repeated call during Loading is ignored too, as BeginAppFlow would otherwise play the
// exit and enter triggers again.
void VantorAudioState::AppLoadingBegin() {
  if (hasPlayedLoadingTitle && appFlowState != eAppFlowState::Loading) BeginAppFlow(eAppFlowState::Loading);
}

// The trigger for the direction goes out first, even if AppLoadingBegin then decides not to start
// the loading part.
void VantorAudioState::FrontendLoading() {
  Fire(&Sounds::LoadingRhythmGameToFrontend);
  AppLoadingBegin();
}

// Chooses by the type of the live event that the song belongs to. A setup whose event is none of
// the three types counts as regular play.
static auto GameplayModeOf(const logic::GameSetup& setup) {
  const auto& event = setup.AssociatedLiveOpsEvent;
  if (As<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(event)) return &Sounds::GameplayModeLeaderboardEvent;
  if (As<liveopseventconfig::LiveOpsSongShuffleEventTemplate>(event)) return &Sounds::GameplayModeDailyShuffle;
  if (As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(event)) return &Sounds::GameplayModeTotaliserEvent;
  return &Sounds::GameplayModeRegular;
}

// Posts what is being loaded before the loading part starts: first the transition, where the
// caller's own trigger replaces the standard one, then the kind of beatmap, then the game mode.
void VantorAudioState::GameLoading(const logic::GameSetup& gameSetup, noxaudio::AudioTrigger* gameLoadingAudioTrigger) {
  if (gameLoadingAudioTrigger) Fire(gameLoadingAudioTrigger);
  else Fire(&Sounds::LoadingFrontendToRhythmGame);
  Fire({gameSetup.IsProMode ? &Sounds::LoadingDeluxeBeatmap : &Sounds::LoadingStandardBeatmap,
        GameplayModeOf(gameSetup)});
  AppLoadingBegin();
}

// The flag is never cleared again, so from here on each loading has the Loading part with its own
// sounds. EndAppFlow ends whichever part is current, be it the title or Loading.
void VantorAudioState::LoadingEnd() {
  hasPlayedLoadingTitle = true;
  EndAppFlow();
}

// ---- Menus

struct MenuTriggers {
  Menu state;
  noxaudio::AudioTrigger* (Sounds::*enter)() const;
  noxaudio::AudioTrigger* (Sounds::*exit)() const;
};
// None and GachaClaimed have no row here. TriggersOf returns null for them, so entering or leaving
// them is silent but still changes the state.
static constexpr MenuTriggers kMenuTriggers[] = {
    {Menu::PlayTab, &Sounds::PlaySongFlowEnter, &Sounds::PlaySongFlowExit},
    {Menu::ShopTab, &Sounds::ShopFlowEnter, &Sounds::ShopFlowExit},
    {Menu::Gacha, &Sounds::GachaEnter, &Sounds::GachaExit},
    {Menu::LeaderboardTab, &Sounds::LeaderboardFlowEnter, &Sounds::LeaderboardFlowExit},
    {Menu::EventsTab, &Sounds::EventsFlowEnter, &Sounds::EventsFlowExit},
    {Menu::SocialTab, &Sounds::SocialHubFlowEnter, &Sounds::SocialHubFlowExit},
    {Menu::FtueOpener, &Sounds::FtueOpenerFlowEnter, &Sounds::FtueOpenerFlowExit},
    {Menu::LiveOpsLeaderboardEventResults, &Sounds::LiveOpsLeaderboardEventResultsEnter,
     &Sounds::LiveOpsLeaderboardEventResultsExit},
    {Menu::LiveOpsEventWheel, &Sounds::LiveOpsEventWheelEnter, &Sounds::LiveOpsEventWheelExit},
    {Menu::CustomisationsTab, &Sounds::CustomisationsFlowEnter, &Sounds::CustomisationsFlowExit},
    {Menu::LiveOpsTotaliserScreen, &Sounds::LiveOpsTotaliserEventEnter, &Sounds::LiveOpsTotaliserEventExit}};

static const MenuTriggers* TriggersOf(Menu state) {  // returns null if this state has no sounds of its own
  auto found = std::ranges::find(kMenuTriggers, state, &MenuTriggers::state);
  return found == std::end(kMenuTriggers) ? nullptr : found;
}

// Enters the menus as a whole and then the screen within them. A forced state wins over the stored
// request and is used up by it: with PlayTab stored and EventsTab forced, EventsTab is entered,
// and the next loading is free again.
void VantorAudioState::MenuLoaded() {
  Fire(&Sounds::MainMenuFlowEnter);
  // Must be set before the call below, which would otherwise store the state instead of entering
  // it.
  menuLoaded = true;
  const Menu forced = std::exchange(forceMenuAudioSubFlowStateOnceLoaded, Menu::None);
  ChangeMenuAudioSubFlowState(forced == Menu::None ? menuAudioSubFlowStateOnceLoaded : forced);
}

// Mirrors MenuLoaded: the screen's exit trigger comes first, then that of the menus. A forced
// state is kept, so it can be set before the menus are left and still apply when they load again.
void VantorAudioState::LeaveMenu() {
  ExitCurrentMenuFlowState();
  menuAudioSubFlowState = menuAudioSubFlowStateOnceLoaded = Menu::None;
  menuLoaded = false;
  Fire(&Sounds::MainMenuFlowExit);
}

void VantorAudioState::ChangeMenuAudioSubFlowState(Menu state) {
  // Asking for the current screen again must not restart its sounds.
  if (state == menuAudioSubFlowState) return;
  if (!menuLoaded) {
    menuAudioSubFlowStateOnceLoaded = state;
    return;
  }
  // This fires the exit trigger but leaves menuAudioSubFlowState as it was, so the check below
  // still sees the screen that the player comes from.
  ExitCurrentMenuFlowState();
  // Opening boxes from the totaliser screen leads back to that screen. This replaces the
  // destination that OnBoxOpening set just before.
  if (state == Menu::Gacha && menuAudioSubFlowState == Menu::LiveOpsTotaliserScreen)
    postGachaMenuAudioSubFlowState = menuAudioSubFlowState;
  EnterNewMenuFlowState(state);
}

void VantorAudioState::ExitCurrentMenuFlowState() {
  Logger::LogCh(kAudioStateChannel, Concat("ExitCurrentMenuFlowState - Leaving:", EnumName(menuAudioSubFlowState)));
  if (const MenuTriggers* triggers = TriggersOf(menuAudioSubFlowState)) Fire(triggers->exit);
}

void VantorAudioState::EnterNewMenuFlowState(Menu state) {
  Logger::LogCh(kAudioStateChannel, Concat("EnterNewMenuFlowState - Going to:", EnumName(state)));
  if (const MenuTriggers* triggers = TriggersOf(state)) Fire(triggers->enter);
  // The state is stored before the dispatch, so a listener that calls GetCurrentSubflowState gets
  // the new one.
  menuAudioSubFlowState = state;
  menuSubFlowChanged->Dispatch({state});
}

Menu VantorAudioState::GetMenuAudioFlowState(MainMenuState mainMenuState) {
  switch (mainMenuState) {
    case MainMenuState::PlaySong: return Menu::PlayTab;
    case MainMenuState::Social: return Menu::SocialTab;
    case MainMenuState::Shop: return Menu::ShopTab;
    case MainMenuState::Events: return Menu::EventsTab;
    case MainMenuState::League: return Menu::LeaderboardTab;
    case MainMenuState::FtueOpener: return Menu::FtueOpener;
    case MainMenuState::Customisations: return Menu::CustomisationsTab;
  }
  // A menu state without a case above maps to None, which has no triggers, so the previous
  // screen's sounds end and no others start.
  return Menu::None;
}

void VantorAudioState::OnMenuState(const MainMenuControllerStateChangedEvent& event) {
  ChangeMenuAudioSubFlowState(GetMenuAudioFlowState(event.State));
}

// Sets the state that GachaScreenExit will return to. This must happen before GachaScreenEnter,
// which may replace it for the totaliser screen. GachaClaimed has no sounds of its own, so
// returning to it plays just the exit trigger of Gacha.
void VantorAudioState::OnBoxOpening(const StartedOpeningRecordBox& event) {
  const bool comesFromWheel = event.PostOpenRecordBoxDestination == PostOpenRecordBoxDestinationType::EventWheel;
  postGachaMenuAudioSubFlowState = comesFromWheel ? Menu::LiveOpsEventWheel : Menu::GachaClaimed;
  GachaScreenEnter();
}

// The state stays Gacha between two boxes; this is a single sound and not a change of screen.
void VantorAudioState::OnNextBox(const CloseRecordBoxForNextPull&) { Fire(&Sounds::GachaBoxOpeningBoxClosed); }

// ---- Songs

void VantorAudioState::OnGameState(const GameControllerStateChangedEvent& event) {
  const State before = event.PreviousState;
  // The prehold lasts from TutorialPopups to the end of SongIntro, whatever state comes next, so
  // its exit stands before the switch.
  if (before == State::SongIntro) Fire(&Sounds::PreholdFlowExit);
  switch (event.NewState) {
    case State::TutorialPopups:
      if (before == State::Retrying) Fire(&Sounds::RetryLoadExit);
      else if (before == State::Results) Fire(&Sounds::ResultsFlowExit);
      return Fire(&Sounds::PreholdFlowEnter);
    case State::WaitingForStart: return Fire(&Sounds::GameplayFlowEnter);
    case State::Playing:
      // Coming from WaitingForStart needs nothing here, because the gameplay flow was entered
      // there. After a fail it was left, so it has to be entered again.
      if (before == State::Failed || before == State::RewindForMiss)
        Fire({&Sounds::FailContinueFlowExit, &Sounds::GameplayFlowEnter});
      return;
    case State::Paused: return Fire(&Sounds::GameplayPause);
    case State::Failed:
    case State::RewindForMiss:
      if (before == State::Playing) Fire(&Sounds::GameplayFlowExit);
      return Fire(&Sounds::FailContinueFlowEnter);
    case State::SongCompleteWaitingForResults:
      if (before == State::Playing) Fire(&Sounds::GameplayFlowExit);
      return Fire(&Sounds::ResultsFlowEnter);
    case State::Results:
      // A song that is played to its end has entered the results flow in
      // SongCompleteWaitingForResults. These two branches are for songs that go to the results
      // straight from a pause or a fail.
      if (before == State::Paused) Fire({&Sounds::GameplayFlowExit, &Sounds::ResultsFlowEnter});
      else if (before == State::Failed) Fire({&Sounds::FailContinueFlowExit, &Sounds::ResultsFlowEnter});
      return;
    case State::CompleteTimeToQuit: return Fire(&Sounds::ResultsFlowExit);
    // The matching RetryLoadExit is fired when TutorialPopups follows this state.
    case State::Retrying:
      if (before == State::Results) Fire(&Sounds::ResultsFlowExit);
      return Fire(&Sounds::RetryLoadEnter);
    case State::Initialising:
    case State::SongIntro:
    case State::WaitingForInputOnInteractions: return;
  }
}

// Ends the prehold when the player quits during the intro. The other states fire nothing here.
void VantorAudioState::OnAboutToQuit(const GameControllerAboutToQuitBeforeEnd& event) {
  if (static_cast<State>(event.State) == State::SongIntro) Fire(&Sounds::PreholdFlowExit);
}

}  // namespace lumaro
