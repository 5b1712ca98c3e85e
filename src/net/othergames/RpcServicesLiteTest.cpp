#include "net/othergames/RpcServicesLite.h"

#include "data/ProtoOutput.h"
#include "model/example.commands.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

// A login that ends with an exception at first.
class HastyAuthenticator final : public Object, public IAuthenticator {
 public:
  Task<AuthResult> AuthenticateAsync(Ref<IAuthConfig> config, Callback<Ref<AuthTicket>> applyAuth) override {
    if (failures.empty()) return successful->AuthenticateAsync(std::move(config), std::move(applyAuth));
    std::rethrow_exception(std::exchange(failures, {failures.begin() + 1, failures.end()}).front());
  }
  Task<RefreshTicketResult> RefreshTicketAsync() override { return successful->RefreshTicketAsync(); }

  std::vector<std::exception_ptr> failures;
  const Ref<FixedAuthenticator> successful = New<FixedAuthenticator>("anna");
};

class RpcServicesLiteTest : public HubOnWire {
 protected:
  NetworkResponse Serve(const NetworkRequest&) override {
    return ScriptedGateway::Answer(ToBytes(*New<rpc::EmptyResp>()));
  }
  static Task<std::string> OutcomeOf(Ref<RpcServicesLite> services, Login login) {
    try {
      co_await services->ConnectAsync(std::move(login));
      co_return services->IsOnline() ? "online" : "offline";
    } catch (const Error& error) {
      co_return error.what();
    }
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

TEST_F(RpcServicesLiteTest, AFailedConnectThrowsAndCanBeRepeated) {
  const auto services = New<RpcServicesLite>("1.2.3", config, nullptr, LogLevel::Warn, clock);
  hub = services;
  const auto hasty = New<HastyAuthenticator>();
  hasty->failures = {std::make_exception_ptr(InvalidOperationError("cancelled")),
                     std::make_exception_ptr(CommsException(7, "no account"))};
  services->SetAuthenticator(hasty);
  EXPECT_THROW((void)services->ConnectAsync({EndPointConfig("", 0)}), CommsException) << "no address";
  for (const char* expected : {"cancelled", "no account", "online"})
    EXPECT_EQ(Await(OutcomeOf(services, {Here()})), expected);
}

}  // namespace

}  // namespace lumaro::net
