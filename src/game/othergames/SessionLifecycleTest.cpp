#include <gtest/gtest.h>

#include "core/logging/LogRing.h"
#include "core/testing/Frames.h"
#include "core/testing/TemporaryFiles.h"
#include "engine/app/ScriptedServices.h"
#include "engine/app/SystemInfo.h"
#include "game/othergames/AnalyticsSessionLifecycle.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/analytics/sending/RpcProxyAnalyticsLogger.h"
#include "game/services/comms/CommsBootstrap.h"
#include "model/analyticsproxy.commands.v3.h"
#include "model/common.notification.analytics.h"
#include "model/vexor.model.h"
#include "net/testing/MockedHub.h"

namespace lumaro {

namespace {

// Our model has no event for a session's end, so the test uses another v3 event.
using EndEvent = common::notification::analytics::NotificationClick;
using Lifecycle = AnalyticsSessionLifecycle<int, EndEvent>;

const DateTime kStart = DateTime::FromDate(2027, 1, 10);

struct Host final
    : Object,
      IAnalyticsSessionSettings,
      IAnalyticsSessionBindings<int>,
      IAnalyticsSessionAuditCommands<int>,
      ISessionEndBindings<EndEvent> {
  bool PerfDataFlushOnPause() const override { return true; }
  TimeSpan AnalyticsNewSessionInterval() const override { return TimeSpan::FromMinutes(30); }
  void FlushPerfData() override { ++perfFlushes; }
  List<cms::model::ConfigVersion> GetConfigVersions() override { return {}; }
  int CreateSessionDetails() override { return 0; }
  void OnAnalyticsSessionStarting() override {}
  bool CanNewAnalyticsSession(const int&) override { return allowsSession; }
  void NewAnalyticsSession(const int&) override { ++player->sessionCount; }
  Ptr<EndEvent> CreateSessionEndEvent() override { return New<EndEvent>(); }

  Ptr<logic::PlayerVexorDataTO> player = New<logic::PlayerVexorDataTO>();
  bool allowsSession = true;
  int perfFlushes = 0;
};

// Records each received event as "player session@minute".
struct Proxy final : net::RpcMessageHandler {
  Task<net::RpcResult<rpc::BaseResponse>> SendAsync(Ptr<rpc::BaseRequest> request, net::CallOptions) override {
    const auto read = FromBytes<rpc::BaseRequest>(ToBytes(*request));
    for (const v3::AnalyticsEventBaseTO& event : Cast<ProxyModelV3::Request>(read.get())->analyticEvents)
      heard += Concat(event.clide, " ", event.session->number, "@", (event.event_time() - kStart).TotalMinutes(), "; ");
    co_return net::RpcResult<rpc::BaseResponse>{status};
  }
  net::RpcStatus status = net::RpcStatus::Ok;
  std::string heard;
};

struct ProxyWarnings final : ILogHandler {
  void HandleLog(int, const LogEntry& entry) override {
    count += entry.message.starts_with("Check analytics proxy. Multiple Send Failures");
  }
  int count = 0;
};

// An example of an app that uses event model v3, from its start to its first session.
struct HostApp {
  void Start(Ref<net::RpcClient> proxyClient, const std::string& dataFolder) {
    host->player->clide = "anna";
    app = New<DiContainer>();
    app->Bind<Signal<AppLifeCycle::PauseResumeOrRestartEvent>>();
    const auto context = New<ModelV3::AnalyticContext>("1.0", clock);
    logger = New<RpcProxyAnalyticsLogger<ProxyModelV3>>(proxyClient, ProxyLoggerSettings{});
    analytics = New<Analytics>(context, logger);
    using SessionEnd = SessionEndAnalytics<EndEvent>;
    const auto sessionEnd = app->Create<SessionEnd>(SessionEnd::Parts{host, context, logger, clock, dataFolder});
    lifecycle = app->Create<Lifecycle>(Lifecycle::Parts{
        host, host, host, analytics, context, New<logic::VexorPlayerData>(host->player), sessionEnd,
        New<logic::VexorTime>(clock), New<RemoteValues>(), clock});
    app->Initialize();
    lifecycle->StartSession();
  }
  void Tell(PauseResumeOrRestart action, double minute) {
    clock->SetNow(kStart + TimeSpan::FromMinutes(minute));
    if (action == PauseResumeOrRestart::Paused) pausedTime = clock->Now();
    app->Resolve<Signal<AppLifeCycle::PauseResumeOrRestartEvent>>()->Dispatch({action, clock->Now() - pausedTime});
  }

  Ref<FixedClock> clock = New<FixedClock>(kStart);
  DateTime pausedTime;
  Ref<Host> host = New<Host>();
  Ref<DiContainer> app;
  Ref<RpcProxyAnalyticsLogger<ProxyModelV3>> logger;
  Ref<Analytics> analytics;
  Ref<Lifecycle> lifecycle;
};

class SessionLifecycle : public testing::Test, protected HostApp {
 protected:
  ~SessionLifecycle() override {
    EndApp();
    hub->Dispose();
  }

  void StartApp() { Start(New<net::RpcClient>(hub, "proxy", proxy), files.DataFolder()); }
  void EndApp() {
    app->Destroy();
    frames.Run(2);
  }
  std::string Heard() {
    frames.Run(11 * 64);
    return std::exchange(proxy->heard, {});
  }

  Frames frames;
  const TemporaryFiles files;
  Ref<net::RpcServices> hub = net::MockedHub();
  Ref<Proxy> proxy = New<Proxy>();
};

using enum PauseResumeOrRestart;

TEST_F(SessionLifecycle, ALongPauseEndsTheSessionAtTheTimeOfThePause) {
  StartApp();
  Tell(Paused, 5);
  Tell(Resumed, 34.9);
  EXPECT_EQ(Heard(), "");
  Tell(Paused, 40);
  Tell(Resumed, 70);
  EXPECT_EQ(Heard(), "anna 1@40; ");
  EXPECT_EQ(host->perfFlushes, 2);

  analytics->TrackEvent(New<EndEvent>());
  analytics->TrackEvent(DynamicEvent("of.the.other.model"));
  EXPECT_EQ(Heard(), "anna 2@70; ");

  Tell(Paused, 71);
  Tell(Restarting, 110);
  Tell(Resumed, 110);
  EXPECT_EQ(Heard(), "anna 2@71; ");

  host->allowsSession = false;
  Tell(Paused, 80);
  Tell(Resumed, 200);
  EXPECT_EQ(Heard(), "");
}

TEST_F(SessionLifecycle, TheNextStartSendsTheEndUnlessItsFileIsDamaged) {
  StartApp();
  Tell(Paused, 5);
  EndApp();
  StartApp();
  EXPECT_EQ(Heard(), "anna 1@5; ");

  for (const std::string& damage : {std::string("\x0a\x7f"), std::string(1'000'000, 'x')}) {
    EndApp();
    WriteTextFile(files.DataFolder() + "/session", damage);
    StartApp();
    EXPECT_EQ(Heard(), "");
  }
}

TEST_F(SessionLifecycle, AServiceThatIsAwayForAnHourIsWarnedOfOnceAndTheQueueStaysBounded) {
  const auto warnings = std::make_shared<ProxyWarnings>();
  Logger::Init({warnings});
  StartApp();
  proxy->status = net::RpcStatus::Error;
  for (int minute = 0; minute < 60; ++minute) {
    for (int count = 0; count < 10; ++count) analytics->TrackEvent(New<EndEvent>());
    frames.Run(60, /*seconds=*/1);
  }
  EXPECT_EQ(logger->QueueCount(), 100);
  EXPECT_EQ(warnings->count, 1);
  proxy->status = net::RpcStatus::Ok;
  analytics->Flush();
  frames.Run(64);
  EXPECT_EQ(logger->Sender().SendSuccess, 110);
}

using OnlineSessionLifecycle = OnlineGameTest;

// The test only uses the game's connection.
TEST_F(OnlineSessionLifecycle, TheLocalServerKeepsTheEndOfASession) {
  HostApp hostApp;
  hostApp.Start(New<net::RpcClient>(&Ask<CommsBootstrap>().Services(), kAnalyticsProxyService, nullptr), serverFolder);
  hostApp.Tell(Paused, 5);
  hostApp.Tell(Resumed, 60);
  hostApp.analytics->Flush();
  EXPECT_TRUE(Until([&] { return hostApp.logger->Sender().SendSuccess == 1; }));
  hostApp.app->Destroy();

  const Bytes kept = ReadFile(serverFolder + "/server/analytics.jsonl").value();
  EXPECT_NE(std::string(kept.begin(), kept.end()).find(R"("anna")"), std::string::npos);
}

TEST(AnalyticsUtilsV3, DescribesTheNetworkAndTheSystem) {
  auto& connectivity = static_cast<ScriptedConnectivity&>(*PlatformServices::Current().connectivity);
  const std::pair<NetworkReachability, int> cases[] = {
      {NetworkReachability::NotReachable, 1},
      {NetworkReachability::ViaLocalNetwork, 2},
      {NetworkReachability::ViaCarrier, 3}};
  for (const auto& [reachability, onTheWire] : cases) {
    connectivity.reachability = reachability;
    EXPECT_EQ(static_cast<int>(ModelV3::AnalyticsUtils::Network()->reachability), onTheWire);
  }
  const std::string system = SystemInfo::OperatingSystem();
  const std::tuple<DeviceKind, v3::Platform, std::string> devices[] = {
      {DeviceKind::Android, v3::Platform::Android, "Android OS " + system},
      {DeviceKind::iOS, v3::Platform::IOS, system},
      {DeviceKind::Desktop, v3::Platform::Unknown, system}};
  for (const auto& [device, platform, version] : devices) {
    PlatformServices::Current().device = device;
    EXPECT_EQ(ModelV3::AnalyticsUtils::Platform(), platform);
    EXPECT_EQ(ModelV3::AnalyticsUtils::GetOsVersion(), version);
  }
}

}  // namespace

}  // namespace lumaro
