#pragma once
#include "net/hub/RpcClient.h"
#include "net/hub/RpcServices.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

// A hub for a program that only has clients, and no service whose commands travel in batches.
//   auto services = New<RpcServicesLite>("1.2.3", /*config=*/nullptr);    services->SetAuthenticator(authenticator);
//   Ref<RpcClient> client = services->Create("example");                  co_await services->ConnectAsync(login);
class RpcServicesLite final : public RpcServices {
 public:
  using RpcServices::RpcServices;

  // `disconnected` hears that the connection has ended for good, and then `failed` hears why, unless the program itself
  // has disconnected.
  void InitializeNetwork(const Callback<>& disconnected, const Callback<NetworkErrorType>& failed) {
    Network().Listener.OnNetworkDisconnected.Add(disconnected);
    Network().Listener.OnFatalError.Add(failed);
  }
  // Unlike Connect, this throws an exception that ends the login, and is then disconnected. A refused login and a lost
  // connection throw nothing, and the program is offline. `failed` hears why the connection was lost.
  Task<> ConnectAsync(net::Login with, CancellationToken cancellationToken = {}) {
    if (with.EndPoint.host.empty())
      throw CommsException(CommsErrorCodes::LoginFailure,
                           "Login specified no end point for connection. Should be either mock or an actual endpoint");
    return ConnectOrThrow(std::move(with), std::move(cancellationToken));
  }
  Ref<RpcClient> Create(const std::string& serviceName, Ref<RpcMessageHandler> rpcHandler = {}) {
    return Register(serviceName, std::move(rpcHandler));
  }

 private:
  Task<> ConnectOrThrow(net::Login with, CancellationToken cancellationToken) {
    failure = nullptr;
    const SubscriptionToken errors = OnError.AddUniqueWithToken({this, &RpcServicesLite::KeepFailure});
    try {
      co_await Connect(std::move(with), std::move(cancellationToken));
    } catch (...) {
      failure = std::current_exception();
      Disconnect();
    }
    errors.Unsubscribe();
    if (failure) std::rethrow_exception(std::exchange(failure, nullptr));
  }
  void KeepFailure(const CommsException& error) {
    // For a lost connection, there is no current exception.
    if (!dynamic_cast<const AuthenticationException*>(&error)) failure = std::current_exception();
  }

  std::exception_ptr failure;  // of the last ConnectAsync
};

}  // namespace lumaro::net
