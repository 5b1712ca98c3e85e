#include <gtest/gtest.h>

#include "core/tasks/OnWorker.h"
#include "engine/app/Application.h"
#include "engine/app/EngineClock.h"
#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/performance/recording/Runner.h"
#include "game/app/performance/recording/SamplingRecorders.h"

namespace lumaro {

namespace {

// Stores what it receives as "name count(samples or counts)".
struct RecordingWriter final : IWriter {
  void WriteAsync(const RecorderEvents& events, const std::function<void()>&, const RecorderEventData& game) override {
    if (fails) throw Error("a full disk");
    for (const auto& event : events) {
      written += Concat(written.empty() ? "" : ", ", event->EventName, " ");
      if (auto* frames = dynamic_cast<const FrameBucket*>(event.get())) written += Concat(frames->Frames.size());
      if (auto* timer = dynamic_cast<const TimerBucket*>(event.get()))
        written += Concat(timer->Count, "x ", std::lround(timer->TotalMs), " ms");
      if (auto* counter = dynamic_cast<const CountBucket*>(event.get())) written += Concat(counter->Count);
      for (const auto& [key, value] : event->CustomEventData) written += Concat(" ", key, "=", value);
    }
    gameData = game;
  }
  std::string written;
  RecorderEventData gameData;
  bool fails = false;
};

class RecordersTest : public testing::Test {
 protected:
  RecordersTest() {
    Application::Start({});
    runner = RunnerComponent::Create({{"build", "1"}}, /*dontDestroyOnLoad=*/true);
  }
  ~RecordersTest() override { FrameLoop::Quit(); }

  static void Run(int frames, float seconds = 0.02f) {
    for (; frames > 0; --frames) FrameLoop::Tick(seconds);
  }
  void Write() const {
    runner->WriteAsync();
    WaitForIdleWorkers();
    Run(2);
  }

  Ref<Runner> runner;
  const std::shared_ptr<RecordingWriter> writer = std::make_shared<RecordingWriter>();
};

}  // namespace

TEST_F(RecordersTest, AnEventHasTheFramesBetweenItsStartAndItsStop) {
  runner->Add(std::make_shared<FrameRateRecorder>(), {writer});
  Run(3);
  runner->StartEvent("menu", {{"mode", "x"}});
  Run(5);
  runner->StartEvent("shop");
  Run(2);
  runner->StopEvent("menu", {{"mode", "x"}, {"stutters", "2"}});
  Run(3);
  runner->StartEvent("menu", {{"mode", "x"}});
  Run(1);
  runner->StopEvent("menu", {{"mode", "x"}});
  FrameLoop::Pause(true);
  FrameLoop::Pause(false);
  Run(1, 0.3f);
  runner->GameData["lod"] = "low";
  Write();
  EXPECT_EQ(writer->written, "menu 8 mode=x stutters=2, shop 6") << "the frame after a pause lasted as long as that";
  EXPECT_EQ(writer->gameData.at("build") + writer->gameData.at("lod"), "1low");
  writer->written.clear();
  Run(3);
  Write();
  EXPECT_EQ(writer->written, "") << "an event that goes on must be started again";
}

TEST_F(RecordersTest, TimersAndCountersAreWrittenByTheirNames) {
  runner->StartTimer("before there is a writer");
  runner->AddTimer({writer});
  runner->AddCounter({writer});
  runner->StartTimer("load");
  Run(5);
  runner->StopTimer("load");
  {
    const ScopedTimer timer = runner->GetTimer("save");
    Run(1);
  }
  runner->StopTimer("never started");
  runner->SetCount("songs", 2);
  runner->IncrementCount("songs", 3);
  runner->DecrementCount("lives");
  Write();
  EXPECT_EQ(writer->written, "load 1x 100 ms, save 1x 20 ms, never started 1x 0 ms, songs 5, lives -1");
}

TEST_F(RecordersTest, AWriterThatFailsLosesItsReportAndNothingElse) {
  const auto other = std::make_shared<RecordingWriter>();
  runner->AddCounter({writer, other});
  writer->fails = true;
  runner->IncrementCount("lost");
  Write();
  writer->fails = false;
  runner->IncrementCount("kept");
  Write();
  EXPECT_EQ(writer->written, "kept 1");
  EXPECT_EQ(other->written, "lost 1, kept 1");
}

TEST_F(RecordersTest, AtAnotherSpeedAFrameTakesWholeRefreshes) {
  const struct {
    float reported, rate, seconds;
  } cases[] = {{0.001f, 60, 1 / 60.0f}, {0.020f, 60, 1 / 60.0f},   {0.030f, 60, 2 / 60.0f},
               {0.075f, 60, 4 / 60.0f}, {0.020f, 120, 2 / 120.0f}, {0.030f, 0, 2 / 60.0f}};
  for (auto& c : cases)
    EXPECT_FLOAT_EQ(FrameRateRecorder::QuantizeByPossibleVsyncTime(c.reported, c.rate), c.seconds) << c.reported;
  EngineClock::Current().timeScale = 0.5f;
  Run(1, 0.021f);
  EXPECT_FLOAT_EQ(FrameRateRecorder::GetUnscaledDeltaTimeWorkaround(), 1 / 60.0f);
  EngineClock::Current().timeScale = 1;
  Run(1, 0.021f);
  EXPECT_FLOAT_EQ(FrameRateRecorder::GetUnscaledDeltaTimeWorkaround(), 0.021f);
}

TEST_F(RecordersTest, TheBatteryIsReadOnceInAnInterval) {
  auto* power = As<ScriptedPower>(PlatformServices::Current().power.get());
  power->level = -1;
  EXPECT_FALSE(BatteryLevelRecorder(5).IsSupported());
  power->level = 0.9f;
  BatteryLevelRecorder battery(0.05f);
  battery.Start("song", {});
  for (int frame = 0; frame < 9; ++frame) {
    Run(1);
    battery.Collect();
    power->level -= 0.01f;
  }
  const auto& levels = static_cast<const BatteryLevelBucket&>(*battery.Events().at(0)).BatteryLevels;
  ASSERT_EQ(levels.size(), 3u);
  EXPECT_FLOAT_EQ(levels[0], 0.88f);
  EXPECT_FLOAT_EQ(levels[2], 0.82f);
}

}  // namespace lumaro
