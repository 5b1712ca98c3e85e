/*
 * Drives real songs through the overlay's tabs and the console's menu, and checks the screens and
 * the song's clock. StartSong leaves the song in Playing, and from there each test goes on by
 * polling with Until. Three tests end at the results screen and the last one at the screen of the
 * menus. The objects of the song are looked up with FromCurrentSong, which gives null when there
 * is no song.
 */
#include "game/config/DeveloperSettings.h"
#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/devtools/qa/song/CurrentSong.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/beatmap/RhythmGameTweakables.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "game/rhythmgame/scoring/GameScoring.h"

namespace lumaro {

namespace {

class SongPanels : public QAOverlayTest {
 protected:
  static int Perfects() {
    // Find gives null when there is no entry for APLUS, and that reads as 0. A song must be
    // running, because the scoring object is used without a null check.
    const int* count = FromCurrentSong<GameScoring>()->ScoreTypeCounts().Find(config::ScoreType::APLUS);
    return count ? *count : 0;
  }
  void StartSong() {
    Tap("Page/Play");
    ASSERT_TRUE(Until([] {
      const auto* song = FromCurrentSong<GameController>();
      return song && song->CurrentState() == GameController::StateType::Playing;
    }));
  }
};

TEST_F(SongPanels, AFlawlessSongShowsItsCountsAndSkipsToItsEnd) {
  Ask<DeveloperSettings>().DebugSettings_RhythmGameAllFlawless.SetValue(true);
  StartSong();
  OpenTab("Scores");
  Tap("Handle");
  ASSERT_TRUE(Until([] { return Perfects() >= 5; }));
  OVConsole& console = **OVConsole::instance;
  console.SetVisible(true);
  Wait(0.1f);
  // The clock is read 0.1 s after the console opens, so that the pause has taken hold. Ten seconds
  // later it may differ by 0.1 at most.
  const double interrupted = FromCurrentSong<GameController>()->SongTime();
  Wait(10);
  EXPECT_NEAR(FromCurrentSong<GameController>()->SongTime(), interrupted, 0.1) << "it cannot play behind the console";
  console.SetVisible(false);
  // Counting on from the present number proves that play has resumed: with 7 before, 12 are
  // needed.
  const int before = Perfects();
  ASSERT_TRUE(Until([before] { return Perfects() >= before + 5; }));
  PressEntry("QA/Overlay", 0.1f);
  EXPECT_TRUE(Read(Panel()).starts_with(Concat("Judgements | Radiant+ | ", Perfects(), " | Bright | 0")))
      << Read(Panel());
  Picture("qa-scores");
  PressEntry("Song/Log the chart's overrides", 0);
  Tap("Page/Tabs/Playing");
  Tap("Skip 10 seconds");
  Tap("Skip to the end", 0);
  CloseOverlay();
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Picture("qa-song-end");
}

TEST_F(SongPanels, ASongThatTheConsoleHasPausedIsSkippedToo) {
  Ask<DeveloperSettings>().DebugSettings_RhythmGameAllFlawless.SetValue(true);
  StartSong();
  OVConsole& console = **OVConsole::instance;
  ASSERT_TRUE(Until([] { return !FromCurrentSong<VisibleInteractions>()->Held().empty(); }));
  console.SetVisible(true);  // in the middle of a long note
  Wait(0.5f);
  PressEntry("Song/Skip to the last notes", 0.1f);
  console.SetVisible(false);
  const auto* game = FromCurrentSong<GameController>();
  ASSERT_TRUE(Until([game] { return game->CurrentState() == GameController::StateType::Playing; }));
  // With a song that completes at 120 s, the clock must be past 110 s. The skip itself aims closer
  // to the end.
  EXPECT_GT(game->SongTime(), game->SongCompleteTime() - 10);
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
}

TEST_F(SongPanels, AFailedSongEndsInItsResults) {
  // StartSong would wait until Playing, but the first Fail has to arrive during SongIntro.
  Tap("Page/Play", 0);
  ASSERT_TRUE(Until([] {
    const auto* song = FromCurrentSong<GameController>();
    return song && song->CurrentState() == GameController::StateType::SongIntro;
  }));
  OpenTab("Playing");
  Tap("Fail", 0);  // the song has not started yet, so this does nothing
  Tap("Skip 10 seconds", 0);
  ASSERT_TRUE(
      Until([] { return FromCurrentSong<GameController>()->CurrentState() == GameController::StateType::Playing; }));
  Wait(1);
  Tap("Fail", 0);
  // The second Fail meets a song that has just been failed, and the results must still appear.
  Tap("Fail", 0);
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
}

TEST_F(SongPanels, ATesterLeavesTheTutorialsSongForTheMenus) {
  StartSong();
  PressEntry("Song/Log the lessons' state", 0);
  PressEntry("Song/Show/For beatmapping", 0);
  constexpr auto kWords = RhythmGameTweakables::Tweakable::AccuracyFeedback;
  auto* tweakables = FromCurrentSong<RhythmGameTweakables>();
  EXPECT_FALSE(tweakables->IsTweakableFullyActive(kWords));
  // Visuals and processing are both switched on before the tweakable is expected to count as fully
  // active.
  tweakables->EnableTweakableVisuals(kWords);
  tweakables->EnableTweakableProcessing(kWords);
  EXPECT_TRUE(tweakables->IsTweakableFullyActive(kWords));
  PressEntry("Song/Show/Everything", 0);
  auto* game = FromCurrentSong<GameController>();
  PressEntry("Song/Skip to the last notes", 0.1f);
  // For a song that completes at 120 s, this accepts 116.5 to 117.5 s.
  EXPECT_NEAR(game->SongTime(), game->SongCompleteTime() - 3, 0.5);
  PressEntry("Cheats/Skip the tutorial and go home");
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  // The song is gone now, so the pointers taken from it above must not be used after this.
  EXPECT_FALSE(FromCurrentSong<GameController>());
}

}  // namespace

}  // namespace lumaro
