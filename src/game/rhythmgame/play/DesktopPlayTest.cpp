// Tests songs on a desktop, where the player uses keys and the window can lose the focus.
#include <gtest/gtest.h>

#include "core/time/StoppedSystemClock.h"
#include "engine/audio/SoundsForTests.h"
#include "engine/input/FingerKeys.h"
#include "engine/input/WindowFocus.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/play/WholeSongForTests.h"

namespace lumaro {

namespace {

using enum FingerKey;

class DesktopPlayTest : public testing::Test, protected WholeSongForTests {
 protected:
  struct Press {
    FingerKey key;
    double from, to;  // seconds of the song; a beat takes 0.5 s
  };

  // Key events arrive between frames. Each has its exact time.
  std::string PlayKeys(const std::vector<Press>& presses, float frame = 1 / 60.0f) {
    std::multimap<double, FingerKeyEvent> events;
    for (const Press& press : presses) {
      events.insert({press.from, {press.key, /*isDown=*/true}});
      events.insert({press.to, {press.key, /*isDown=*/false}});
    }
    for (auto [songTime, event] : events) {
      while (controller->CurrentState() == State::Playing && controller->SongTime() + frame < songTime)
        FrameLoop::Tick(frame);
      event.timestamp = TouchSource::CurrentTouchTime() + (songTime - controller->SongTime()) * 1000;
      FingerKeys::Tell(event);
    }
    FrameLoop::Tick(frame);
    return Result();
  }
  std::string Result() {
    ReachState(State::Results);
    return story->Told() + Score();
  }
  void TellNow(FingerKey key, bool isDown) {
    FingerKeys::Tell({key, isDown, TouchSource::CurrentTouchTime()});
    FrameLoop::Tick(1 / 60.0f);
  }
};

TEST_F(DesktopPlayTest, KeysAloneReachTheScoreOfTheScriptedFinger) {
  Notes()
      .AddTap(1, 4)
      .AddTap(3, 4)
      .AddFlick(1, 6, FlickDirection::Up)
      .AddFlick(2, 8, FlickDirection::Down)
      .AddFlick(3, 10, FlickDirection::Left)
      .AddHold(1, 11, 13)
      .AddFlick(2, 12, FlickDirection::Right)
      .AddHoldFlick(2, 14, 16, FlickDirection::Left)
      .AddSwitchHold({{1, 18}, {1, 19}, {2, 20}, {2, 22}, {3, 23}, {3, 24}})
      .AddTap(1, 21)
      .AddSwitchHoldSwipe({{3, 26}, {2, 27}, {2, 28}}, FlickDirection::Up);
  StartSong();
  finger->PlaySong({});
  const std::string scripted = Result();
  finger->Forget();
  PlayAgain();
  EXPECT_EQ(
      PlayKeys(
          {{LeftLane, 2, 2.05},     {RightLane, 2, 2.05},   // two notes at the same time
           {LeftLane, 2.95, 3.05},  {Up, 3, 3.05},          // the arrow key is pressed after the lane's key
           {Down, 3.97, 4.05},      {MiddleLane, 4, 4.05},  // or before it
           {RightLane, 5, 5.05},    {Left, 5, 5.05},        // or at the same time
           {LeftLane, 5.5, 6.55},   {MiddleLane, 5.95, 6.05},
           {Right, 6, 6.05},                          // a flick during a hold in another lane
           {MiddleLane, 7, 8.05},   {Left, 8, 8.05},  // a hold with a flick
           {LeftLane, 9, 10},       {MiddleLane, 9.5, 11.5},
           {RightLane, 11, 12.05},   // a switch hold
           {LeftLane, 10.5, 10.55},  // a tap in another lane at the same time
           {RightLane, 13, 13.5},   {MiddleLane, 13.1, 14.05},
           {Up, 14, 14.05}}),  // a switch hold with a flick
      scripted);
  EXPECT_TRUE(scripted.ends_with("streak 13")) << scripted;
}

TEST_F(DesktopPlayTest, AKeyCountsAtItsOwnTimeAlsoInALongFrame) {
  Notes().AddTap(2, 4).AddTap(2, 6).AddTap(2, 8);
  StartSong();
  const std::string told = PlayKeys({{MiddleLane, 2, 2.05}, {MiddleLane, 3.06, 3.1}, {MiddleLane, 4, 4.05}}, 0.13f);
  EXPECT_TRUE(told.starts_with("APLUS A APLUS ")) << told;
}

TEST_F(DesktopPlayTest, KeysInOneLongFrameDoTheSameAsInShortOnes) {
  Notes().AddSwitchHold({{1, 4}, {2, 5}, {2, 8}}).AddTap(3, 12);
  StartSong();
  const std::vector<Press> presses = {{LeftLane, 2, 2.5}, {MiddleLane, 2.03, 4.05}, {RightLane, 6, 6.05}};
  const std::string told = PlayKeys(presses, 1 / 240.f);
  PlayAgain();
  EXPECT_EQ(PlayKeys(presses, 0.13f), told);
}

TEST_F(DesktopPlayTest, ASlideIsNotFollowedWithoutTheNextLanesKey) {
  Notes().AddSwitchHold({{1, 4}, {2, 5}, {3, 6}, {3, 10}});
  StartSong();
  PlayKeys({{LeftLane, 2, 2.5}, {MiddleLane, 2.1, 3}, {RightLane, 2.5, 5.05}});
  const int followed = scoring->TotalScore();
  PlayAgain();
  PlayKeys({{LeftLane, 2, 5.05}});
  EXPECT_LT(scoring->TotalScore(), followed);
}

TEST_F(DesktopPlayTest, AKeyIsJudgedInTheNextFrame) {
  Notes().AddTap(2, 4).AddTap(2, 8);
  StartSong();
  PlayUntil(2);
  TellNow(MiddleLane, /*isDown=*/true);
  EXPECT_EQ(story->Told(), "APLUS ");
}

TEST_F(DesktopPlayTest, AKeysHitSoundBeginsWithTheBlockAfterThatFrame) {
  const std::vector<std::uint8_t> bytes = engine::audio::Bank(
      R"({"sounds":[{"id":1,"media":"hit.wav"}], "events":[{"id":7,"do":[{"a":"play","sound":1}]}]})",
      {{"hit.wav", engine::audio::ClickWav(480)}});
  engine::audio::BankId bank = 0;
  ASSERT_EQ(engine::audio::LoadBank(bytes, bank), engine::audio::Result::Success);
  container.Resolve<DeviceSettings>()->InteractionTouchAudioFeedback.SetValue(true);
  Notes().AddTap(2, 4).AddTap(2, 8);
  StartSong();
  PlayUntil(2);
  TellNow(MiddleLane, /*isDown=*/true);
  std::array<float, 2> heard{};
  engine::audio::Advance(1, heard);
  EXPECT_GT(heard[0], 0);
  engine::audio::UnloadBank(bank);
}

TEST_F(DesktopPlayTest, LosingTheFocusPausesTheSongAndKeysThenMakeNoFingers) {
  Notes().AddTap(2, 8);
  StartSong();
  WindowFocus::Tell(/*hasFocus=*/false);
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::Paused);
  TellNow(MiddleLane, /*isDown=*/true);
  for (int id = 0; id < InputController::MAX_NUMBER_OF_TOUCHES; ++id)
    EXPECT_FALSE(container.Resolve<InputController>()->GetTouchInput(id).Active) << id;
}

TEST_F(DesktopPlayTest, AScreenLockerPausesTheSongAndTheVolumeKeyDoesNot) {
  Notes().AddTap(2, 20);
  StartSong();
  WindowFocus::TellKeysTaken(/*taken=*/true);
  PlayFor(1);
  WindowFocus::TellKeysTaken(/*taken=*/false);
  PlayFor(3);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
  WindowFocus::TellKeysTaken(/*taken=*/true);
  PlayFor(3);
  EXPECT_EQ(controller->CurrentState(), State::Paused);
}

TEST_F(DesktopPlayTest, TheSongPausesAfterTheMachineHasSlept) {
  Notes().AddTap(2, 8);
  StartSong();
  PlayFor(0.1);
  SimulateSleep(TimeSpan::FromMinutes(1));
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::Paused);

  story->resume.Dispatch();
  PlayFor(0.1);
  SimulateSleep(TimeSpan::FromSeconds(10));  // while the song is rewound
  PlayFor(3);
  EXPECT_EQ(controller->CurrentState(), State::Paused);
}

TEST_F(DesktopPlayTest, ASongWhoseIntroTheMachineSleptThroughPausesWhenItStarts) {
  Notes().AddTap(2, 8);
  ToItsEnd(start->Load());
  start->SetUp(container.Resolve<FlatTrack>());
  start->Begin();
  ReachState(State::SongIntro);
  SimulateSleep(TimeSpan::FromMinutes(1));
  ReachState(State::Paused);
  EXPECT_LT(controller->SongTime(), 0.1);
}

TEST_F(DesktopPlayTest, ASongThatIsBeingAuthoredPlaysOnWithoutTheFocus) {
  Notes().AddTap(2, 8);
  StartSong();
  container.Resolve<DeviceSettings>()->DebugSettings_BeatmappingMode.SetValue(true);
  WindowFocus::Tell(/*hasFocus=*/false);
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
}

}  // namespace

}  // namespace lumaro
