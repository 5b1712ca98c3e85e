#include <gtest/gtest.h>

#include "engine/input/FingerKeys.h"
#include "game/rhythmgame/play/GameBehaviourOptions.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/play/WholeSongForTests.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/requirements.h"

namespace lumaro {

class TutorialTest : public testing::Test, protected WholeSongForTests {
 protected:
  // Defines what the player still has to learn. A missing requirement counts as met.
  void Learn(bool firstSong, bool earlyTaps, bool misses) {
    auto plain = New<config::RequirementItem>(root);
    auto never = New<config::RequireAllOf>(root);
    never->allRequirements.Add(plain);
    never->inverted = true;
    unmet->id = "never";
    unmet->requirements.Add(never);
    game->SharedRequirements.Add(unmet);
    game->FtueConfig = ftue;
    if (!firstSong) ftue->set_gameplayFirstSongInteractiveTutorialRequirement(unmet.get());
    if (!earlyTaps) ftue->set_gameplayEarlyTapTutorialRequirement(unmet.get());
    if (!misses) ftue->set_gameplayNoMissRequirement(unmet.get());
    ftue->gameplayCountdownNumTiles = 2;
    ftue->gameplayCountdownNumBeats = 1;
    ftue->gameplayCountdownMaxCount = 2;
    ftue->gameplayCountdownTimeOffset = 0.1f;
    ftue->gameplayCountdownMissBeatMultiple = 1;
    ftue->gameplayFirstSongInteractiveOverlayBeats = 2;
    ftue->gameplayRewindOnMissOverlayDuration = 0.5f;
    ftue->gameplayEarlyTutorialTriggersAt = 2;
    ftue->gameplayEarlyTutorialScore = ScoreType::B;
    ftue->gameplayNoBlockAndStopForEarlyTapsTextDuration = 0.5f;
  }
  Ptr<config::FtueConfig> ftue = New<config::FtueConfig>(root);
  Ptr<config::RequirementTemplate> unmet = New<config::RequirementTemplate>(root);
};

TEST_F(TutorialTest, TheFirstSongWaitsForItsFirstTap) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 12).AddTap(3, 16).AddTap(2, 20);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  PlayFor(3);
  EXPECT_NEAR(controller->SongTime(), 4, 0.03) << "the song stands still";
  finger->TouchNow(TouchPhase::Began, 1);
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::WaitingForInputOnInteractions) << "that was another lane";
  finger->TouchNow(TouchPhase::Ended, 1);
  finger->TouchNow(TouchPhase::Began, 2);
  finger->TouchNow(TouchPhase::Ended, 2);  // a quick tap, within one frame
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(),
            "'Countdown_TapNow' wrong-lane APLUS 'Countdown_2' 'Countdown_1' 'Countdown_TapNow' APLUS 'Countdown_2' "
            "'Countdown_1' 'Countdown_TapNow' APLUS overlay] APLUS over 500 points, streak 4");
  EXPECT_EQ(reported->Told("tutorial.progress", {"tutorial_phase_id", "tutorial_phase_name", "notes_perfect_plus"}),
            "3 tap.paused 1, 4 tap.countdown_1 1, 5 tap.countdown_2 1");
}

TEST_F(TutorialTest, ATesterSkipsTheFirstSongWhileItWaits) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddTap(2, 8).AddTap(1, 12).AddTap(3, 160);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  controller->SkipToNearlyEndOfSong();
  PlayFor(0.5);
  EXPECT_NEAR(controller->SongTime(), 78.5, 0.1);
}

TEST_F(TutorialTest, TheFirstNoteWaitsAlsoAfterALongFrame) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 12);
  StartSong();
  PlayUntil(3.9);
  PlayFor(0.9, {0.9f});
  PlayFor(1);
  EXPECT_EQ(controller->CurrentState(), State::WaitingForInputOnInteractions);
  EXPECT_NEAR(controller->SongTime(), 4, 0.03);
  finger->TouchNow(TouchPhase::Began, 2);
  PlayFor(0.1);
  EXPECT_EQ(Score(), "100 points, streak 1");
}

// The song stands still, so a press that waited for a long frame is not late.
TEST_F(TutorialTest, ThePressThatTheSongWaitsForIsPerfectAlsoInALongFrame) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 12);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  finger->TouchNow(TouchPhase::Began, 2);
  PlayFor(0.2, {0.2f});
  EXPECT_EQ(Score(), "100 points, streak 1");
}

TEST_F(TutorialTest, TheSwipeThatTheSongWaitsForIsPerfectAlsoInALongFrame) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddFlick(2, 8, FlickDirection::Up).AddTap(1, 12);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  for (const FingerKey key : {FingerKey::MiddleLane, FingerKey::Up})
    FingerKeys::Tell({key, /*isDown=*/true, TouchSource::CurrentTouchTime()});
  PlayFor(0.2, {0.2f});
  EXPECT_EQ(Score(), "100 points, streak 1");
}

TEST_F(TutorialTest, ARestartEndsTheLessonAndBeginsItAnew) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 12);
  StartSong();
  PlayUntil(1);
  story->pause.Dispatch();
  story->restart.Dispatch({});
  ReachState(State::WaitingForInputOnInteractions);
  EXPECT_EQ(story->Told(), "overlay] intro start [overlay 'FirstPlay_WaitForIt' hud 'Countdown_TapNow' ");
  finger->TouchNow(TouchPhase::Began, 2);
  PlayFor(0.1);
  EXPECT_EQ(Score(), "100 points, streak 1") << "the song waited for a note of the new attempt";
}

TEST_F(TutorialTest, ACountdownThatWasPausedBeginsAnew) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 14);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  finger->TouchNow(TouchPhase::Began, 2);
  finger->TouchNow(TouchPhase::Ended, 2);
  PlayUntil(6.1);
  EXPECT_EQ(story->Told(), "'Countdown_TapNow' APLUS 'Countdown_2' ");
  story->pause.Dispatch();
  story->resume.Dispatch();
  ReachState(State::Playing);
  PlayUntil(7);
  EXPECT_EQ(story->Told(), "'Countdown_2' 'Countdown_1' 'Countdown_TapNow' ");
}

TEST_F(TutorialTest, AfterAPauseTheSongWaitsAgainAndSaysForWhat) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddTap(2, 8).AddTap(1, 12).AddTap(3, 16).AddTap(2, 24);
  StartSong();
  for (const auto& [lane, lesson] : {std::pair(2, "Countdown_TapNow"), {1, "gameplay-fail-ftue-tap-message"}}) {
    ReachState(State::WaitingForInputOnInteractions);
    for (int pauses = 0; pauses < 2; ++pauses) {
      story->pause.Dispatch();
      story->resume.Dispatch();
      ReachState(State::Playing);
      ReachState(State::WaitingForInputOnInteractions);
      EXPECT_EQ(story->Instruction(), lesson);
    }
    finger->TouchNow(TouchPhase::Began, lane);
    finger->TouchNow(TouchPhase::Ended, lane);
    PlayFor(0.1);
    EXPECT_EQ(story->Instruction(), "");
  }
  ReachState(State::WaitingForInputOnInteractions);
  story->pause.Dispatch();
  story->resume.Dispatch();
  ReachState(State::Playing);
  finger->Tap(7.97, 3);  // before the song stops
  PlayUntil(8.1);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
  EXPECT_EQ(story->Instruction(), "");
}

TEST_F(TutorialTest, TheSongWaitsOnlyForTheNoteOfAChordThatWasNotHitYet) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/false);
  Notes().AddTap(1, 8).AddTap(3, 8).AddTap(2, 12);
  StartSong();
  finger->Tap(3.97, 1);
  ReachState(State::WaitingForInputOnInteractions);
  finger->TouchNow(TouchPhase::Began, 3, /*finger=*/1);
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
  EXPECT_EQ(Score(), "200 points, streak 2");
}

TEST_F(TutorialTest, AMissedNoteComesBackUntilItIsPlayed) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddTap(2, 8).AddTap(1, 12);
  StartSong();
  ReachState(State::WaitingForInputOnInteractions);
  EXPECT_NEAR(controller->SongTime(), 4, 0.03);
  finger->TouchNow(TouchPhase::Began, 2);
  finger->TouchNow(TouchPhase::Ended, 2);  // a quick tap, within one frame
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(
      story->Told() + Score(),
      "[overlay 'gameplay-fail-tap-message' 'gameplay-fail-ftue-tap-message' APLUS overlay] APLUS over 200 points, streak 2");
  EXPECT_EQ(reported->Told("tutorial.progress", {"tutorial_phase_id", "tutorial_phase_name"}), "4 tap.after.miss");
}

TEST_F(TutorialTest, ANoteThatWasPlayedAfterItsMissCountsAsPlayed) {
  Learn(/*firstSong=*/true, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddTap(2, 8).AddTap(1, 12).AddTap(3, 16);
  StartSong();
  for (const int lane : {2, 1}) {  // the song waits for the first note, and comes back to the second
    ReachState(State::WaitingForInputOnInteractions);
    finger->TouchNow(TouchPhase::Began, lane);
    finger->TouchNow(TouchPhase::Ended, lane);
    ReachState(State::Playing);
  }
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(scoring->ScoreTypeCounts().at(ScoreType::APLUS), 3);
  EXPECT_EQ(scoring->ScoreTypeCounts().at(ScoreType::Miss), 0);
}

TEST_F(TutorialTest, ALongNoteThatWasLetGoWhileTheSongWentBackIsPlayedAgain) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddTap(1, 8).AddHold(2, 8.5f, 14).AddTap(3, 20);
  StartSong();
  finger->Hold(4.25, 10, 2);
  ReachState(State::RewindForMiss);
  finger->TouchNow(TouchPhase::Ended, 2);
  finger->Forget();
  ReachState(State::WaitingForInputOnInteractions);
  finger->TouchNow(TouchPhase::Began, 1);
  finger->TouchNow(TouchPhase::Ended, 1);
  ReachState(State::Playing);
  ReachState(State::WaitingForInputOnInteractions);
  EXPECT_NEAR(controller->SongTime(), 4.25, 0.05) << "nobody has held it";
}

TEST_F(TutorialTest, ANoteThatIsMissedWhileALongOneIsHeldSendsTheSongBackOnce) {
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  game->Gameplay->softFailEnabled = false;
  Notes().AddHold(2, 8, 18).AddTap(1, 12).AddTap(3, 20);
  StartSong();
  finger->Hold(4, 9, 2);
  ReachState(State::WaitingForInputOnInteractions);
  EXPECT_NEAR(controller->SongTime(), 4, 0.03) << "where the long note begins";
  finger->Forget();
  Ref<ScriptedFinger> another = container.Create<ScriptedFinger>();  // the first one lifts when the song jumps
  another->TouchNow(TouchPhase::Began, 2);
  another->Hold(6, 6.05, 1, /*finger=*/1);
  another->Hold(10, 10.05, 3, /*finger=*/2);
  story->Told();
  ReachState(State::Results);
  EXPECT_EQ(story->Told(), "overlay] APLUS APLUS APLUS over ");
}

TEST_F(TutorialTest, TheSongWaitsOnlyForTheFirstOfTheNotesThatALongFrameHasMissed) {
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  game->Gameplay->softFailEnabled = false;
  Notes().AddTap(2, 8).AddTap(1, 9).AddTap(3, 16);
  StartSong();
  PlayUntil(4.3);
  PlayFor(1, {1});
  ReachState(State::WaitingForInputOnInteractions);
  finger->TouchNow(TouchPhase::Began, 2);
  finger->TouchNow(TouchPhase::Ended, 2);
  PlayFor(0.1);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
}

TEST_F(TutorialTest, ALongNoteThatWasOnlyTappedComesBackUntilItIsHeld) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddHold(2, 8, 12).AddTap(1, 16);
  StartSong();
  PlayUntil(4);
  finger->TouchNow(TouchPhase::Began, 2);
  PlayFor(0.1);
  finger->TouchNow(TouchPhase::Ended, 2);
  ReachState(State::RewindForMiss);
  PlayFor(1.5);
  EXPECT_EQ(container.Resolve<VisibleInteractions>()->All().size(), 1u) << "the player sees it come back";
  ReachState(State::WaitingForInputOnInteractions);
  EXPECT_EQ(story->Told(), "[overlay 'gameplay-fail-hold-message' 'gameplay-fail-ftue-hold-message' ")
      << "and no praise";
  EXPECT_NEAR(controller->SongTime(), 4, 0.1);
  Ref<ScriptedFinger> another = container.Create<ScriptedFinger>();  // the first one lifts when the song jumps
  another->TouchNow(TouchPhase::Began, 2);
  PlayFor(1.5);
  another->TouchNow(TouchPhase::Ended, 2);
  PlayFor(0.2);
  EXPECT_EQ(controller->CurrentState(), State::Playing) << "it was held long enough";
  EXPECT_NE(story->Told().find("APLUS"), std::string::npos);
}

TEST_F(TutorialTest, TheSongGoesOnForWhoOnlyEverTaps) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddHold(1, 8, 12).AddHold(3, 8, 12).AddFlick(2, 16, FlickDirection::Up);
  Notes().AddHoldFlick(1, 20, 24, FlickDirection::Up);
  StartSong();
  PlayUntil(4);
  int taps = 0;
  for (; controller->CurrentState() != State::Results; ++taps) {
    ASSERT_LT(taps, 20);
    for (const int lane : {1, 2, 3}) finger->TouchNow(TouchPhase::Began, lane, /*finger=*/lane);
    for (const int lane : {1, 2, 3}) {
      PlayFor(0.05);
      finger->TouchNow(TouchPhase::Ended, lane, /*finger=*/lane);
    }
    PlayFor(3);  // the song goes back
  }
  EXPECT_GE(taps, 9) << "each note comes back twice";
  EXPECT_EQ(scoring->ScoreTypeCounts().at(ScoreType::Miss), 2) << "the swipes";
}

TEST_F(TutorialTest, TheSongIsNotOverWhileItsLastNoteComesBack) {
  game->Gameplay->softFailEnabled = false;
  Learn(/*firstSong=*/false, /*earlyTaps=*/false, /*misses=*/true);
  Notes().AddHold(2, 8, 12);
  StartSong();
  finger->Tap(4, 2);
  ReachState(State::WaitingForInputOnInteractions);
  finger->Forget();
  Ref<ScriptedFinger> another = container.Create<ScriptedFinger>();
  another->TouchNow(TouchPhase::Began, 2);
  PlayFor(0.5);
  EXPECT_EQ(controller->CurrentState(), State::Playing);
}

TEST_F(TutorialTest, WhoKeepsTappingEarlyIsShownThePerfectZone) {
  Learn(/*firstSong=*/false, /*earlyTaps=*/true, /*misses=*/false);
  Notes().AddTap(2, 8).AddTap(1, 10).AddTap(3, 12).AddTap(2, 16);
  StartSong();
  finger->PlaySong({.late = -0.1});
  ReachState(State::Results);
  EXPECT_EQ(
      story->Told() + Score(),
      "B [overlay 'Instructions_PerfectZone' B overlay] B [overlay 'Instructions_PerfectZone' B over 250 points, streak 4");
  EXPECT_EQ(
      reported->Told("tutorial.progress", {"tutorial_phase_name"}), "tap.correction.overlay, tap.correction.overlay");
}

TEST_F(TutorialTest, TheLessonAboutEarlyTapsEndsAlsoIfTheSongNeedNotStop) {
  Learn(/*firstSong=*/false, /*earlyTaps=*/true, /*misses=*/false);
  ftue->gameplayBlockAndStopForEarlyTaps = true;
  ftue->gameplayEarlyTutorialOverlayDuration = 0.5f;
  Notes().AddTap(2, 8).AddTap(1, 10).AddTap(3, 12).AddTap(2, 20);
  StartSong();
  finger->Tap(3.9, 2);
  finger->Tap(4.9, 1);
  finger->Tap(5.98, 3);
  PlayUntil(8);
  EXPECT_EQ(story->Told(), "B [overlay 'Instructions_PerfectZone' B APLUS overlay] ");
}

}  // namespace lumaro
