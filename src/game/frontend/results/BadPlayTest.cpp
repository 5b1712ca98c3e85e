// Tests songs that are played badly, that teach something, and that the player leaves.
#include "engine/audio/AudioEngine.h"
#include "engine/input/TouchDevice.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/results/WholePlayGameForTests.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

namespace {

class BadPlayTest : public WholePlayTest {
 protected:
  void Choose(std::string_view label) {
    Own(label);
    Ask<PlaySongScreenController>().SetSong(Beatmap(label), vantor::model::SongSelectSourceType::SongCollection);
    Wait(1);
  }
  void GiveGems() {
    Cheat(vantor::commands::CheatType::Currency, Ask<logic::UserCurrencies>().HardCurrencyDefinition()->id, 5000);
  }
  bool IsFailed() { return Shown<RhythmGameContinueScreen>() != nullptr; }
  bool TeachesWith(std::string_view words) {
    const std::vector<RhythmGameTutorialOverlay*> overlays = FindComponents<RhythmGameTutorialOverlay>();
    return !overlays.empty() && overlays[0]->IsOverlayVisible() &&
           Read(*overlays[0]->Owner()).find(words) != std::string::npos;
  }
};

}  // namespace

TEST_F(BadPlayTest, EveryKindOfNoteCanBeLost) {
  Choose("minnows_pro");
  StartSong();
  std::set<std::string> words;  // that judge the notes on the track
  const ScriptedFinger::Skill badSkills[] = {{.leavesOut = 3}, {.liftsEarly = true, .swipesWrong = true}};
  for (const ScriptedFinger::Skill& skill : badSkills) {
    if (&skill != badSkills) {
      finger->Forget();
      Tap("Buttons/Again", 0);
      ASSERT_TRUE(Reaches(State::Playing));
    }
    finger->PlaySong(skill);
    const auto readUntilResults = [&] {
      for (const auto* judgement : FindComponents<AccuracyFeedbackText>())
        if (judgement->ActiveAndEnabled()) words.insert(Read(*judgement->Owner()));
      return Shown<SongResultsScreen>() != nullptr;
    };
    ASSERT_TRUE(Until(readUntilResults, 200));
    Wait(6);
    EXPECT_EQ(Result().GameResult->ResultType, vantor::commands::SongResultType::TotallyComplete);
    EXPECT_EQ(Result().GameResult->InteractionTypeCounts.size(), 6u) << "the beatmap has every kind of note";
    EXPECT_GT(Result().GameResult->ScoreTypeCounts[ScoreType::Miss], 0);
  }
  EXPECT_TRUE(words.contains("Miss"));
}

TEST_F(BadPlayTest, EveryKindOfNoteCanFailTheSong) {
  Choose("minnows_pro");
  Ask<config::GameConfig>().Gameplay->softFailEnabled = false;
  GiveGems();
  StartSong();
  finger->PlaySong({.liftsEarly = true, .swipesWrong = true});
  for (int fail = 0; fail < 6; ++fail) {
    ASSERT_TRUE(Until([this] { return IsFailed(); }, 60)) << fail;
    finger->Forget();
    Wait(1);
    Tap("Buttons/Continue", 0);
    ASSERT_TRUE(Reaches(State::Playing)) << fail;
    finger->PlaySong({.leavesOut = fail % 3 == 2 ? 3 : 0, .liftsEarly = fail % 3 == 1, .swipesWrong = fail % 3 == 0});
  }
}

TEST_F(BadPlayTest, WhoTapsEarlyOrMissesIsTaughtOverTheDarkenedTrack) {
  *AppConfig::SKIP_FTUE = false;  // only for the lessons inside the song
  config::FtueConfig& lessons = *Ask<config::GameConfig>().FtueConfig;
  lessons.gameplayFirstSongInteractiveTutorialRequirement_id = "never";
  lessons.gameplayEarlyTapTutorialRequirement_id = lessons.gameplayNoMissRequirement_id = "";
  Ask<config::GameConfig>().Gameplay->softFailEnabled = false;
  StartSong();
  finger->PlaySong({.late = -0.14});
  ASSERT_TRUE(Until([this] { return TeachesWith("line"); }, 60));
  Picture("lesson-early");
  finger->Forget();
  ASSERT_TRUE(Until([this] { return TeachesWith("or press "); }, 60)) << "it names the key of the lane";
  Picture("lesson-missed");
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
    for (int lane = 1; lane <= 3; ++lane) finger->TouchNow(phase, lane, /*finger=*/lane);
    Wait(0.1f);
  }
  finger->PlaySong({});
  EXPECT_TRUE(Until([this] { return !TeachesWith(""); }));
}

TEST_F(BadPlayTest, ASongCanBeLeftFromItsIntroAndAfterASecondQuestion) {
  TouchDevice::ActAsTouchScreen();
  Tap("Page/Play");
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameIntroHUD>() != nullptr; }));
  Wait(1);
  PressBack();
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }))
      << "no song was played, so it has no results";
  Wait(3);

  Tap("Page/Play");
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameIntroHUD>() != nullptr; }));
  Wait(1);
  finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  finger->TouchNow(TouchPhase::Began, /*lane=*/1, /*finger=*/0);
  finger->TouchNow(TouchPhase::Began, /*lane=*/3, /*finger=*/1);
  ASSERT_TRUE(Reaches(State::Playing));
  finger->TouchNow(TouchPhase::Ended, /*lane=*/1, /*finger=*/0);
  finger->TouchNow(TouchPhase::Ended, /*lane=*/3, /*finger=*/1);
  Wait(1);
  PressBack();
  Tap("Buttons/Quit");
  ASSERT_TRUE(Shown<RhythmGamePauseConfirmationScreen>());
  Picture("leave");
  PressBack();
  EXPECT_FALSE(Shown<RhythmGamePauseConfirmationScreen>());
  EXPECT_EQ(Game()->CurrentState(), State::Paused);
  Tap("Buttons/Quit");
  Tap("Buttons/Yes");
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
}

TEST_F(BadPlayTest, WithoutMusicTheSongEndsWithAMessageAndTheNextOneIsHeard) {
  Tap("Page/Play", 0);
  ASSERT_TRUE(Reaches(State::SongIntro));
  audio::StopAll();
  ASSERT_TRUE(Until([this] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Wait(1);
  Picture("no-music");
  Tap("A", 0);
  ComeHomeAgain();
  Tap("Page/Play", 0);
  EXPECT_TRUE(Reaches(State::Playing));
}

TEST_F(BadPlayTest, AFailedSongEndsWithItsCountdownAndLeadsToTheMenu) {
  auto& content = Ask<config::GameConfig>();
  content.Gameplay->softFailEnabled = false;
  content.TopOfFunnelConfig->RetryCountdown = 5;
  content.FtueConfig->freeGemSkipRequirement_id = "never";  // as after the first songs
  GiveGems();
  StartSong();
  finger->PlaySong({});
  ASSERT_TRUE(Until([this] { return Ask<GameScoring>().StageCount() > 0; }, 60)) << "the opening costs nothing";
  finger->Forget();
  ASSERT_TRUE(Until([this] { return IsFailed(); }));
  Wait(1);
  Picture("countdown");
  EXPECT_EQ(Read("Buttons/Continue"), "10") << "gems";
  EXPECT_EQ(Read("Countdown/Seconds"), "4");
  Tap("WatchAd", 0);
  ASSERT_TRUE(Reaches(State::Playing));
  ASSERT_TRUE(Until([this] { return IsFailed(); }));
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(6);
  EXPECT_EQ(Result().GameResult->ResultType, vantor::commands::SongResultType::Fail);
  Tap("Button_Continue", 2);
  ASSERT_TRUE(Shown<PlayNextSongScreen>());
  Tap("Home");
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

}  // namespace lumaro
