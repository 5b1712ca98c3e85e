#include "net/batching/ExampleLegacyService.h"
#include "net/batching/RpcCmdPassThrough.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

class Batching : public HubOnWire {
 protected:
  void SetUp() override {
    MakeHub();
    hub->Register(service);
    Connect({{"127.0.0.1", gateway.Port(), "test", "open sesame"}});
  }

  // Answers each input with the same text and a "!".
  NetworkResponse Serve(const NetworkRequest& call) override {
    const auto batch = FromBytes<BatchRequest>(call.payload);
    auto answer = New<BatchResponse>();
    answer->id = batch->id;
    answer->serverTime = serverTime.UnixMilliseconds();
    batches += "[";
    for (const rpc::Request& request : batch->requests) {
      auto body = New<ExampleGetResp>();
      body->outputs = FromBytes<ExampleGetReq>(*request.body)->input + "!";
      auto response = New<rpc::Response>();
      response->id = request.id;
      response->body = ToBytes(*body);
      answer->responses.Add(response);
      batches += Concat(request.id, " ");
    }
    batches += Concat("in ", batch->id, "]");
    if (spoil) spoil(*answer);
    NetworkResponse reply = ScriptedGateway::Answer(ToBytes(*answer));
    reply.header->newversion = newVersion;
    return reply;
  }

  Ref<ExampleGetCommand> Ask(const std::string& input) {
    auto command = New<ExampleGetCommand>(input);
    service->Execute(command);
    return command;
  }
  void Audit(int count = 1) {
    while (count-- > 0) service->Queue(New<ExampleAuditCommand>("done"));
  }
  void Settle() {
    RunUntil([&] { return service->NumRequestsQueued() + hub->Network().NumberOfRequestsInQueue() == 0; });
    frames.Run(1, 0);  // a slow machine handles the last answer one frame after it has arrived
  }
  static std::string Outcome(const Ref<ExampleGetCommand>& command) {
    return command->Error          ? Concat(command->Error->code)
           : command->WasSuccess() ? command->output
           : command->isOffline    ? "cancelled"
                                   : "open";
  }
  static Ptr<VersionInfoTO> Version(const char* number) {
    auto info = New<VersionInfoTO>();
    info->latestVersion = number;
    return info;
  }

  const Ref<ExampleLegacyService> service = New<ExampleLegacyService>(serverClock);
  const DateTime serverTime = DateTime::FromDate(2026, 3, 2);
  std::function<void(BatchResponse&)> spoil;
  Ptr<VersionInfoTO> newVersion;
  std::string batches;
};

TEST_F(Batching, WhatIsAskedInOneFrameTravelsTogetherWithWhatHasWaited) {
  Audit();
  const auto first = Ask("a"), second = Ask("b");
  EXPECT_THROW(service->Execute(first), InvalidOperationError);
  Settle();
  Ask("c");
  Settle();
  EXPECT_EQ(batches, "[1 2 3 in 4][5 in 6]");
  EXPECT_EQ(Outcome(first) + Outcome(second), "a!b!");
  EXPECT_EQ(serverClock->Now(), serverTime);

  const ClientServerMessageHeader& header = *seen[0].header;
  EXPECT_EQ(
      Join({header.version, header.service, header.tokenid, header.authentication, header.clide, header.secret}, "|"),
      "1.2.3|exampleservice|rpc-1-000|anna|anna|open sesame");
  EXPECT_EQ(FromBytes<BatchRequest>(seen[0].payload)->authenticationTicket, "anna");
}

TEST_F(Batching, AuditsLeaveAfterFiveSecondsOrWithTheEleventh) {
  Audit();
  frames.Run(4, 1);
  Audit();
  EXPECT_EQ(service->NumRequestsQueued(), 2);
  frames.Run(1, 1);
  EXPECT_EQ(service->NumRequestsQueued(), 0);

  Audit(10);
  frames.Run(9, 1);
  EXPECT_EQ(service->NumRequestsQueued(), 10) << "the timer stands while a batch is in flight";
  Audit();
  EXPECT_EQ(service->NumRequestsQueued(), 0);
  Settle();
  EXPECT_FALSE(service->Sending());
}

TEST_F(Batching, ABatchFailsAsAWhole) {
  const struct {
    void (*spoil)(BatchResponse&);
    const char* outcomes;
    bool setsClock;
  } cases[] = {
      {[](BatchResponse& answer) { answer.responses[1].error = MakeRpcError(42, "no"); }, "-3 42", false},
      {[](BatchResponse& answer) {
         answer.error = MakeRpcError(7, "no");
         answer.responses.RemoveAt(0);
       },
       "7 7", false},
      {[](BatchResponse& answer) { answer.responses.RemoveAt(0); }, "-1 b!", true},
      {[](BatchResponse& answer) { answer.responses[0].body = Bytes{0x0a, 9}; }, "-2 b!", true},
      {[](BatchResponse& answer) { answer.responses[0].body.reset(); }, " b!", true}};
  for (auto& c : cases) {
    spoil = c.spoil;
    const auto first = Ask("a"), second = Ask("b");
    Settle();
    EXPECT_EQ(Outcome(first) + " " + Outcome(second), c.outcomes);
    EXPECT_EQ(serverClock->Now() == serverTime, c.setsClock) << c.outcomes;
  }
  EXPECT_EQ(service->errors, std::vector{7});
  EXPECT_EQ(Told(), "");
}

TEST_F(Batching, AnEmptyAnswerFailsItsCommands) {
  gateway.Faults = {GatewayFault::Status(GatewayStatus::GW_OK)};
  const auto first = Ask("a"), second = Ask("b");
  Settle();
  EXPECT_EQ(Outcome(first) + " " + Outcome(second), "-1 -1");
  EXPECT_FALSE(service->Sending());
}

TEST_F(Batching, AuditsStillLeaveAfterABatchHasFailed) {
  gateway.Faults = {GatewayFault::Status(GatewayStatus::GW_SERVICE_FAILED)};
  const auto failing = Ask("a");
  frames.Run();
  Audit();
  RunUntil([&] { return failing->HasReceived(); });
  EXPECT_EQ(Outcome(failing), "-4");
  EXPECT_TRUE(hub->IsOnline());
  frames.Run(5, 1);
  EXPECT_EQ(service->NumRequestsQueued(), 0);
}

TEST_F(Batching, AnErrorThatNobodyReckonsWithEndsTheConnectionAndAllWaits) {
  spoil = [](BatchResponse& answer) { answer.responses[0].error = MakeRpcError(42, "no"); };
  const auto careless = Ask("a");
  careless->PassErrorToBaseClass = true;
  frames.Run();
  const TaskHandle waiting = service->ExecuteCoroutine(New<ExampleGetCommand>("b"));
  RunUntil([&] { return waiting.Done(); });
  EXPECT_EQ(Told(), "error 42, offline");
  EXPECT_FALSE(hub->Authentication()->Authorised());

  const auto late = Ask("c");
  frames.Run();
  EXPECT_EQ(Outcome(late), "cancelled");
}

TEST_F(Batching, MaintenanceAndUpgradesAreToldOnce) {
  gateway.Faults = {GatewayFault::Status(GatewayStatus::GW_UNDER_MAINTENANCE),
                    GatewayFault::Status(GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE)};
  newVersion = Version("2");
  for (int i = 0; i < 4; ++i) {
    Ask("a");
    Settle();
  }
  EXPECT_EQ(Told(), "maintenance, open again, may upgrade to 2");
}

TEST_F(Batching, SomeAnswersOfTheGatewayEndTheSession) {
  const struct {
    GatewayStatus status;
    const char* told;
  } cases[] = {
      {GatewayStatus::GW_FORCED_UPGRADE_REQUIRED, "must upgrade to 3, offline"},
      {GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND, "other device, offline"},
      {GatewayStatus::GW_ACCESS_DENIED, "error 6, offline"},
      {GatewayStatus(99), "error 99, offline"},
      {GatewayStatus::GW_ERROR, "offline, error 5000"}};
  for (auto& c : cases) {
    gateway.Faults = {GatewayFault::Status(c.status)};
    gateway.Faults[0].header->newversion = Version("3");
    Ask("a");
    RunUntil([&] { return !hub->IsOnline(); });
    EXPECT_EQ(Told(), c.told);
    Connect({Here()});
  }
}

TEST_F(Batching, CancellingReachesOnlyWhatHasNotLeft) {
  const auto early = Ask("early");
  early->Cancel();
  const auto sent = Ask("sent");
  RunUntil([&] { return sent->CallStatus && sent->CallStatus->Status() == NetworkCallStatus::Sent; });
  const auto behind = Ask("behind"), companion = Ask("companion");
  service->Flush();
  sent->Cancel();
  behind->Cancel();
  Settle();
  EXPECT_EQ(Join({Outcome(early), Outcome(sent), Outcome(behind), Outcome(companion)}, " "),
            "cancelled sent! cancelled cancelled");
}

TEST_F(Batching, APushFindsItsServiceByName) {
  Ask("a");
  Settle();
  gateway.Push(lastConnection, "nobody", {1});
  gateway.Push(lastConnection, "exampleservice", {2});
  RunUntil([&] { return !service->pushMessages.empty(); });
  EXPECT_EQ(service->pushMessages[0].payload, Bytes{2});
}

TEST_F(Batching, TheReportShowsTheLastRequestsWithoutTheirSecrets) {
  for (int i = 0; i < 15; ++i) Ask(Concat("number ", i));
  Settle();
  Ask("vorla=abcdef");
  std::string report;
  hub->CollateLog(report);
  for (const char* shown : {"State:\tConnected", "2 ExampleGet\n\tReq={\"input\":\"number 1\"",
                            "Received={\"outputs\":\"number 1!\"} 0ms", "Not Sent"})
    EXPECT_NE(report.find(shown), report.npos) << shown << " in " << report;
  for (const char* hidden : {"number 0", "abcdef", "open sesame"})
    EXPECT_EQ(report.find(hidden), report.npos) << hidden;
}

TEST(WithoutAServer, CommandsAnswerForThemselves) {
  using PassThrough = RpcCmdPassThrough<ExampleGetReq, ExampleGetResp>;
  Frames frames;
  const Ref<RpcServices> hub = MockedHub();
  const auto service = New<ExampleLegacyService>(New<SynchronizedClock>(New<FixedClock>()));
  hub->Register(service);
  auto passThrough = [](PassThrough::MockCallback mock) {
    return New<PassThrough>(New<ExampleGetReq>(), 1, FlushMode::Immediate,
                            PassThrough::ResponseCallback([](const Ptr<ExampleGetResp>&) {}), mock);
  };
  EXPECT_THROW(service->Execute(passThrough({})), NotImplementedError);

  const auto atOnce = New<ExampleGetCommand>("a");
  EXPECT_TRUE(service->ExecuteCoroutine(atOnce).Done()) << "the service goes on after a command has thrown";
  EXPECT_EQ(atOnce->output, "mocked");

  const auto delayed = passThrough([](const ExampleGetReq&, ExampleGetResp& response) { response.outputs = "filled"; });
  delayed->MockDelayCoroutine = hub;
  service->Execute(delayed);
  EXPECT_FALSE(delayed->Resp);
  frames.Run(1, 0.5f);
  EXPECT_EQ(delayed->Resp->outputs, "filled");
  EXPECT_FALSE(service->Sending());
}

TEST_F(Batching, WhatIsHandedInJustBeforeAFlushTravelsWithIt) {
  service->PreFlush = {service, [this] { Audit(); }};
  service->Flush();
  service->PreFlush = {};
  Settle();
  EXPECT_EQ(batches, "[1 in 2]");
  EXPECT_TRUE(hub->Log.FindLast<ExampleAuditCommand>());
}

}  // namespace

}  // namespace lumaro::net
