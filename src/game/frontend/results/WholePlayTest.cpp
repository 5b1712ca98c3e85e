#include "engine/app/ScriptedServices.h"
#include "engine/input/FingerKeys.h"
#include "engine/render/Camera.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/results/WholePlayGameForTests.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/TemporaryBeatmapCreator.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/hud/StreakMilestoneView.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Dial.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/song/GameSetup.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "model/config/boxes.h"
#include "model/config/common.h"
#include "model/config/flags.h"
#include "model/config/gameplay.h"
#include "model/config/notes.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"

namespace lumaro {

TEST_F(WholePlayTest, ARestartedSongIsANewAttemptThatCounts) {
  StartSong();
  PlayUntilStreak(12);
  Picture("playing");
  EXPECT_GT(Read("Circle/Score").size(), 1u) << "at least ten points";
  const std::string firstAttempt = Ask<logic::UserActiveRhythmGame>().ActiveGameUniqueId();
  PressBack();
  Picture("paused");
  Tap("Buttons/Restart");
  Picture("restart");
  const auto isHeard = [](std::string_view sound) {
    return std::ranges::any_of(
        Logger::Ring()->GetLatestLines(1'000), [&](const LogEntry& line) { return line.message.ends_with(sound); });
  };
  (*NoxAudio::Instance)->SetVerboseLogging(true);  // logs each sound
  Tap("Buttons/Yes", 0);
  ASSERT_TRUE(Reaches(State::Playing, /*patience=*/4)) << "on the music's cue, not after a timeout";
  EXPECT_TRUE(isHeard("LoadingRhythmGameToRhythmGame"));
  EXPECT_FALSE(isHeard("GameplayIntroInteractionComplete")) << "there was no intro";
  EXPECT_LT(Game()->SongTime(), 0.5);
  EXPECT_NE(Ask<logic::UserActiveRhythmGame>().ActiveGameUniqueId(), firstAttempt);
  EXPECT_EQ(Ask<logic::UserActiveRhythmGame>().ActiveGameUniqueId(), Ask<logic::GameSetup>().PlayId);
  Wait(0.1f);
  EXPECT_EQ(FindAll("Central/Circle").at(0)->GetComponent<Dial>()->Value(), 0) << "the streak ring";
  EXPECT_EQ(Read("Circle/Score"), "0");

  PlayUntilStreak(3);
  using Downloads = AppAssetBundleQueue::eActiveState;
  EXPECT_EQ(Ask<AppAssetBundleQueue>().ActiveState(), Downloads::PausedInGame);
  SkipToResults();
  EXPECT_EQ(Ask<AppAssetBundleQueue>().ActiveState(), Downloads::Active);
  EXPECT_FALSE(Ask<logic::UserActiveRhythmGame>().HasActiveGame());
  EXPECT_LT(Result().GameResult->MaxStreak, 12) << "the first attempt's streak does not count";
  EXPECT_EQ(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Ask<logic::GameSetup>().BeatMap.get())->PlayedCount, 1);
}

TEST_F(WholePlayTest, ASongIsHeardFromItsFirstNoteToItsResults) {
  StartSong();
  (*NoxAudio::Instance)->SetVerboseLogging(true);  // logs each sound
  Logger::Ring()->ClearLogRing(100'000);
  finger->PlaySong({});
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 200));
  Wait(6);
  std::set<std::string> heard;
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(100'000))
    heard.insert(line.message.substr(line.message.find(':') + 1));
  for (const char* sound : {"TapInteraction", "HoldInteractionStart", "HoldInteractionEnd", "FlickInteraction",
                            "StarInteraction", "StreakUp", "SongWon", "ResultsFlowEnter", "ScoreCounts"})
    EXPECT_TRUE(heard.contains(sound)) << sound;
  for (const char* sound : {"GradeReached", "NewBestScore"})
    EXPECT_FALSE(heard.contains(sound)) << sound << ": the fanfare of the perfect song is enough";
}

TEST_F(WholePlayTest, NoLayerOfASongIsDrawnByTwoCameras) {
  StartSong();
  int drawn = 0;
  for (const Camera* camera : Camera::All()) {
    EXPECT_EQ(camera->cullingMask & drawn, 0) << camera->Owner()->Name();
    drawn |= camera->cullingMask;
  }
}

TEST_F(WholePlayTest, ASongThatNobodyTouchesGivesNothing) {
  StartSong();
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 200));
  Wait(6);
  Picture("untouched");
  EXPECT_EQ(Result().GameResult->CheckpointReached, 3) << "the song reaches its stars by itself";
  EXPECT_EQ(Read("Score/Number"), "0");
  EXPECT_EQ(Read("Page/Rewards"), "");
}

TEST_F(WholePlayTest, TheGradeForADeluxeChartShowsItsSong) {
  for (const char* song : {"moths", "volcano", "ferry", "orchard"}) {  // enough stars for deluxe charts
    Own(song);
    Reach(song, /*gradeRank=*/3);
  }
  StartSong();
  finger->PlaySong({});
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 200));
  Wait(8);
  Picture("deluxe-earned");
  EXPECT_EQ(FindAll("Deluxe/Frame").size(), 1u);
}

// A hold that ends with a flick is judged twice, and a note that is swiped wrongly is not judged.
TEST_F(WholePlayTest, AnHonestPlayPassesTheCheckOfItsJudgements) {
  Ask<config::GameConfig>().Gameplay->validationEnabled = true;
  SessionContext::CurrentContainer()
      ->Create<TemporaryBeatmapCreator>()
      ->Begin()
      ->AddHoldFlick(1, 12, 14, FlickDirection::Up)
      .AddHoldFlick(3, 16, 18, FlickDirection::Up)
      .AddFlick(2, 20, FlickDirection::Up);
  StartSong();
  finger->PlaySong({.leavesOut = 3});
  finger->Swipe(20 * Ask<BeatmapInstance>().BeatIndexToSeconds(), 2, FlickDirection::Down);
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  EXPECT_EQ(Result().GameResult->ScoreTypeCounts.at(ScoreType::APLUS), 4);
  EXPECT_EQ(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Ask<logic::GameSetup>().BeatMap.get())->PlayedCount, 1);
}

TEST_F(WholePlayTest, WithoutSoftFailAMissedNoteIsContinuedOrEndsTheSong) {
  Ask<config::GameConfig>().Gameplay->softFailEnabled = false;
  StartSong();
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }));
  Picture("failed");
  Tap("Buttons/Continue", 0);
  ASSERT_TRUE(Reaches(State::Playing, /*patience=*/4));
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }));
  Tap("Buttons/End");
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(6);
  Picture("failed-results");
  EXPECT_EQ(Result().GameResult->ResultType, SongResultType::Fail);
  EXPECT_EQ(Result().SongCompletedData->Data->numContinues, 1);
}

TEST_F(WholePlayTest, CountedAttemptsAreFreeUntilTheyRunOut) {
  auto& content = Ask<config::GameConfig>();
  content.Gameplay->softFailEnabled = false;
  content.FeatureFlags->TavrinOnly_OverrideSongContinues_id = content.FeatureFlags->TrackSkinsEnabled_id;
  content.TopOfFunnelConfig->defaultAttemptsCountOverride = 2;
  StartSong();
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }));
  EXPECT_EQ(Read("Sheet/Title"), "Out of light");
  Tap("Buttons/Continue", 0);
  ASSERT_TRUE(Reaches(State::Playing, /*patience=*/4));
  finger->PlaySong({});
  ASSERT_TRUE(Until([this] { return Ask<GameScoring>().StageCount() > 0; }, 60)) << "the opening costs no attempt";
  finger->Forget();
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }));
  Picture("attempts");
  PressBack();
  ASSERT_TRUE(Shown<RhythmGameContinueScreen>()) << "the back key gives no answer";
  Tap("Buttons/Continue", 0);
  ASSERT_TRUE(Reaches(State::Playing, /*patience=*/4));
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }));
  Picture("no-attempts");
  EXPECT_TRUE(FindAll("Buttons/Continue").empty());
  Tap("Buttons/Over");
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
}

TEST_F(WholePlayTest, WithFullBoxSlotsTheRetryButtonSaysWhyNoSongStarts) {
  StartSong();
  SkipToResults();
  auto& content = Ask<config::GameConfig>();
  content.Config->HardGateEnabled = true;
  const config::GachaBoxTemplate& box = content.GachaBoxTemplates[1];  // the first one holds only one certain song
  for (int slot : {0, 1, 2}) Cheat(vantor::commands::CheatType::ForceGachaBox, slot, static_cast<int>(box.id));
  Tap("Buttons/Again");
  ASSERT_TRUE(Shown<CampaignBoxesFullHardGateDialogRhythmGame>());
  Picture("gated");
  Tap("Sheet/Buttons/Close");
  EXPECT_EQ(Game()->CurrentState(), State::Results);
  EXPECT_TRUE(CanTap("Buttons/Again"));
}

TEST_F(WholePlayTest, NoBoxIsCalledFullWhenAllSongsAreWon) {
  Cheat(vantor::commands::CheatType::UnlockAllSongs, 0);
  StartSong();
  SkipToResults();
  Picture("all-songs-won");
  EXPECT_TRUE(FindAll("Rewards/BoxesFull").empty());
}

TEST_F(WholePlayTest, ASongThatIsLeftHasResultsAndLeadsToTheNextOne) {
  Ask<DeveloperSettings>().DebugSettings_VerboseInputLogging.SetValue(true);
  Cheat(vantor::commands::CheatType::ForceGachaBox, 0,
        static_cast<int>(Ask<config::GameConfig>().GachaBoxTemplates[0].id));
  StartSong();
  const Ptr<config::BeatmapTemplate> first = Ask<logic::GameSetup>().BeatMap;
  PlayUntilStreak(3);
  PressEntry("Touch log", 0);
  PressBack();
  EXPECT_EQ(As<ScriptedShareSheet>(PlatformServices::Current().shareSheet.get())->shared.size(), 2u)
      << "the input log, twice";
  const std::string touches = Ask<GameInputLogger>().CreateLogCSV();
  EXPECT_TRUE(touches.starts_with(Concat("GotoRhythmGame Beatmap:", first->idLabel))) << touches;
  LeavePausedSong();
  ASSERT_TRUE(Shown<PlayNextSongScreen>());
  Picture("next-song");
  EXPECT_EQ(Read("Reason/Text"), "A full box is waiting in the menu");
  EXPECT_EQ(FindAll("Reason/Box/Picture").size(), 1u) << "with the picture of that box";
  Tap("Play");
  ASSERT_TRUE(Reaches(State::Playing));
  EXPECT_NE(Ask<logic::GameSetup>().BeatMap, first);
  EXPECT_EQ(Ask<logic::UserActiveRhythmGame>().ActiveGameUniqueId(), Ask<logic::GameSetup>().PlayId);
  SkipToResults();
  EXPECT_TRUE(CanTap("Buttons/Board")) << "the friends' scores were loaded, although home has not shown this song";
}

TEST_F(WholePlayTest, TheBackKeyPausesWhileNotesAreHeldAndTheSongSurvivesALongBreak) {
  StartSong();
  for (const FingerKey lane : {FingerKey::LeftLane, FingerKey::RightLane})
    FingerKeys::Tell({lane, /*isDown=*/true, TouchSource::CurrentTouchTime()});
  Wait(0.1f);
  PressBack();
  EXPECT_EQ(Game()->CurrentState(), State::Paused);
  for (const FingerKey lane : {FingerKey::LeftLane, FingerKey::RightLane})
    FingerKeys::Tell({lane, /*isDown=*/false, TouchSource::CurrentTouchTime()});
  FrameLoop::Pause(/*paused=*/true);
  StopSystemClockAt(SystemClock::Read() + TimeSpan::FromHours(2));
  FrameLoop::Pause(/*paused=*/false);
  Wait(1);
  PressBack();
  EXPECT_TRUE(Reaches(State::Playing));
}

TEST_F(WholePlayTest, ANightOfTheMachineOnlyPausesASongAndRestartsTheMenus) {
  const auto sleep = [] {  // the main loop notices it afterwards
    SimulateSleep(TimeSpan::FromHours(8));
    StopSystemClockAt(SystemClock::Read() + TimeSpan::FromHours(8));
    FrameLoop::Pause(/*paused=*/true);
    FrameLoop::Pause(/*paused=*/false);
  };
  const Ref<SessionContext> evening = *SessionContext::Current;
  StartSong();
  for (int night = 0; night < 2; ++night) {  // the second one begins while the song is rewound
    sleep();
    Wait(3);
    EXPECT_EQ(Game()->CurrentState(), State::Paused) << night;
    PressBack();
  }
  ASSERT_TRUE(Reaches(State::Playing));
  EXPECT_EQ(*SessionContext::Current, evening);
  SkipToResults();
  Tap("Button_Continue", 3);
  Tap("Home", 3);
  ASSERT_TRUE(IsHome());
  sleep();
  ComeHomeAgain();  // with the content of this morning
}

TEST_F(WholePlayTest, HomePlaysTheSongThatItShowsAfterOthersWereHeard) {
  StartSong();
  PressBack();
  auto& isDownloading = Ask<DeveloperSettings>().DebugSettings_PretendSongNotDownloaded;
  isDownloading.SetValue(true);
  LeavePausedSong();
  ASSERT_TRUE(Shown<PlayNextSongScreen>());
  EXPECT_EQ(Ask<MusicPlayer>().MusicState(), MusicPlayer::eMusicState::Results)
      << "the song before has no preview meanwhile";
  isDownloading.SetValue(false);
  Wait(0.5f);
  EXPECT_EQ(Ask<MusicPlayer>().MusicState(), MusicPlayer::eMusicState::Preview);
  const config::SongTemplate* offered = Ask<MusicPlayer>().CurrentPlayingSongTemplate();
  Tap("Home", 0);
  ASSERT_TRUE(Until(&IsHome));
  Wait(2);
  const config::SongTemplate* shown = Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->Song();
  ASSERT_NE(shown, offered);
  EXPECT_EQ(Ask<MusicPlayer>().CurrentPlayingSongTemplate(), shown);
}

TEST_F(WholePlayTest, HomeIsSilentUntilItsSongIsOnTheDevice) {
  StartSong();
  PressBack();
  Ask<DeveloperSettings>().DebugSettings_PretendSongNotDownloaded.SetValue(true);
  LeavePausedSong();
  Tap("Home", 0);
  ASSERT_TRUE(Until(&IsHome));
  Wait(1);
  EXPECT_FALSE(IsMusicPlaying());
}

TEST_F(WholePlayTest, NoOtherSongIsHeardWhileTheChosenOneIsNotOnTheDevice) {
  auto& music = Ask<AppMusicSelector>();
  auto& isDownloading = Ask<DeveloperSettings>().DebugSettings_PretendSongNotDownloaded;
  const Ptr<config::SongTemplate> first = music.SongTemplate();
  music.SelectMusic(Beatmap("moths")->Song());
  isDownloading.SetValue(true);
  music.SelectMusic(Beatmap("volcano")->Song());
  Wait(1);
  EXPECT_FALSE(IsMusicPlaying()) << "moths was still loading";
  isDownloading.SetValue(false);
  music.SelectMusic(first);
  Wait(1);
  EXPECT_TRUE(IsMusicPlaying());
  EXPECT_EQ(Ask<MusicPlayer>().CurrentPlayingSongTemplate(), first);
}

}  // namespace lumaro
