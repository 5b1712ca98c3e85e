#include "net/othergames/RpcServicesLite.h"

#include "data/ProtoOutput.h"
#include "model/example.commands.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

class RpcServicesLiteTest : public HubOnWire {
 protected:
  NetworkResponse Serve(const NetworkRequest&) override {
    return ScriptedGateway::Answer(ToBytes(*New<rpc::EmptyResp>()));
  }
};

TEST_F(RpcServicesLiteTest, ServesAClientAndTellsOfALostConnection) {
  config->NetConfig->maxAttempts = 1;
  const auto services = New<RpcServicesLite>("1.2.3", config, nullptr, LogLevel::Warn, clock);
  hub = services;
  services->SetAuthenticator(authenticator);
  services->InitializeNetwork(
      {diary, [this] { diary->Add("lost"); }},
      {diary, [this](NetworkErrorType why) { diary->Add(std::string(EnumName(why))); }});
  const Ref<RpcClient> client = services->Create("example");
  const TaskHandle connecting = StartAsync(services->ConnectAsync({Here()}));
  RunUntil([&] { return connecting.Done(); });
  EXPECT_EQ(Await(client->SendAsync<rpc::EmptyResp>(New<example::commands::ExampleGetReqV2>())).Status, RpcStatus::Ok);
  gateway.Faults = {{GatewayFault::Kind::CloseBefore}};
  EXPECT_EQ(
      Await(client->SendAsync<rpc::EmptyResp>(New<example::commands::ExampleGetReqV2>())).Status, RpcStatus::Offline);
  EXPECT_EQ(Told(), "lost, DISCONNECT");
}

}  // namespace

}  // namespace lumaro::net
