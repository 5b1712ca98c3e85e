#include <gtest/gtest.h>

#include "core/testing/Frames.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/services/analytics/sending/RpcProxyAnalyticsLogger.h"
#include "model/analytics.model.v2.h"
#include "model/analyticsproxy.commands.v2.h"
#include "net/testing/MockedHub.h"

namespace lumaro {

namespace {

using net::RpcStatus;

// Returns the answers that the test has set, and records each received batch as "second: first event-last event".
struct Proxy final : net::RpcMessageHandler {
  Task<net::RpcResult<rpc::BaseResponse>> SendAsync(Ptr<rpc::BaseRequest> request, net::CallOptions) override {
    const auto read = FromBytes<rpc::BaseRequest>(ToBytes(*request));
    const auto& events = Cast<ProxyModelV2::Request>(read.get())->analyticEvents;
    const auto second = std::lround(FrameClock::Current().RealtimeSinceStartup());
    heard += Concat(second, ":", events[0].event_type, "-", events[events.size() - 1].event_type, " ");
    const RpcStatus status = answers.empty() ? RpcStatus::Ok : answers.front();
    if (!answers.empty()) answers.pop_front();
    co_return net::RpcResult<rpc::BaseResponse>{status};
  }
  std::deque<RpcStatus> answers;
  std::string heard;
};

class SendingTest : public testing::Test {
 protected:
  ~SendingTest() override {
    logger->Stop();
    Pass(1);
    hub->Dispose();
  }
  void Log(int first, int last) {
    for (int number = first; number <= last; ++number)
      logger->LogEvent(DynamicEvent(Concat(number)).Add("number", number));
  }
  void Pass(int seconds) { frames.Run(seconds * 64); }
  std::string Heard() { return std::exchange(proxy->heard, {}); }

  Frames frames;
  Ref<net::RpcServices> hub = net::MockedHub();
  Ref<Proxy> proxy = New<Proxy>();
  Ref<RpcProxyAnalyticsLogger<ProxyModelV2>> logger =
      New<RpcProxyAnalyticsLogger<ProxyModelV2>>(New<net::RpcClient>(hub, "proxy", proxy), ProxyLoggerSettings{});
};

TEST_F(SendingTest, ABatchThatWasNotTakenComesAgainAfterEverLongerPauses) {
  using enum RpcStatus;
  proxy->answers = {Ok, Error, ServerBusy, Offline, Error, Error, Error, Mock, Error};
  Log(1, 25);
  logger->Start();
  Pass(230);
  EXPECT_EQ(Heard(), "0:1-10 0:11-20 10:11-20 30:11-20 40:11-20 80:11-20 140:11-20 200:11-20 200:21-25 ");
  EXPECT_EQ(logger->Sender().SendSuccess, 20);
  EXPECT_EQ(logger->Sender().SendFailure, 55);

  logger->Flush();
  Pass(1);
  Log(26, 26);
  proxy->answers = {Error};
  Pass(25);
  EXPECT_EQ(Heard(), "230:21-25 240:26-26 250:26-26 ")
      << "a flush ends the pause, and after a success they are short again";
}

TEST_F(SendingTest, OnlyTheNewestHundredWaitAndNothingLeavesOnceItHasStopped) {
  logger->Start();
  EXPECT_THROW(logger->Start(), InvalidOperationError);
  logger->Stop();
  Log(1, 101);
  EXPECT_EQ(logger->QueueCount(), 100);
  Pass(30);
  EXPECT_EQ(Heard(), "");
  logger->Start();
  EXPECT_TRUE(Heard().starts_with("30:2-11 30:12-21 "));
}

}  // namespace

}  // namespace lumaro
