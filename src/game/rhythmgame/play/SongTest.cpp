#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "core/logging/LogRing.h"
#include "core/storage/AppFiles.h"
#include "engine/app/ScriptedServices.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/feedback/LaneFeedback.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/notes/GameInteractionSummaryGenerator.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/WholeSongForTests.h"
#include "game/rhythmgame/scoring/StreakColorData.h"
#include "model/config/flags.h"
#include "model/config/gameplay.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

class SongTest : public testing::Test, protected WholeSongForTests {
 protected:
  // One note of each kind. The last one is at 10 s.
  void WriteAllKinds() {
    Notes()
        .AddTap(2, 4)
        .AddHold(1, 6, 8)
        .AddFlick(3, 10, FlickDirection::Up)
        .AddHoldFlick(2, 12, 14, FlickDirection::Right)
        .AddSwitchHold({{1, 15}, {2, 16}, {3, 17}})
        .AddSwitchHoldSwipe({{3, 18}, {2, 19}}, FlickDirection::Up)
        .AddTap(1, 20)
        .AddTap(3, 20);
  }
  std::string PlayWith(const ScriptedFinger::Skill& skill) {
    finger->PlaySong(skill);
    ReachState(State::Results);
    return story->Told() + Score();
  }
};

TEST_F(SongTest, APerfectSongFromItsStartToItsResult) {
  WriteAllKinds();
  StartSong();
  EXPECT_EQ(PlayWith({}), "APLUS APLUS APLUS APLUS APLUS APLUS APLUS APLUS APLUS APLUS over 2140 points, streak 10");
  EXPECT_EQ(story->result->ResultType, SongResultType::TotallyComplete);
}

TEST_F(SongTest, SlipsCostWhatTheyShould) {
  const struct {
    const char* what;
    ScriptedFinger::Skill skill;
    const char* told;
  } cases[] = {
      {"early", {.late = -0.06}, "A A APLUS A APLUS APLUS APLUS APLUS A A over 1940 points, streak 10"},
      {"late", {.late = 0.06}, "A A APLUS A APLUS APLUS APLUS APLUS A A over 1940 points, streak 10"},
      {"every third note left out",
       {.leavesOut = 3},
       "APLUS APLUS APLUS APLUS APLUS APLUS APLUS over 740 points, streak 2"},
      {"lifts from what is held",
       {.liftsEarly = true},
       "APLUS APLUS APLUS APLUS APLUS APLUS APLUS APLUS over 920 points, streak 2"},
      {"swipes the wrong way",
       {.swipesWrong = true},
       "APLUS APLUS unfinished APLUS APLUS APLUS APLUS APLUS over 740 points, streak 2"}};
  WriteAllKinds();
  StartSong();
  for (auto& c : cases) {
    if (&c != cases) PlayAgain();
    EXPECT_EQ(PlayWith(c.skill), c.told) << c.what;
  }
}

TEST_F(SongTest, ASwipeNoteThatIsOnlyTappedIsAMissAndEndsTheStreak) {
  Notes().AddTap(2, 4).AddTap(2, 6).AddTap(2, 8).AddFlick(2, 10, FlickDirection::Up).AddTap(2, 12);
  StartSong();
  for (const double time : {2, 3, 4, 5, 6}) finger->Tap(time, 2);
  ReachState(State::Results);
  EXPECT_EQ(story->Told(), "APLUS APLUS APLUS unfinished APLUS over ");
  EXPECT_EQ(scoring->ScoreTypeCounts().at(ScoreType::Miss), 1);
  EXPECT_EQ(Score(), "400 points, streak 1");
}

TEST(StreakColours, EachMilestoneHasItsOwnAndTheTimeBeforeToo) {
  const auto settings = New<config::TopOfFunnelConfigTemplate>();
  settings->DefaultSongStreakColors = New<config::SongStreakColorDefaultsTemplate>();
  settings->DefaultSongStreakColors->DefaultBaseColor = "0000FF";
  settings->DefaultStreakColors = New<config::StreakColorTemplate>();
  settings->DefaultStreakColors->BaseColor = "FF0000";
  List<config::ScoringStreakMilestone> milestones;
  for (int i = 0; i < 2; ++i) milestones.Add(New<config::ScoringStreakMilestone>());
  milestones[0].MilestoneColors = New<config::StreakColorTemplate>();
  milestones[0].MilestoneColors->BaseColor = "00FF00";
  StreakColorData::Sources sources;
  sources.settings = settings;
  sources.milestones = &milestones;
  const auto colourAt = [&](int milestone) { return StreakColorData(milestone, sources).Colors().baseColor; };
  EXPECT_EQ(colourAt(-1), (Color{1, 0, 0}));
  EXPECT_EQ(colourAt(0), (Color{0, 1, 0}));
  EXPECT_EQ(colourAt(1), (Color{1, 1, 1})) << "it has none";

  List<config::RhythmGameVisualStreakTemplate> visuals;
  for (int i = 0; i < 2; ++i) visuals.Add(New<config::RhythmGameVisualStreakTemplate>());
  visuals[1].visualIntensityLevel = 3;
  sources.visualStreaks = &visuals;
  sources.defaultVisualStreak = New<config::RhythmGameVisualStreakTemplate>();
  sources.defaultVisualStreak->visualIntensityLevel = 5;
  EXPECT_EQ(StreakColorData(1, sources).VisualIntensityLevel(), 3);
  EXPECT_EQ(StreakColorData(2, sources).VisualIntensityLevel(), 5) << "the list has none for it";
}

TEST_F(SongTest, ATapIsJudgedByItsDistanceFromThePerfectMoment) {
  const double offsets[] = {-0.14, -0.1, -0.06, -0.03, 0, 0.03, 0.06, 0.1, 0.14, 0.3};
  auto& notes = Notes();
  for (int i = 0; i < 10; ++i) notes.AddTap(2, 4.f + 2 * i);
  StartSong();
  for (int i = 0; i < 10; ++i) finger->Tap(2 + i + offsets[i], 2);
  PlayUntil(13);
  EXPECT_EQ(story->Told(), "C B A APLUS APLUS APLUS A B C hit-nothing over ");
  EXPECT_EQ(Score(), "1015 points, streak 0");
}

TEST_F(SongTest, AFlickThatIsLostLeavesNoLaneLit) {
  Notes().AddFlick(2, 4, FlickDirection::Up).AddFlick(1, 8, FlickDirection::Up).AddTap(3, 16);
  StartSong();
  const auto& litNotes = container.Resolve<FlatTrack>()->litNotes;
  finger->Hold(2, 3, 2);
  PlayUntil(2.1);
  EXPECT_EQ(litNotes.size(), 1u);
  PlayUntil(2.8);
  EXPECT_TRUE(litNotes.empty()) << "held, but never swiped";
  finger->Swipe(4.3, 1, FlickDirection::Up);
  PlayUntil(5);
  EXPECT_TRUE(litNotes.empty()) << "swiped after it was missed";
  EXPECT_EQ(container.Resolve<FlatTrack>()->missedLanes, (std::vector{1, 0}));

  auto* lanes = container.Resolve<LaneFeedback>();
  lanes->ShowDynamicLaneFeedback(2, /*laneX=*/0.5f, ScoreType::A, 5);
  EXPECT_EQ(litNotes.size(), 1u);
  lanes->StopLaneFeedback(2, 5.1);
  EXPECT_TRUE(litNotes.empty());
}

TEST_F(SongTest, ALongNoteIsLitWhenAFingerSlidesToItFromAnother) {
  Notes().AddHold(1, 8, 12).AddHold(2, 8, 16).AddTap(3, 20);
  StartSong();
  PlayUntil(4);
  finger->TouchNow(TouchPhase::Began, 1);
  PlayFor(0.05);
  finger->TouchNow(TouchPhase::Moved, 2);
  PlayUntil(5);
  EXPECT_EQ(container.Resolve<FlatTrack>()->litNotes.size(), 1u);
}

TEST_F(SongTest, TheTwoDeprecatedKindsOfHoldArePlayedAsHolds) {
  Notes().AddHold(1, 4, 6).AddHold(2, 8, 10);
  auto& notes = chart->InteractionData;
  const auto& firstPoints = notes[0].DragInteractionData->InteractionPoints;
  notes[0].InteractionType = config::InteractionType::TapHold_Deprecated;
  notes[0].TapHoldInteractionData = New<config::TapHoldInteractionData>(root);
  notes[0].TapHoldInteractionData->StartPoint = &firstPoints[0];
  notes[0].TapHoldInteractionData->EndPoint = &firstPoints[1];
  notes[1].InteractionType = config::InteractionType::BendyHold_Deprecated;
  notes[1].BendyHoldInteractionData = New<config::BendyHoldInteractionData>(root);
  notes[1].BendyHoldInteractionData->InteractionPoints = notes[1].DragInteractionData->InteractionPoints;
  for (config::InteractionData& note : notes) note.DragInteractionData = nullptr;
  StartSong();
  EXPECT_EQ(PlayWith({}), "APLUS APLUS over 240 points, streak 2");
}

TEST_F(SongTest, AWrongNoteCanBeShownAsMissedWithoutScoringIt) {
  Notes().AddTap(1, 8);
  StartSong();
  Interaction& note = *container.Resolve<GameInteractionController>()->Interactions()[0];
  for (int laneIndex : {0, 2}) container.Resolve<TouchRouting>()->HitIncorrectInteraction(1, 1, note, 0, laneIndex);
  EXPECT_EQ(story->Told(), "hit-nothing wrong-lane ");
  EXPECT_EQ(scoring->NumOfMissTaps, 0);
  EXPECT_EQ(scoring->GetStartStreakMultiplierForInteraction(note), 1);
}

TEST_F(SongTest, TheInputLogSaysWhatBecameOfATouch) {
  Notes().AddTap(2, 8);
  StartSong();
  const Interaction& note = *container.Resolve<GameInteractionController>()->Interactions()[0];
  TouchInput touch(3);
  touch.Activate({10, 20, 0}, 0, 0);
  container.Resolve<DeveloperSettings>()->DebugSettings_VerboseInputGameLogging.SetValue(true);
  const Ref<GameInputLogger> log = container.Create<GameInputLogger>();
  log->NoTouchWrapperForTouch(touch, 1);
  log->TouchFailedToHitInteraction(touch, 1);
  log->InteractionInterestedInTouch(touch, 1, note);
  log->TouchStartNotWantedByInteraction(touch, 1, note);
  log->TouchTakenByInteraction(touch, 1, note);
  log->GameTouchLog(touch, note, " swiped:");
  log->InteractionLeftScreenAndFailed(note);
  log->InteractionFailedForIncompleteMovement(note);
  log->TouchBeforeInteraction(touch, EnumName(container.Resolve<GameController>()->CurrentState()), 1, 0.5f, 0.25f);
  std::string expected;
  const std::string noteText = "0 with Type:Tap with StartBeatIndex:8 on lane:1";
  for (const std::string& line :
       {std::string("Touch with Finger:3 on lane:1 had no touchWrapper, creating one"),
        std::string("Touch with Finger:3 on lane:1 failed to hit any interaction"),
        "Touch with Finger:3 on lane:1 is interested in by interaction:" + noteText,
        "Touch with Finger:3 on lane:1 is not wanted by interaction:" + noteText,
        "Touch with Finger:3 on lane:1 taken by interaction:" + noteText, "Touch with Finger:3 swiped:" + noteText,
        "Interaction Left Screen And Failed:" + noteText, "Interaction Failed for incomplete movement:" + noteText,
        std::string("Touch with Finger:3 on lane:1 is at spline point:0.5 but interaction highest point is 0.25 so "
                    "ignoring finger:3 start pos(10 20) last pos(10 20) game state:Playing")})
    expected += "," + line + ",,\n";
  EXPECT_EQ(log->CreateLogCSV(), expected + ",,,");
}

TEST_F(SongTest, DevelopersCanLogHowASwipeWasMeasured) {
  struct Reader final : ILogHandler {
    void HandleLog(int, const LogEntry& entry) override { swipes += entry.message.starts_with("HoldFlick Is Swipe"); }
    int swipes = 0;
  };
  const auto reader = std::make_shared<Reader>();
  Logger::Init({reader});
  const Ref<GameInputLogger> log = container.Create<GameInputLogger>();
  Notes().AddHoldFlick(1, 8, 10, FlickDirection::Up).AddHoldFlick(1, 12, 14, FlickDirection::Up);
  StartSong();
  finger->PlaySong({});
  PlayUntil(11 * kBeat);
  EXPECT_EQ(reader->swipes, 0);
  container.Resolve<DeveloperSettings>()->DebugSettings_VerboseInputLogging.SetValue(true);
  ReachState(State::Results);
  EXPECT_EQ(reader->swipes, 1);
  Logger::Destroy();
}

TEST_F(SongTest, ElevenFingersAtOnceHoldThreeNotes) {
  Notes().AddHold(1, 8, 10).AddHold(2, 8, 10).AddHold(3, 8, 10);
  StartSong();
  for (int i = 0; i < 11; ++i) finger->Hold(4, 5.1, i % 3 + 1, i);
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS APLUS APLUS over 360 points, streak 3");
}

TEST_F(SongTest, APausedSongGoesOnALittleEarlier) {
  Notes().AddTap(1, 6).AddTap(2, 8).AddTap(3, 10).AddTap(1, 12);
  StartSong();
  finger->PlaySong({});
  PlayUntil(4.2);
  story->pause.Dispatch();
  EXPECT_EQ(controller->CurrentState(), State::Paused);
  PlayFor(2);
  EXPECT_NEAR(controller->SongTime(), 4.2, 0.03);
  story->resume.Dispatch();
  story->resume.Dispatch();  // the player presses "resume" again
  ReachState(State::Playing);
  EXPECT_NEAR(controller->SongTime(), 3.2, 0.05);
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS APLUS APLUS APLUS over 500 points, streak 4");
}

TEST_F(SongTest, APauseBeforeTheSongGoesOnKeepsItPausedAtTheSamePlace) {
  Notes().AddTap(1, 20);
  StartSong();
  for (const double afterResume : {0.1, 0.21}) {  // while the notes move back, and while the music gets there
    PlayUntil(4.2);
    story->pause.Dispatch();
    story->resume.Dispatch();
    PlayFor(afterResume);
    story->pause.Dispatch();
    PlayFor(1);
    EXPECT_EQ(controller->CurrentState(), State::Paused) << afterResume;
    story->resume.Dispatch();
    ReachState(State::Playing);
    EXPECT_NEAR(controller->SongTime(), 3.2, 0.05) << afterResume;
  }
}

TEST_F(SongTest, HeadphonesThatAreSwitchedOnInAPauseHaveTheirOwnDelay) {
  std::optional<AudioOutput::Info>& output =
      static_cast<ScriptedAudioOutput&>(*PlatformServices::Current().audioOutput).info;
  const std::optional<AudioOutput::Info> speaker = output;
  auto& settings = *container.Resolve<DeviceSettings>();
  settings.BluetoothAudioCalibrationSeconds.SetValue(-0.2f);
  settings.BluetoothAudioCalibrationChangedByUser.SetValue(true);
  const auto& clock = *container.Resolve<BeatmapPlayer>();
  const auto delay = [&clock] { return clock.UnadjustedSongTime - clock.SongTime(); };
  Notes().AddTap(1, 10);
  StartSong();
  PlayUntil(4.2);
  EXPECT_NEAR(delay(), 0, 0.001);

  story->pause.Dispatch();
  output = AudioOutput::Info{{8}, {"Buds"}, 1};
  story->resume.Dispatch();
  ReachState(State::Playing);
  EXPECT_NEAR(controller->SongTime(), 3.2, 0.05);
  PlayFor(0.1);
  EXPECT_NEAR(delay(), 0.2, 0.001);

  ReachState(State::Results);
  output = speaker;
  PlayAgain();
  PlayFor(0.1);
  EXPECT_NEAR(delay(), 0, 0.001);
}

TEST_F(SongTest, ATesterSkipsAPausedSong) {
  Notes().AddTap(1, 60);
  StartSong();
  PlayUntil(4.2);
  story->pause.Dispatch();
  controller->SkipAhead(10);
  story->resume.Dispatch();
  ReachState(State::Playing);
  EXPECT_NEAR(controller->SongTime(), 13.2, 0.05);
}

TEST_F(SongTest, AMusicCueThatIsLostHoldsNeitherTheStartNorTheResults) {
  Notes().AddTap(1, 24);
  ToItsEnd(start->Load());
  start->SetUp(container.Resolve<FlatTrack>());
  start->Begin();
  auto& music = *container.Resolve<MusicPlayer>();
  for (const auto& [waiting, next] :
       {std::pair(State::WaitingForStart, State::Playing), {State::SongCompleteWaitingForResults, State::Results}}) {
    ReachState(waiting);
    music.ClearAllListeners();
    PlayFor(GameController::kLongestWaitForCue - 0.5);
    EXPECT_EQ(controller->CurrentState(), waiting);
    ReachState(next);
    finger->PlaySong({});
  }
  EXPECT_EQ(Score(), "100 points, streak 1");
}

TEST_F(SongTest, AnAppInTheBackgroundPausesItsSong) {
  Notes().AddHold(1, 6.5f, 10).AddTap(2, 12);
  StartSong();
  finger->PlaySong({});
  PlayUntil(4);
  FrameLoop::Pause(true);
  FrameLoop::Pause(false);
  EXPECT_EQ(controller->CurrentState(), State::Paused) << "the player goes on when ready";
  story->resume.Dispatch();
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS APLUS APLUS over 240 points, streak 2");
}

TEST_F(SongTest, ALongHoldIsPlayedAgainFromItsStartWhenTheAppHadToGo) {
  Notes().AddTap(3, 4).AddHold(1, 8, 20).AddTap(2, 22);
  StartSong();
  PlayWith({});
  const std::string undisturbed = Score();
  for (double leavesAt : {8.0, 10.1}) {  // in the middle of the song, and while it fades out
    PlayAgain();
    PlayUntil(leavesAt);
    FrameLoop::Pause(true);
    finger->TouchNow(TouchPhase::Canceled, 1);
    FrameLoop::Pause(false);
    PlayFor(0.1);
    story->resume.Dispatch();
    ReachState(State::Playing);
    EXPECT_NEAR(controller->SongTime(), leavesAt < 10 ? 3 : 9.1, 0.05);
    EXPECT_FALSE(container.Resolve<TouchRouting>()->AreTouchesCurrentlyOnInteractions())
        << "else the pause button is dead";
    ReachState(State::Results);
    EXPECT_EQ(Score(), undisturbed) << leavesAt;
  }
}

TEST_F(SongTest, FollowingAPathIsNotYetTheSwipeThatEndsIt) {
  Notes()
      .AddSwitchHoldSwipe({{1, 6}, {1, 7.5f}, {3, 8}}, FlickDirection::Right)
      .AddSwitchHoldSwipe({{1, 12}, {1, 13.5f}, {3, 14}}, FlickDirection::Left);
  StartSong();
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(story->Told(), "APLUS APLUS APLUS APLUS over ");
}

TEST_F(SongTest, ARestartedSongForgetsTheFirstAttempt) {
  Notes().AddTap(1, 6).AddTap(2, 8).AddTap(3, 10);
  StartSong();
  finger->PlaySong({.late = 0.1});
  PlayUntil(4.2);
  std::string firstPlay = setup->PlayId;
  story->pause.Dispatch();
  story->restart.Dispatch({});
  ReachState(State::Playing);
  EXPECT_NE(setup->PlayId, firstPlay);
  EXPECT_LT(controller->SongTime(), 0.1);
  finger->TouchNow(TouchPhase::Began, /*lane=*/1, /*finger=*/0);
  PlayFor(0.1);
  EXPECT_EQ(Score(), "0 points, streak 0") << "there is no intro, and so nothing to hit";
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "B B intro start hud APLUS APLUS APLUS over 300 points, streak 3");
}

TEST_F(SongTest, ARestartedSongReportsItsStagesAgain) {
  Notes().AddTap(1, 6).AddTap(2, 8).AddTap(3, 10);
  AddStar(8);
  StartSong();
  finger->PlaySong({});
  PlayUntil(4.5);
  story->pause.Dispatch();
  story->restart.Dispatch({});
  ReachState(State::Playing);
  finger->PlaySong({});
  ReachState(State::Results);
  PlayFor(1.5);
  EXPECT_EQ(reported->Told("stage.progress", {"stage_id", "notes_perfect_plus"}), "0 2, 0 2");
}

TEST_F(SongTest, AFailedSongIsContinuedBeforeTheMissedNote) {
  game->Gameplay->softFailEnabled = false;
  Notes().AddTap(1, 6).AddTap(2, 8).AddTap(3, 10);
  StartSong();
  finger->Tap(3, 1);
  ReachState(State::Failed);
  PlayFor(2);
  EXPECT_EQ(story->Told(), "APLUS failed ");
  EXPECT_EQ(reported->Told("beatmap.fail", {"notes_perfect_plus", "beat_id", "lane_id", "action_id"}), "1 1 1 tap");
  finger->PlaySong({});
  story->continueSong();
  ReachState(State::Playing);
  EXPECT_LT(controller->SongTime(), 4);
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS APLUS over 300 points, streak 2");
  PlayAgain();
  finger->Forget();
  ReachState(State::Failed);
  PlayFor(2);
  story->giveUp();
  EXPECT_EQ(story->result->ResultType, SongResultType::Fail);
}

TEST_F(SongTest, ANoteThatWasHeldDuringAFailIsPlayedAgain) {
  game->Gameplay->softFailEnabled = false;
  Notes().AddHold(2, 8, 24).AddTap(1, 8).AddTap(3, 26);
  StartSong();
  finger->Hold(4, 12, 2);
  ReachState(State::Failed);
  PlayFor(2);
  finger->Forget();
  story->continueSong();
  ReachState(State::Playing);
  story->Told();
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS APLUS APLUS over 460 points, streak 2");
}

TEST_F(SongTest, ANoteThatWasHeldBeforeTwoPausesIsPlayedAgain) {
  game->Gameplay->RewindTimeWhenResuming = 4;  // to a time before the note appears
  Notes().AddHold(2, 12, 24);
  StartSong();
  finger->Hold(6, 12, 2);
  PlayUntil(7);
  container.Resolve<SongBreaks>()->HandlePause();
  finger->Forget();
  story->resume.Dispatch();
  PlayFor(0.15);  // the notes still move back, and this one has left the screen
  container.Resolve<SongBreaks>()->HandlePause();
  PlayFor(1);
  story->resume.Dispatch();
  ReachState(State::Playing);
  story->Told();
  finger->PlaySong({});
  ReachState(State::Results);
  EXPECT_EQ(story->Told() + Score(), "APLUS over 220 points, streak 1");
}

class IntroTile final : public InteractionVisual {
 public:
  void SetForceFlash(float value) override { flash = value; }
  void Tick(double) override { visualComplete = hasFaded; }
  float flash = 0;
  bool hasFaded = false;
};

TEST_F(SongTest, TheSongStartsWhenBothThumbsRest) {
  auto* tile = SceneObject::Create("tile")->AddComponent<IntroTile>();
  container.Resolve<FlatTrack>()->visual = tile;
  setup->Behaviour = logic::GameSetup::GameBehaviour::Normal;
  story->hasIntro = true;
  Notes().AddTap(1, 6);
  ToItsEnd(start->Load());
  start->SetUp(container.Resolve<FlatTrack>());
  start->Begin();
  ReachState(State::SongIntro);
  container.Resolve<SongIntro>()->AllowGameStart();
  for (const auto& [phase, flash] : {std::pair(TouchPhase::Began, 1), {TouchPhase::Ended, 0}, {TouchPhase::Began, 1}}) {
    finger->TouchNow(phase, 1, 0);
    PlayFor(0.1);
    EXPECT_EQ(tile->flash, flash);
  }
  EXPECT_EQ(controller->CurrentState(), State::SongIntro);
  finger->TouchNow(TouchPhase::Began, 3, 1);
  ReachState(State::Playing);
  EXPECT_EQ(story->Told(), "intro thumbs1 thumbs0 thumbs1 thumbs3 start hud ");
  EXPECT_EQ(container.Resolve<FlatTrack>()->perfectZoneRisen, 1) << "else it lies below the screen";

  ReachState(State::Results);
  story->retry({});
  ReachState(State::SongIntro);
  PlayFor(0.1);
  container.Resolve<SongIntro>()->EndIntroWithInteractionsPressed();
  ReachState(State::Playing);
  EXPECT_EQ(Score(), "0 points, streak 0") << "the intro's notes never score";

  story->pause.Dispatch();
  tile->hasFaded = true;
  story->resume.Dispatch();
  ReachState(State::Playing);
  for (const Ref<Interaction>& note : container.Resolve<GameInteractionController>()->IntroInteractions())
    EXPECT_TRUE(note->LogicComplete()) << "it must not come back";
}

TEST_F(SongTest, APauseRightAfterARestartBringsBackNoNotesOfTheIntro) {
  container.Resolve<FlatTrack>()->visual = SceneObject::Create("tile")->AddComponent<IntroTile>();
  Notes().AddTap(1, 6);
  StartSong();
  story->pause.Dispatch();
  story->restart.Dispatch({});
  ReachState(State::Playing);
  story->pause.Dispatch();
  story->resume.Dispatch();
  ReachState(State::Playing);
  for (const Ref<Interaction>& note : container.Resolve<GameInteractionController>()->IntroInteractions())
    EXPECT_TRUE(note->LogicComplete());
}

TEST_F(SongTest, WritersOfBeatmapsGetATableOfTheirWindows) {
  struct Files final : AppFiles {
    std::string DataFolder() const override { return Concat(testing::TempDir(), "/summary-", getpid()); }
    std::optional<std::string> BakedResource(const std::string&) const override { return {}; }
  };
  static Files files;
  AppFiles::Install(&files);
  *GameInteractionSummaryGenerator::GenerateSummary = true;
  beatmap->idLabel = "../up";
  Notes().AddTap(1, 6).AddHold(2, 8, 10);
  StartSong();
  std::ifstream table(files.DataFolder() + "/InteractionData/1_..-up__NULL-OVERRIDE.csv");
  std::string header, rows;
  std::getline(table, header);
  std::getline(table, rows, '\0');
  EXPECT_EQ(rows, "0,1.500,0.300,0.075,0.150,0.225,0.300\n1,1.500,0.300,0.075,0.150,0.225,0.300\n");
  std::filesystem::remove_all(files.DataFolder());
}

// Touches are never exact. They must still give the same points at any frame rate.
TEST_F(SongTest, TheFrameRateDecidesNothing) {
  constexpr int kBars = 8;
  auto& notes = Notes();
  for (int bar = 1; bar <= kBars; ++bar) {
    float beat = 8.f * static_cast<float>(bar);
    notes.AddTap(1, beat)
        .AddTap(3, beat)
        .AddHold(2, beat + 1, beat + 3)
        .AddFlick(1, beat + 4, FlickDirection::Left)
        .AddHoldFlick(3, beat + 5, beat + 6, FlickDirection::Up)
        .AddSwitchHold({{1, beat + 6.5f}, {2, beat + 7}, {2, beat + 7.5f}});
  }
  StartSong();
  finger->PlaySong({.scatter = 0.13});
  std::string first;
  for (const std::vector<float>& frames :
       {std::vector{1 / 120.f},
        {1 / 60.f},
        {1 / 30.f},
        {0.008f, 0.05f, 0.016f, 0.12f, 0.033f},
        // with a very long frame
        {0.016f, 0.45f, 0.016f, 2.6f, 0.016f, 0.016f, 1.2f}}) {
    if (!first.empty()) PlayAgain();
    PlayUntil(4 * kBars + 4, frames);
    ReachState(State::Results);
    std::string told = story->Told() + Score();
    if (first.empty()) first = told;
    EXPECT_EQ(told, first) << 1 / frames[0] << " frames a second";
  }
}

}  // namespace lumaro
