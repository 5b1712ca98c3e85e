#include "core/othergames/ManualCoroutineRunner.h"

#include <gtest/gtest.h>

#include "core/tasks/Waiting.h"
#include "core/time/Clock.h"

namespace core {

namespace {

class Preview : public Object {
 public:
  Task<> Outer() {
    log += "outer ";
    log += Concat(co_await Inner(), " ");
  }
  Task<int> Inner() {
    for (int i = 0; i < 2; ++i) {
      log += "inner ";
      co_await NextFrame();
    }
    co_return 3;
  }
  Task<> AwaitsResult() {
    co_await loaded;
    log += "loaded ";
  }
  Task<> ClearsAll() {
    runner.Clear();
    log += "cleared ";
    co_await NextFrame();
    log += "not reached ";
  }
  Task<> Fails() {
    co_await NextFrame();
    throw Error("boom");
  }

  ManualCoroutineRunner runner;
  Completion<> loaded;
  std::string log;
};

}  // namespace

TEST(ManualCoroutineRunner, EachUpdateIsOneStep) {
  const Ref<Preview> preview = New<Preview>();
  EXPECT_FALSE(preview->runner.Update());
  preview->runner.Play(preview->Outer());
  EXPECT_EQ(preview->log, "");
  std::string steps;
  while (preview->runner.Update()) steps += std::exchange(preview->log, "") + "| ";
  EXPECT_EQ(steps + preview->log, "outer | inner | inner | | 3 ");
  EXPECT_TRUE(preview->runner.IsFinished());
}

TEST(ManualCoroutineRunner, ATaskWaitsForItsResult) {
  const Ref<Preview> preview = New<Preview>();
  preview->runner.Play(preview->AwaitsResult());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(preview->runner.Update());
  preview->loaded.Set();
  EXPECT_FALSE(preview->runner.Update());
  EXPECT_EQ(preview->log, "loaded ");
}

TEST(ManualCoroutineRunner, ATaskMayClearItsOwnRunner) {
  const Ref<Preview> preview = New<Preview>();
  preview->runner.Play(preview->ClearsAll());
  preview->runner.Play(preview->Outer());
  for (int i = 0; i < 2; ++i) EXPECT_FALSE(preview->runner.Update());
  EXPECT_EQ(preview->log, "cleared ");
}

TEST(ManualCoroutineRunner, AFailureReachesTheCallerOfUpdateOnce) {
  const Ref<Preview> preview = New<Preview>();
  preview->runner.Play(preview->Fails());
  EXPECT_TRUE(preview->runner.Update());
  EXPECT_THROW(preview->runner.Update(), Error);
  EXPECT_FALSE(preview->runner.Update());
}

TEST(ManualCoroutineRunner, MeasuresTheTimeBetweenSteps) {
  ManualCoroutine routine;
  routine.Play(New<Preview>()->Outer());
  for (int day : {1, 2}) {
    SystemClock::SetNow(DateTime::FromDate(2026, 1, day));
    EXPECT_TRUE(routine.Next());
  }
  EXPECT_NEAR(*ManualCoroutine::timeDelta, 86'400, 60);
}

}  // namespace core
