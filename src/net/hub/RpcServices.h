#pragma once
#include "net/IOnlineStatus.h"
#include "net/hub/Authentication.h"
#include "net/hub/IRpcService.h"
#include "net/hub/NetworkHooks.h"
#include "net/hub/NetworkLog.h"
#include "net/hub/RpcServicesHeaderHandler.h"
#include "net/transport/NetworkCall.h"

namespace lumaro::net {

class RpcClient;
class RpcMessageHandler;
struct NetworkListener;

// Whether the device reaches the internet at all.
struct ProbeResult {
  enum class ProbeStatus { Unknown, Online, Offline };
  ProbeStatus Status = ProbeStatus::Unknown;
  int RTT = 0;  // milliseconds
};

// The game's way to its server for one session: the connection, the ticket, and the services that share them.
// Connected to the mock endpoint it opens no socket, every command answers for itself, and the player is online.
//   hub->Register(New<ShopService>(serverClock));   hub->SetAuthenticator(...);   co_await hub->Connect(login);
// Its tasks keep it until Dispose.
class RpcServices final : public TaskRunner, public IOnlineStatus {
 public:
  RpcServices(std::string appVersion, Ptr<RpcServicesConfig> config,
              Weak<IMaintenanceListener> maintenanceListener = {}, LogLevel logLevel = LogLevel::Warn,
              Ref<IClock> deviceClock = Clock::CreateSystemClock());
  ~RpcServices() override;

  void Register(Ref<IRpcService> service);  // one of each class, and of each name
  // For a service that takes one request at a time. `rpcHandler` sees each of them first.
  Ref<RpcClient> Register(const std::string& serviceName, Ref<RpcMessageHandler> rpcHandler);
  IRpcService* GetService(const std::type_info& exactType) const;
  template <class T> T* GetService() const { return static_cast<T*>(GetService(typeid(T))); }
  void SetAuthenticator(Ref<IAuthenticator> authenticator);

  // And logs in. What goes wrong is told by OnError and OnOffline.
  Task<> Connect(net::Login with, CancellationToken cancellationToken = {});
  // These two send what is queued and block until it is answered, at most for so long.
  void Pause(std::optional<TimeSpan> timeToFlush = {});  // none: as configured
  void Disconnect(TimeSpan timeToFlush = {});
  void Resume();
  void Dispose(TimeSpan timeToFlush = {});  // disconnects for good, and tells nobody

  bool IsOnline() const override { return isOnline; }
  bool IsMocked() const override { return login && login->EndPoint.IsMock(); }
  bool IsConnecting() const { return isConnecting; }
  net::Authentication* Authentication() const { return authentication.get(); }  // none without an authenticator
  const std::optional<net::Login>& Login() const { return login; }              // of the last Connect
  const EndPointConfig* EndPoint() const;                                       // none before a socket was asked for
  QVNetwork& Network() const { return *network; }
  void CollateLog(std::string& commsLog) const;

  Signal<const CommsException&> OnError;
  // Asked after the connection was lost for good, where the configuration has an address for it.
  Func<Task<ProbeResult>, std::string, TimeSpan> Probe;
  Signal<ProbeResult> OnConnectionFailedProbeResult;

  Ref<INetworkMetricsTimer> Metrics;               // may be none; times every Connect as "login-rtt"
  Ref<ISocketMessageHandler> CustomSocketHandler;  // may be none

  // For services.
  const std::string AppVersion;
  const Ptr<RpcServicesConfig> Config;
  NetworkLog Log;
  RpcServicesHeaderHandler& HeaderHandler() const { return *headerHandler; }
  DateTime Now() const { return clock->Now(); }  // the transport's time
  Ref<NetworkCall> Send(NetworkRequest message, NetworkResponseListener listener,
                        std::optional<DateTime> expiryTime = {});
  void ReceivedUnhandledServiceError(const RpcError& error) {
    NotifyErrorAndDisconnectNetwork(ServiceException(error));
  }
  void NotifyErrorAndDisconnectNetwork(const CommsException& error);

 private:
  Task<> ConnectAndAuthenticate(net::Login with, CancellationToken cancellationToken);
  void TakeLoginResult(const AuthResult& result);
  void SetOnline(bool online);
  Task<> UpdateServices();
  void OnPushMessage(const NetworkResponse& message);
  void NotifyNetworkDisconnected();
  void NotifyCommsFailed(NetworkErrorType type);
  Task<> RunProbe();
  void StartAutoReconnect();
  Task<> Reconnect();
  void LogDiagnostics() const;

  const Ref<IClock> clock;
  const Ref<QVNetwork> network;
  Ref<RpcServicesHeaderHandler> headerHandler;
  Ref<net::Authentication> authentication;
  std::vector<Ref<IRpcService>> services;  // told in the order of registering
  OrderedSet<std::string> clientNames;
  std::optional<net::Login> login;
  TaskHandle updating, reconnectRoutine;
  bool isOnline = false, isConnecting = false, sentConnectResult = false;
};

}  // namespace lumaro::net
