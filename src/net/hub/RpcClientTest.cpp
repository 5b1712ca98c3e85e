#include "net/hub/RpcClient.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "model/example.commands.h"
#include "model/vantor.commands/session.h"
#include "net/hub/SocketClient.h"
#include "net/testing/Wire.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

namespace {

using example::commands::ExampleGetReqV2;
using example::commands::ExampleGetRespV2;

class Client : public HubOnWire {
 protected:
  void SetUp() override {
    config->NetConfig->keepAliveTimerMsecs = 0;
    MakeHub();
    client = hub->Register("example", nullptr);
  }
  NetworkResponse Serve(const NetworkRequest&) override { return ScriptedGateway::Answer(answer); }

  Task<RpcResult<ExampleGetRespV2>> Start(CallOptions options = {}) {
    return client->SendAsync<ExampleGetRespV2>(New<ExampleGetReqV2>(), options);
  }
  std::string Ask(CallOptions options = {}) {
    const auto result = Await(Start(options));
    return Concat(EnumName(result.Status), result.Response ? " with answer" : "",
                  result.Error ? Concat(" ", result.Error->code) : "");
  }
  static Bytes Refusal(const char* name) {
    auto refusal = New<rpc::ErrorResp>();
    refusal->error = MakeRpcError(9, "no");
    refusal->error->name = name;
    return ToBytes(*refusal);
  }

  Ref<RpcClient> client;
  Bytes answer = ToBytes(*New<ExampleGetRespV2>());
};

TEST_F(Client, EveryOutcomeIsAStatus) {
  EXPECT_EQ(Ask(), "Offline") << "before the login";
  Connect({Here()});
  EXPECT_EQ(Ask(), "Ok with answer");

  const struct {
    Bytes payload;
    const char* result;
  } payloads[] = {
      {ToBytes(*New<rpc::EmptyResp>()), "Ok"},
      {Refusal("BAD"), "Error 9"},
      {Refusal("TOO_MANY_REQUESTS"), "ServerBusy 9"},
      {{0x08}, "Error -5"}};
  for (auto& c : payloads) {
    answer = c.payload;
    EXPECT_EQ(Ask(), c.result);
  }

  using enum GatewayStatus;
  const struct {
    GatewayStatus status;
    const char *result, *told;
  } statuses[] = {
      {GW_UNDER_MAINTENANCE_ALLOW_OFFLINE, "Offline", ""},
      {GW_SERVICE_FAILED, "Error -4", ""},
      {GW_ACCESS_DENIED, "Error 5000", ""},
      {GW_UNDER_MAINTENANCE, "Error 5000", "maintenance"},
      {GW_DUPLICATE_CONNECTION_FOUND, "Error -7", "other device, offline"}};
  for (auto& c : statuses) {
    gateway.Faults = {GatewayFault::Status(c.status)};
    EXPECT_EQ(Ask(), c.result);
    EXPECT_EQ(Told(), c.told) << c.result;
  }
  EXPECT_EQ(Ask(), "Offline");
  Connect({EndPointConfig::Mock()});
  EXPECT_EQ(Ask(), "Mock");
}

TEST_F(Client, ARequestMayGoWithoutATicket) {
  Connect({Here()});
  const auto socket = New<SocketClient>(hub);
  Await(socket->SendAsync({.Service = "example", .Payload = {}, .Authenticate = false}, {}));
  Await(socket->SendAsync({.Service = "example", .Payload = {}}, {}));
  ASSERT_EQ(seen.size(), 2u);
  EXPECT_EQ(seen[0].header->authentication, "");
  EXPECT_EQ(seen[1].header->authentication, "anna");
}

struct Onlooker final : Object, INetworkMetricsTimer, ISocketMessageHandler {
  Task<> Time(std::string label, Task<> operation) override {
    heard += label;
    return operation;
  }
  Task<NetworkResponse> SendAsync(NetworkRequest request, Next next) override {
    heard += ", " + request.header->service;
    return next(std::move(request));
  }
  std::string heard;
};

TEST_F(Client, HooksAndTheLogSeeARequest) {
  const auto onlooker = New<Onlooker>();
  hub->Metrics = onlooker;
  hub->CustomSocketHandler = onlooker;
  hub->Log.CalcSize = true;
  Connect({Here()});
  int frames = 0;
  hub->Network().OnSend = {onlooker, [&](const Bytes&) { ++frames; }};
  EXPECT_EQ(Ask(), "Ok with answer");
  EXPECT_EQ(onlooker->heard, "login-rtt, example");
  EXPECT_EQ(frames, 1);
  const RpcCommandLog* entry = hub->Log.FindLastReq<ExampleGetReqV2>();
  ASSERT_TRUE(entry);
  EXPECT_EQ(entry->responseSize, answer.size());
}

TEST_F(Client, ACancelledRequestIsNotSent) {
  Connect({Here()});
  CancellationSource wanted;
  wanted.Cancel();
  EXPECT_EQ(Ask({wanted.Token()}), "Cancelled");
  Ask();
  EXPECT_EQ(seen.size(), 1u);
}

TEST_F(Client, TheGatewayCanTellOfAnotherDeviceWithoutARequest) {
  Connect({Here()});
  Ask();
  gateway.Push(lastConnection, "gateway", {}, GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND);
  RunUntil([&] { return !hub->IsOnline(); });
  EXPECT_EQ(Told(), "other device, offline");
}

TEST_F(Client, APushReachesItsHandler) {
  Bytes heard;
  const Callback<const NetworkResponse&> hear{hub, [&](const NetworkResponse& push) { heard = push.payload; }};
  hub->AddPushHandler("example", hear);
  EXPECT_THROW(hub->AddPushHandler("example", hear), InvalidOperationError);
  Connect({Here()});
  Ask();
  gateway.Push(lastConnection, "nobody", {1});
  gateway.Push(lastConnection, "example", {2});
  RunUntil([&] { return !heard.empty(); });
  EXPECT_EQ(heard, Bytes{2});
}

TEST_F(Client, ATicketEndsInTheTimeOfTheServer) {
  hub->ServerTime = serverClock;
  hub->SetAuthenticator(authenticator);
  authenticator->ticket->ExpiryTime = (clock->Now() + TimeSpan::FromHours(24)).UnixMilliseconds();
  Pass(40 * 86'400);  // the device's clock is wrong
  Connect({Here()});
  EXPECT_EQ(Ask(), "Error -6");
  serverClock->SyncTo(clock->Now() - TimeSpan::FromDays(40));
  EXPECT_EQ(Ask(), "Ok with answer");
}

TEST_F(Client, ATicketIsRefreshedOnceInItsLastHalfHour) {
  auto in = [&](double minutes) { return (clock->Now() + TimeSpan::FromMinutes(minutes)).UnixMilliseconds(); };
  authenticator->ticket->ExpiryTime = in(31);
  Connect({Here()});
  Ask();
  EXPECT_EQ(authenticator->refreshes, 0);

  Pass(120);
  EXPECT_EQ(Ask(), "Error -6") << "refused";
  authenticator->refreshed = {"fresh", in(60)};
  StartAsync(Start());
  EXPECT_EQ(Ask(), "Ok with answer");
  EXPECT_EQ(authenticator->refreshes, 2);
  EXPECT_EQ(seen.back().header->authentication, "fresh");

  Pass(3600);
  EXPECT_EQ(Ask(), "Error -6") << "too late to ask";
  EXPECT_EQ(authenticator->refreshes, 2);
}

}  // namespace

}  // namespace lumaro::net
