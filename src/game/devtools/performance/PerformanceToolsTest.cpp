#include "core/logging/LogRing.h"
#include "core/storage/Files.h"
#include "core/tasks/OnWorker.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/devtools/performance/DebugThermalStateReporter.h"
#include "game/devtools/performance/PerformanceMonitorUI.h"
#include "game/devtools/performance/PerformanceRecording.h"
#include "game/devtools/performance/PerformanceRun.h"
#include "game/devtools/performance/PerformanceRunnerScreens.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/GameForTests.h"
#include "game/robot/careless/Surroundings.h"
#include "logic/campaign/songs/UserBeatmaps.h"

namespace lumaro {

class PerformanceToolsTest : public GameTest {
 protected:
  std::string Report(const std::string& name) {
    WaitForIdleWorkers();
    const std::optional<Bytes> bytes = ReadFile(Concat(Ask<PerformanceRecording>().Folder(), name, ".json"));
    return bytes ? std::string(bytes->begin(), bytes->end()) : "(no file)";
  }
};

TEST_F(PerformanceToolsTest, TheMonitorIsShownAlsoAfterARestart) {
  for (int session = 0; session < 2; ++session) {
    PressEntry("Performance/Monitor");
    ASSERT_TRUE(Until([] { return !FindComponents<PerformanceMonitorUI>().empty(); }));
    Wait(2);
    EXPECT_EQ(Read("PerformanceMonitor").substr(0, 4), "60.0");
    PressEntry("Performance/Processor");
    Picture(Concat("monitor-", session));
    EXPECT_NE(Read("PerformanceMonitor/Processor").find("MHz"), std::string::npos);
    PressEntry("Performance/Processor");
    if (session == 1) break;
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  }
  PressEntry("Performance/Monitor");
  EXPECT_TRUE(FindComponents<PerformanceMonitorUI>().empty());
}

TEST_F(PerformanceToolsTest, ARecordingLeavesAFileForEachMeasurement) {
  PressEntry("Performance/Record");
  PressEntry("Performance/Frame times", 2);
  PressEntry("Performance/Record");
  EXPECT_NE(Report("fps-Recorded").find(R"("type":"FPS","event":"Recorded")"), std::string::npos);
  for (const char* other : {"memory-Recorded", "cpu-Recorded"}) EXPECT_TRUE(Report(other).ends_with("}}\n")) << other;
  PressEntry("Performance/Frame times");
  PressEntry("Performance/Session");
  PressEntry("Performance/Load timings");
}

TEST_F(PerformanceToolsTest, ARunPlaysASongAndReportsIt) {
  auto& run = Ask<PerformanceRun>();
  run.MostSongs = 1;
  bool hasQuit = false;
  run.Quit = {&run, [&hasQuit] { hasQuit = true; }};
  PressEntry("Performance/Run");
  ASSERT_TRUE(Until([this] { return Shown<PerformanceRunnerIntroScreen>() != nullptr; }));
  Picture("run-intro");
  EXPECT_EQ(Read("Page/Count"), "Test 1/1");
  EXPECT_EQ(Read("Page/Info"), "RenderCharacters:True\nRenderEnvironment:True\nRenderInteractions:True\n");
  ASSERT_TRUE(Until([this] { return Shown<PerformanceRunnerCompleteScreen>() != nullptr; }, 600));
  Wait(1);
  Picture("run-complete");
  EXPECT_EQ(Read("Page/Countdown"), "Quitting In 4s");
  const std::string label = Ask<logic::UserBeatmaps>().Songs()[0].template_()->idLabel;
  for (const char* measured : {"fps-Song-", "memory-Song-", "camera-Song-"})
    EXPECT_NE(Report(measured + label).find(Concat(R"("event":"Song-)", label, "\"")), std::string::npos) << measured;
  Tap("Page/Cancel");
  Wait(6);
  EXPECT_FALSE(hasQuit);
  Tap("Page/Finish");
  EXPECT_TRUE(hasQuit);
}

TEST_F(PerformanceToolsTest, ARunThatIsEndedReportsItsSongSoFar) {
  PressEntry("Performance/Run");
  const std::string label = Ask<logic::UserBeatmaps>().Songs()[0].template_()->idLabel;
  ASSERT_TRUE(Until([] {
    const GameController* song = Surroundings::Song();
    return song && song->CurrentState() == GameController::StateType::Playing;
  }));
  Wait(2);
  PressEntry("Performance/Run");
  EXPECT_NE(Report("fps-Song-" + label).find(Concat(R"("event":"Song-)", label, "\"")), std::string::npos);
}

class NewPlayersPerformanceRun : public PerformanceToolsTest {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(NewPlayersPerformanceRun, GetsPastTheLessonsBeforeTheFirstSong) {
  PressEntry("Performance/Run");
  EXPECT_TRUE(Until(
      [] {
        const GameController* song = Surroundings::Song();
        return song && song->CurrentState() == GameController::StateType::Playing;
      },
      60));
}

class PerformanceStart : public PerformanceToolsTest {
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = PerformanceToolsTest::Options();
    words.insert(words.end(), {"--start", "Performance"});
    return words;
  }
  void SetUp() override {  // no tester touches anything
    const LaunchOptions options = LaunchOptions::Read(Options());
    StartApplication(options);
    StopSystemClockAt(SystemClock::Read().StartOfDay());
    StartGame(options);
  }
};

TEST_F(PerformanceStart, PlaysOneSongAfterAnotherWithoutMenus) {
  ASSERT_TRUE(Until(&AppContext::Exists));
  auto& run = *AppContext::Instance().Container()->Resolve<PerformanceRun>();
  run.MostSongs = 2;
  run.Quit = {&run, [] {}};
  EXPECT_TRUE(Until(
      [this] {
        EXPECT_FALSE(Shown<PlaySongScreen>());
        return Shown<PerformanceRunnerCompleteScreen>() != nullptr;
      },
      600));
  for (const int song : {0, 1})
    EXPECT_NE(Report("fps-Song-" + Ask<logic::UserBeatmaps>().Songs()[song].template_()->idLabel), "(no file)");
}

TEST(DebugThermalStateReporter, WarnsOnceOfEachDangerousState) {
  Logger::Init({});
  const auto reporter = New<DebugThermalStateReporter>();
  for (const ThermalState now :
       {ThermalState::Fair, ThermalState::Serious, ThermalState::Serious, ThermalState::Critical, ThermalState::Good})
    reporter->Compare(now);
  std::string warnings;
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(10)) warnings += line.message + "\n";
  EXPECT_EQ(
      warnings, "Thermal state changed to `Serious`. was Fair\nThermal state changed to `Critical`. was Serious\n");
  Logger::Destroy();
}

}  // namespace lumaro
