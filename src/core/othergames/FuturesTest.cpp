#include "core/othergames/Futures.h"

#include <gtest/gtest.h>

#include "core/testing/Frames.h"

namespace core {
namespace {

Task<int> Doubled(std::future<int> number) { co_return 2 * co_await ToEnumerator(std::move(number)); }

TEST(Futures, ATaskAndAFutureWaitForEachOther) {
  Frames frames;
  const auto runner = New<TaskRunner>();
  std::promise<int> answer, failure, unanswered;
  std::future<int> result = ToTask(Doubled(answer.get_future()), *runner);
  std::future<int> failed = ToTask(Doubled(failure.get_future()), *runner);
  std::future<int> stopped = ToTask(Doubled(unanswered.get_future()), *runner);
  std::future<int> deferred = ToTask(Doubled(std::async(std::launch::deferred, [] { return 4; })), *runner);
  frames.Run();
  EXPECT_EQ(result.wait_for(std::chrono::seconds(0)), std::future_status::timeout);
  answer.set_value(21);
  failure.set_exception(std::make_exception_ptr(Error("boom")));
  frames.Run();
  runner->StopAllCoroutines();
  frames.Run();
  EXPECT_EQ(result.get(), 42);
  EXPECT_EQ(deferred.get(), 8);
  EXPECT_THROW(failed.get(), Error);
  EXPECT_THROW(stopped.get(), std::future_error);
}

}  // namespace
}  // namespace core
