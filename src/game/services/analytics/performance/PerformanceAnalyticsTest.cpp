#include "game/services/analytics/performance/PerformanceAnalytics.h"

#include "core/logging/LogRing.h"
#include "core/storage/Files.h"
#include "core/tasks/OnWorker.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/analytics/performance/LoadTimings.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "logic/song/GameSetup.h"
#include "model/config/common.h"
#include "model/config/features.h"

namespace lumaro {

namespace {

template <class Base>
class PlayingTest : public Base {
 protected:
  static GameController* Game() {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    return scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
  }
  std::string PlaySong() {  // returns the id of the play
    this->Tap("Page/Play");
    EXPECT_TRUE(this->Until([] { return Game() && Game()->CurrentState() == GameController::StateType::Playing; }));
    std::string id = this->template Ask<logic::GameSetup>().PlayId;
    for (int frame = 0; frame < 120; ++frame) FrameLoop::Tick(frame == 60 ? 0.1f : 1 / 60.0f);
    Game()->SkipToEndOfSong();
    EXPECT_TRUE(this->Until([this] { return this->template Shown<SongResultsScreen>() != nullptr; }));
    return id;
  }
};

class PerformanceAnalyticsTest : public PlayingTest<GameTest> {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  }
  static bool HasAskedForCollector() {
    WaitForIdleWorkers();
    return std::ranges::any_of(Logger::Ring()->GetLatestLines(1000), [](const LogEntry& line) {
      return line.message.find("Failed to connect") != std::string::npos;  // there is no server at that address
    });
  }
  Ref<RecordedEvents> recorded;
};

using PerformanceOnlineTest = PlayingTest<OnlineGameTest>;

}  // namespace

TEST_F(PerformanceAnalyticsTest, ASongReportsItsLoadsAndOnceItsFrames) {
  AppConfig::UseSetting("PERFORMANCE_COLLECTOR_HOST", "localhost");
  const std::string playId = PlaySong();
  EXPECT_FALSE(HasAskedForCollector()) << "the configuration wants no reports";
  const std::string loads = recorded->Told("performance.loading", {"loading_transition_id"});
  EXPECT_NE(loads.find("rhythmgame"), loads.npos) << loads;
  EXPECT_EQ(recorded->Told("performance.gameplay", {"play_id", "fps_stutter_total"}), Concat(playId, " 1"));
  EXPECT_EQ(recorded->Told("performance.gameplay", {"min_fps", "max_fps"}), "10 60");
}

TEST_F(PerformanceAnalyticsTest, ReportsGoToTheBuildsCollectorWhereTheConfigurationAsksForThem) {
  AppConfig::UseSetting("PERFORMANCE_COLLECTOR_HOST", "localhost");
  auto& settings = *Ask<config::GameConfig>().Config;
  settings.sendGameplayPerformanceTesting.Add(New<config::DeviceFilter>(settings.Root()));
  PlaySong();
  EXPECT_TRUE(HasAskedForCollector());
}

TEST_F(PerformanceAnalyticsTest, TheStartIsWrittenStepByStep) {
  const std::string& table = LoadTimings::strings();
  EXPECT_TRUE(table.starts_with("Step, Time Ms, Frames, Total Time, Total Frames\nStart,")) << table;
  for (const char* step : {"\nLoadingIntoSession,", "\nLoadedIntoSession,", "\nLoadingIntoMainMenu,"})
    EXPECT_NE(table.find(step), table.npos) << table;
  EXPECT_EQ(table.back(), '\n');
}

TEST_F(PerformanceOnlineTest, AllThreeEventsReachTheServer) {
  PlaySong();
  for (const char* event : {"performance.startup", "performance.loading", "performance.gameplay"})
    EXPECT_TRUE(Until([&] {
      const Bytes received = ReadFile(serverFolder + "/server/analytics.jsonl").value_or(Bytes());
      return std::string(received.begin(), received.end()).find(event) != std::string::npos;
    })) << event;
}

TEST(AnalyticRecordingBucket, CountsAValueInTheFirstBucketThatHoldsIt) {
  AnalyticRecordingBucket rates({10, 30, 58}, AnalyticRecordingBucket::NamesFor("menu_", "fps"));
  DynamicEvent empty("empty");
  rates.AddAnalyticParameters(empty);
  for (const float rate : {30.0f, 30.0f, 58.5f, 5.0f}) rates.Record(rate);
  DynamicEvent event("full");
  rates.AddAnalyticParameters(event);
  auto text = [](const AnalyticEvent& told) {
    std::string all;
    for (const auto& attribute : Cast<v2::AnalyticsEventDynamicTO>(told.get())->attributes)
      all += Concat(attribute.attributeKey, " ", attribute.attributeIntValue + attribute.attributeFloatValue, "\n");
    return all;
  };
  EXPECT_EQ(text(empty), "menu_num_samples_fps 0\n");
  EXPECT_EQ(text(event),
            "menu_num_samples_fps 4\nmenu_min_fps 5\nmenu_max_fps 58.5\nmenu_average_fps 30.88\n"
            "menu_bucket_fps_00_10 0.25\nmenu_bucket_fps_10_30 0.5\nmenu_bucket_fps_30_58 0\n"
            "menu_bucket_fps_58_plus 0.25\n");
}

}  // namespace lumaro
