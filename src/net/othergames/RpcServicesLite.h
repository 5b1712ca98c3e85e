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
  Task<> ConnectAsync(net::Login with, CancellationToken cancellationToken = {}) {
    return Connect(std::move(with), std::move(cancellationToken));
  }
  Ref<RpcClient> Create(const std::string& serviceName, Ref<RpcMessageHandler> rpcHandler = {}) {
    return Register(serviceName, std::move(rpcHandler));
  }
};

}  // namespace lumaro::net
