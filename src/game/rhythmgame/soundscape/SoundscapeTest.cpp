#include <gtest/gtest.h>

#include "core/storage/PrefsStorage.h"
#include "core/tasks/TaskRunner.h"
#include "engine/input/Fingers.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/audio/NoxAudio.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/rhythmgame/notes/InteractionSoundPlayer.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/soundscape/ResultsScreenMusicIdleTimeoutMonitor.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

using Sounds = config::AudioTemplate;
using Menu = VantorAudioState::eMenuAudioSubFlowState;
using State = GameController::StateType;

// Each trigger has a name. Heard() returns the names of those that were fired since the last call.
class SoundscapeTest : public testing::Test {
 protected:
  SoundscapeTest() {
    game->Audio = New<Sounds>(root);
    const std::pair<void (Sounds::*)(noxaudio::AudioTrigger*), const char*> names[] = {
        {&Sounds::set_BootLogoFlowEnter, "logo"},
        {&Sounds::set_BootLogoFlowExit, "/logo"},
        {&Sounds::set_LoadingFlowEnter, "loading"},
        {&Sounds::set_LoadingFlowExit, "/loading"},
        {&Sounds::set_MainMenuFlowEnter, "menu"},
        {&Sounds::set_MainMenuFlowExit, "/menu"},
        {&Sounds::set_ShopFlowEnter, "shop"},
        {&Sounds::set_ShopFlowExit, "/shop"},
        {&Sounds::set_SocialHubFlowEnter, "social"},
        {&Sounds::set_SocialHubFlowExit, "/social"},
        {&Sounds::set_GachaEnter, "box"},
        {&Sounds::set_GachaExit, "/box"},
        {&Sounds::set_LiveOpsEventWheelEnter, "wheel"},
        {&Sounds::set_LiveOpsEventWheelExit, "/wheel"},
        {&Sounds::set_InGameFlowEnter, "game"},
        {&Sounds::set_InGameFlowExit, "/game"},
        {&Sounds::set_PreholdFlowEnter, "intro"},
        {&Sounds::set_PreholdFlowExit, "/intro"},
        {&Sounds::set_GameplayFlowEnter, "play"},
        {&Sounds::set_GameplayFlowExit, "/play"},
        {&Sounds::set_GameplayPause, "pause"},
        {&Sounds::set_FailContinueFlowEnter, "fail"},
        {&Sounds::set_FailContinueFlowExit, "/fail"},
        {&Sounds::set_ResultsFlowEnter, "results"},
        {&Sounds::set_ResultsFlowExit, "/results"},
        {&Sounds::set_RetryLoadEnter, "retry"},
        {&Sounds::set_RetryLoadExit, "/retry"},
        {&Sounds::set_TapInteraction, "tap"},
        {&Sounds::set_HoldInteractionStart, "hold"},
        {&Sounds::set_HoldInteractionEnd, "/hold"},
        {&Sounds::set_FlickInteraction, "flick"},
        {&Sounds::set_StarInteraction, "star"},
        {&Sounds::set_BeatmappingInteraction, "click"},
        {&Sounds::set_PlayerActivityIdle, "idle"},
        {&Sounds::set_PlayerActivityResume, "/idle"}};
    for (auto [set, name] : names) {
      auto trigger = New<noxaudio::AudioTrigger>(root);
      trigger->id = static_cast<std::uint32_t>(triggers.size() + 1);
      trigger->idLabel = name;
      ((*game->Audio).*set)(trigger.get());
      triggers.push_back(trigger);
    }
    auto gameHandle = New<ConfigHandle<config::GameConfig>>(root, bakedRoot);
    gameHandle->Set(*game);
    auto soundsHandle = New<ConfigHandle<noxaudio::AudioConfig>>(root, bakedRoot);
    soundsHandle->Set(*New<noxaudio::AudioConfig>(root));
    container.Bind<config::GameConfig>().FromInstance(game);
    container.Bind<ConfigHandle<config::GameConfig>>().FromInstance(gameHandle);
    container.Bind<ConfigHandle<noxaudio::AudioConfig>>().FromInstance(soundsHandle);
    container.Bind<EventBus>();
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<DeviceSettings>()
        .FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>()))
        .And<DeveloperSettings>();
    container.Bind<logic::MetaAudioInfoDataProvider>();
    container.Bind<Signal<VantorAudioStateMenuSubFlowChangedEvent>>();
    container.Bind<VantorAudioState>();
    container.Bind<ResultsScreenMusicIdleTimeoutMonitor>();
    container.Initialize();
    audio = container.Resolve<VantorAudioState>();
    bus = container.Resolve<EventBus>();
    bus->AddListener<PostAudioTrigger>(
        {audio, [this](const PostAudioTrigger& fired) {
           heard += Concat(heard.empty() ? "" : " ", fired.AudioTrigger->idLabel);
         }});
  }
  void TearDown() override { container.Destroy(); }
  std::string Heard() { return std::exchange(heard, ""); }

  DrovikRoot root, bakedRoot;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  std::vector<Ptr<noxaudio::AudioTrigger>> triggers;
  DiContainer container;
  VantorAudioState* audio;
  EventBus* bus;
  std::string heard;
};

TEST_F(SoundscapeTest, EachPlaceEndsTheOneBefore) {
  audio->AppLoadingBegin();
  EXPECT_EQ(Heard(), "") << "the title has sounds of its own";
  audio->LoadingTitleBegin();
  audio->LoadingEnd();
  EXPECT_EQ(Heard(), "logo /logo");

  audio->AppLoadingBegin();
  audio->ChangeMenuAudioSubFlowState(Menu::ShopTab);
  audio->ChangeMenuAudioSubFlowState(Menu::SocialTab);
  audio->AppFrontendBegin();
  EXPECT_EQ(Heard(), "loading /loading menu social");
  bus->Fire(MainMenuControllerStateChangedEvent{MainMenuState::Shop});
  EXPECT_EQ(Heard(), "/social shop");
  audio->AppInGameBegin();
  EXPECT_EQ(Heard(), "/shop /menu game");
  audio->SetForceMenuAudioSubFlowStateOnceLoaded(Menu::ShopTab);
  audio->AppFrontendBegin();
  EXPECT_EQ(Heard(), "/game menu shop");
  audio->AppFrontendBegin();
  EXPECT_EQ(Heard(), "/shop /menu menu") << "forced only once";
  audio->AppInGameBegin();
  audio->AppInGameEnd();
  EXPECT_EQ(Heard(), "/menu game /game");
}

TEST_F(SoundscapeTest, ABoxLeadsBackToWhereItWasOpened) {
  audio->AppFrontendBegin();
  audio->ChangeMenuAudioSubFlowState(Menu::ShopTab);
  Heard();
  bus->Fire(StartedOpeningRecordBox{PostOpenRecordBoxDestinationType::EventWheel});
  bus->Fire(FinishedOpeningRecordBox{});
  EXPECT_EQ(Heard(), "/shop box /box wheel");
  bus->Fire(StartedOpeningRecordBox{});
  bus->Fire(FinishedOpeningRecordBox{});
  EXPECT_EQ(Heard(), "/wheel box /box");
  EXPECT_EQ(audio->GetCurrentSubflowState(), Menu::GachaClaimed);
}

TEST_F(SoundscapeTest, ASongIsHeardFromItsIntroToItsResult) {
  const struct {
    State from, to;
    const char* heard;
  } cases[] = {
      {State::Initialising, State::TutorialPopups, "intro"},
      {State::TutorialPopups, State::SongIntro, ""},
      {State::SongIntro, State::WaitingForStart, "/intro play"},
      {State::WaitingForStart, State::Playing, ""},
      {State::Playing, State::Paused, "pause"},
      {State::Playing, State::Failed, "/play fail"},
      {State::Failed, State::Playing, "/fail play"},
      {State::Playing, State::SongCompleteWaitingForResults, "/play results"},
      {State::SongCompleteWaitingForResults, State::Results, ""},
      {State::Playing, State::Results, ""},
      {State::Paused, State::Results, "/play results"},
      {State::Results, State::Retrying, "/results retry"},
      {State::Retrying, State::TutorialPopups, "/retry intro"},
      {State::Results, State::CompleteTimeToQuit, "/results"}};
  for (const auto& each : cases) {
    bus->Fire(GameControllerStateChangedEvent{each.to, each.from});
    EXPECT_EQ(Heard(), each.heard) << EnumName(each.from) << " to " << EnumName(each.to);
  }
}

TEST_F(SoundscapeTest, NotesAreHeardUnlessTheirSoundWouldComeTooLate) {
  const Ref<InteractionSoundPlayer> notes = container.Create<InteractionSoundPlayer>();
  DeviceSettings& device = *container.Resolve<DeviceSettings>();
  auto playAll = [&] {
    notes->PlayTap();
    notes->PlayHoldStart();
    notes->PlayHoldEnd();
    notes->PlayFlick();
    notes->PlayStarSound();
    notes->PlayRivalHitSound();
    return Heard();
  };
  EXPECT_EQ(playAll(), "star star") << "the player has not switched the others on";
  device.InteractionTouchAudioFeedback.SetValue(true);
  EXPECT_EQ(playAll(), "tap hold /hold flick star star");
  device.DebugSettings_BeatmapHoldEndInteractionSound.SetValue(false);
  EXPECT_EQ(playAll(), "tap hold flick star star");
  container.Resolve<logic::MetaAudioInfoDataProvider>()->UpdateCurrentData(
      {.AudioOutput = config::AudioOutputType::Bluetooth, .BluetoothOutputName = "Earbuds"});
  EXPECT_EQ(playAll(), "star star");

  device.DebugSettings_BeatmappingMode.SetValue(true);
  // The sound of the audio engine would only be played in the next frame.
  device.DebugSettings_BeatmapEngineAudioInteractionSound.SetValue(false);
  EXPECT_EQ(playAll(), "star star");
  device.DebugSettings_BeatmapperInteractionSounds.SetValue(true);
  EXPECT_EQ(playAll(), "click click click star star") << "authors hear where notes are";
}

TEST_F(SoundscapeTest, TheResultsMusicRestsWhenNobodyTouches) {
  auto* monitor = container.Resolve<ResultsScreenMusicIdleTimeoutMonitor>();
  auto wait = [&](int seconds) {
    for (int frame = 0; frame < seconds * 4; ++frame) {
      FrameLoop::Tick(0.25f);
      monitor->Update();
    }
  };
  monitor->StartMonitoring();
  FrameLoop::Tick(600);
  monitor->Update();
  wait(59);
  EXPECT_EQ(Heard(), "") << "the app was in the background";
  wait(2);
  EXPECT_EQ(Heard(), "idle");
  Fingers::Tell(0, /*down=*/true, {5, 5});
  wait(2);
  EXPECT_EQ(Heard(), "/idle");
  Fingers::Tell(0, /*down=*/false, {5, 5});
  game->Audio->PlayerTimeoutSeconds = 5;
  wait(7);
  Fingers::TellWheel({{5, 5}, {0, 20}});
  wait(1);
  EXPECT_EQ(Heard(), "idle /idle") << "the player scrolls";
  wait(7);
  monitor->StopMonitoring();
  wait(7);
  EXPECT_EQ(Heard(), "idle /idle");
}

}  // namespace lumaro
