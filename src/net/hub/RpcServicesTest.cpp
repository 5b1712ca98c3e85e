#include "net/batching/ExampleLegacyService.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

class Hub : public HubOnWire {
 protected:
  void LoseTheConnection() {
    gateway.Faults = {{GatewayFault::Kind::CloseBefore}};
    hub->Send({hub->HeaderHandler().CreateClientServerHeader("any"), {}}, {});
    RunUntil([&] { return !hub->IsOnline(); });
  }
  static Task<ProbeResult> FindInternet(std::string, TimeSpan) {
    co_return ProbeResult{ProbeResult::ProbeStatus::Online, 80};
  }
};

TEST_F(Hub, ALostConnectionIsProbedAndMadeAnewWhereThatIsConfigured) {
  config->NetConfig->maxAttempts = 1;
  config->AutoReconnect = true;
  config->AutoReconnectWaitTimeMsecs = 2000;
  config->connectionProbeUrl = "http://127.0.0.1/probe";
  MakeHub();
  hub->Probe = &FindInternet;
  hub->OnConnectionFailedProbeResult.Add(
      {diary.get(), [this](const ProbeResult& result) { diary->Add(Concat("internet in ", result.RTT)); }});
  Connect({Here()});
  LoseTheConnection();
  EXPECT_EQ(Told(), "offline, internet in 80");
  frames.Run(2, 1);
  EXPECT_FALSE(hub->IsOnline());
  frames.Run(1, 1);
  EXPECT_TRUE(hub->IsOnline());
}

TEST_F(Hub, ItsTicketStaysFreshWhileNothingIsSent) {
  const auto in = [&](double minutes) { return (clock->Now() + TimeSpan::FromMinutes(minutes)).UnixMilliseconds(); };
  MakeHub();
  authenticator->ticket->ExpiryTime = in(60);
  authenticator->refreshed = {"fresh", in(24 * 60)};
  Connect({Here()});
  frames.Run(3, 60);
  EXPECT_EQ(authenticator->refreshes, 0);
  Pass(1860);
  frames.Run(3, 60);
  EXPECT_EQ(authenticator->refreshes, 1);
  EXPECT_EQ(authenticator->ticket->Ticket, "fresh");
}

TEST_F(Hub, WithoutAnAuthenticatorOrAnAddressItSaysSo) {
  hub = New<RpcServices>("1", nullptr);
  hub->OnError.Add(diary, &Diary::OnError);
  Connect({Here()});
  EXPECT_EQ(Told(), "error 70104");
  hub->SetAuthenticator(authenticator);
  Connect({{"", 8000}});
  EXPECT_EQ(Told(), "error 70104");
}

TEST_F(Hub, WhoCancelsALoginOrARequestDoesNotWaitForTheServer) {
  struct SlowServer final : Object, IAuthenticator {
    Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig>, Callback<Ref<AuthTicket>>) override {
      co_await answered;
      co_return AuthResult{AuthResult::Code::Ok, New<AuthTicket>()};
    }
    Task<RefreshTicketResult> RefreshTicketAsync() override { co_return RefreshTicketResult(); }
    Completion<> answered;
  };
  const auto server = New<SlowServer>();
  MakeHub();
  hub->SetAuthenticator(server);
  CancellationSource login, request;
  const auto start = [this](Task<> task) {
    return hub->StartCoroutine(std::move(task), {diary, [](std::exception_ptr) {}});
  };
  const TaskHandle connecting = start(hub->Connect({Here()}, login.Token()));
  const TaskHandle waiting = start(hub->Authentication()->RefreshingAuthAsync(request.Token()));
  request.Cancel();
  frames.Run(2);
  EXPECT_TRUE(waiting.Done());
  EXPECT_FALSE(connecting.Done());
  login.Cancel();
  frames.Run(2);
  EXPECT_TRUE(connecting.Done());
  server->answered.Set();
  frames.Run(2);
  EXPECT_FALSE(hub->Authentication()->AuthTicket()) << "it has come too late";
}

TEST_F(Hub, ItsEndSendsWhatWaitsTellsNobodyAndLeavesNothingBehind) {
  MakeHub();
  Weak<ExampleLegacyService> service = New<ExampleLegacyService>(serverClock);
  hub->Register(service);
  EXPECT_THROW(hub->Register(New<ExampleLegacyService>(serverClock)), InvalidOperationError);
  Connect({Here()});
  RunUntil([&] { return hub->Network().Stats.ConnectionSuccess == 1; });
  service->Queue(New<ExampleAuditCommand>("last words"));
  hub->Dispose(/*timeToFlush=*/TimeSpan());
  const Weak<RpcServices> ended = std::exchange(hub, nullptr);
  RunUntil([&] { return seen.size() == 1; });
  frames.Run(2);
  EXPECT_EQ(Told(), "");
  EXPECT_FALSE(ended || service);
}

}  // namespace

}  // namespace lumaro::net
