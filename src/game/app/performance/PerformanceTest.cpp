#include <gtest/gtest.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/contexts/DiContext.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/app/performance/CpuFrequencyReader.h"
#include "game/app/performance/PerfGameData.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/config/DeviceSettings.h"

namespace lumaro {

namespace {

struct RecordingDisplay final : Object, IPerformanceMonitorDisplay {
  void Show(bool show) override { shown = show; }
  void UpdateCustomText(const CharArray& custom) override { text = custom.ToString(); }
  void ShowProcessorFreq(bool) override {}
  bool shown = false;
  std::string text;
};

class PerformanceTest : public testing::Test {
 protected:
  PerformanceTest() {
    Application::Start({});
    SetFrequency("current", "2000000\n");
    SetFrequency("max", "2000000\n");
    auto install = [](DiEngineContainer& services) {
      services.Bind<DiEngineBehaviour>().And<IDiUpdater>();
      services.Bind<DeviceSettings>()
          .FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>()))
          .And<DeveloperSettings>();
      services.Bind<CpuFrequencyReader>().FromInstance(New<CpuFrequencyReader>(PathOf("current"), PathOf("max")));
      services.Bind<BasicFpsRecorder>();
      services.Bind<PerformanceMonitor>();
    };
    container = DiContext::Create<DiContext>("App", {New<DiInstallerCallback>(install)})->Container();
    recorder = container->Resolve<BasicFpsRecorder>();
    monitor = container->Resolve<PerformanceMonitor>();
    monitor->DisplayWanted.Add({monitor, [this] {
                                  display = New<RecordingDisplay>();
                                  monitor->SetDisplay(*display);
                                }});
  }
  ~PerformanceTest() override { FrameLoop::Quit(); }

  static std::string PathOf(const char* name) { return Concat(Application::PersistentDataPath(), "/", name); }
  static void SetFrequency(const char* name, const char* text) { std::ofstream(PathOf(name)) << text; }
  static void Run(float seconds, int fps) {
    for (int i = 0; i < std::lround(seconds * static_cast<float>(fps)); ++i)
      FrameLoop::Tick(1 / static_cast<float>(fps));
  }
  bool Shown() const { return display && display->shown; }

  DiContainer* container = nullptr;
  BasicFpsRecorder* recorder = nullptr;
  PerformanceMonitor* monitor = nullptr;
  Ref<RecordingDisplay> display;
};

}  // namespace

TEST_F(PerformanceTest, LongFramesWithinASecondAreOneStutter) {
  Run(2.1f, 60);
  EXPECT_NEAR(recorder->Fps(), 60, 0.1);
  EXPECT_EQ(recorder->StutterCount(), 0);
  FrameLoop::Tick(0.04f);
  Run(0.5f, 60);
  FrameLoop::Tick(0.06f);
  EXPECT_EQ(recorder->StutterCount(), 1);
  EXPECT_NEAR(recorder->LastStutteredLength(), 0.06, 1e-4);
  Run(1, 60);
  FrameLoop::Tick(0.04f);
  EXPECT_EQ(recorder->StutterCount(), 2);
}

TEST_F(PerformanceTest, ASharpDropOfTheRateIsAStutter) {
  auto runPeriod = [this](int fps) {
    recorder->Reset();
    Run(1.1f, fps);
  };
  for (int fps : {60, 55, 60}) runPeriod(fps);
  EXPECT_EQ(recorder->StutterCount(), 0);
  runPeriod(50);
  EXPECT_EQ(recorder->StutterCount(), 1);
  EXPECT_NEAR(recorder->LastStutteredLength(), 0.02, 1e-4);
}

TEST_F(PerformanceTest, AutoShowFollowsTheFrameRateUntilAManualCall) {
  EXPECT_FALSE(monitor->TryGetCustomTextWriter());
  monitor->EnableAutoShow(true);
  Run(1.9f, 20);
  EXPECT_FALSE(Shown()) << "not in the first two seconds";
  Run(0.5f, 20);
  EXPECT_TRUE(Shown());
  Run(4, 60);
  EXPECT_FALSE(Shown());
  monitor->Toggle();
  Run(3, 60);
  EXPECT_TRUE(Shown());
  EXPECT_FALSE(monitor->AutoShowEnabled());
}

TEST_F(PerformanceTest, CustomTextShowsTheMonitorAlsoWhenItsDisplayMustBeMadeAgain) {
  monitor->EnableAutoShow(true);
  Run(3, 60);
  for (int restarts = 0; restarts < 2; ++restarts) {
    for (int frame = 0; frame < 2; ++frame) {
      monitor->TryGetCustomTextWriter()->Write("intensity 20");
      FrameLoop::Tick(0.01f);
    }
    ASSERT_TRUE(Shown());
    EXPECT_EQ(display->text, "intensity 20");
    FrameLoop::Tick(0.01f);
    EXPECT_FALSE(Shown());
    display = nullptr;
    FrameLoop::Tick(0.01f);
  }
}

TEST_F(PerformanceTest, AThrottledProcessorGetsALine) {
  monitor->EnableAutoShow(true);
  const struct {
    const char *current, *line;
  } cases[] = {{"700000\n", "CPU 683/1953Mhz"}, {"800000", ""}, {"1800000", ""}, {"7000 00", ""}, {"", ""}};
  for (auto& c : cases) {
    SetFrequency("current", c.current);
    Run(2.5f, 60);
    EXPECT_EQ(display ? display->text : "", c.line) << c.current;
  }
  EXPECT_FALSE(New<CpuFrequencyReader>(PathOf("missing"), PathOf("max"))->Supported());
}

TEST(PerfGameData, NamesTheRunAndItsQualityLevel) {
  auto data = New<PerfGameData>();
  EXPECT_EQ(*data->Data().Find("fullRelease"), "True");
  EXPECT_EQ(*data->Data().Find("startupType"), "Default");
  EXPECT_NE(*data->Data().Find("perfSessionId"), *New<PerfGameData>()->Data().Find("perfSessionId"));
  const std::pair<const char*, const char*> levels[] = {
      {"Android_High", "high"}, {"iphone_med", "medium"}, {"android_ultra", "ultra"}, {"Custom", "custom"}};
  for (auto [label, stored] : levels) {
    data->SetCurrentQuality(label);
    EXPECT_EQ(*data->Data().Find("qualityLevel"), stored);
  }
}

}  // namespace lumaro
