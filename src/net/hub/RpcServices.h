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

// The result of a test whether the device can reach the internet.
struct ProbeResult {
  enum class ProbeStatus { Unknown, Online, Offline };
  ProbeStatus Status = ProbeStatus::Unknown;
  int RTT = 0;  // milliseconds
};

// A player who waits for the server is told after this time that it does not answer.
inline constexpr TimeSpan kPlayersPatience = TimeSpan::FromMilliseconds(5'000);

// A session's access to the server: the connection, the ticket, and the services that share them.
// With the mock endpoint there is no socket: commands answer themselves, and the player counts as online.
//   hub->Register(New<ShopService>(serverClock));   hub->SetAuthenticator(...);   co_await hub->Connect(login);
// Its tasks keep it alive until Dispose.
class RpcServices : public TaskRunner, public IOnlineStatus {
 public:
  RpcServices(std::string appVersion, Ptr<RpcServicesConfig> config,
              Weak<IMaintenanceListener> maintenanceListener = {}, LogLevel logLevel = LogLevel::Warn,
              Ref<IClock> deviceClock = Clock::CreateSystemClock());
  ~RpcServices() override;

  void Register(Ref<IRpcService> service);  // only one of each class, and of each name
  // For a service that takes one request at a time. `rpcHandler` processes each request first.
  Ref<RpcClient> Register(const std::string& serviceName, Ref<RpcMessageHandler> rpcHandler);
  // Passes on what the server sends without a request, for a service that has only an RpcClient.
  void AddPushHandler(const std::string& serviceName, Callback<const NetworkResponse&> callback);
  IRpcService* GetService(const std::type_info& exactType) const;
  template <class T> T* GetService() const { return static_cast<T*>(GetService(typeid(T))); }
  void SetAuthenticator(Ref<IAuthenticator> authenticator);

  // Connects and logs in. OnError and OnOffline report failures.
  Task<> Connect(net::Login with, CancellationToken cancellationToken = {});
  // These two functions send all queued requests and block until they are answered, or until the time is over.
  void Pause(std::optional<TimeSpan> timeToFlush = {});  // default: the configured time
  void Disconnect(TimeSpan timeToFlush = {});
  void Resume();
  void Dispose(TimeSpan timeToFlush = {});  // disconnects for good, without telling the listeners

  bool IsOnline() const override { return isOnline; }
  bool IsMocked() const override { return login && login->EndPoint.IsMock(); }
  bool IsConnecting() const { return isConnecting; }
  TimeSpan SilentFor() const;  // how long the server has not answered; zero while it answers
  // Waits for a request that the player has to wait for. `request` is its task or a Completion. Returns false if the
  // server was silent for several seconds before the answer. The request itself goes on.
  template <class Request> Task<bool> AnsweredInTime(Request request) const;
  net::Authentication* Authentication() const { return authentication.get(); }  // null without an authenticator
  const std::optional<net::Login>& Login() const { return login; }              // of the last Connect
  const EndPointConfig* EndPoint() const;                                       // null until a socket was requested
  QVNetwork& Network() const { return *network; }
  void CollateLog(std::string& commsLog) const;

  Signal<const CommsException&> OnError;
  // Called when the connection was lost for good, if the configuration contains an address for it.
  Func<Task<ProbeResult>, std::string, TimeSpan> Probe;
  Signal<ProbeResult> OnConnectionFailedProbeResult;

  Ref<IClock> ServerTime;                          // set it before the authenticator; null: the device's time
  Ref<INetworkMetricsTimer> Metrics;               // may be null; measures every Connect as "login-rtt"
  Ref<ISocketMessageHandler> CustomSocketHandler;  // may be null

  // For the services.
  const std::string AppVersion;
  Platform Device = Platform::ANDROID;
  const Ptr<RpcServicesConfig> Config;
  NetworkLog Log;
  RpcServicesHeaderHandler& HeaderHandler() const { return *headerHandler; }
  DateTime Now() const { return clock->Now(); }  // the transport's clock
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
  Task<> KeepTicketFresh();
  void OnPushMessage(const NetworkResponse& message);
  IRpcService* FindService(const std::string& name) const;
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
  std::vector<Ref<IRpcService>> services;  // in the order of their registration
  OrderedSet<std::string> clientNames;
  OrderedMap<std::string, Callback<const NetworkResponse&>> pushHandlers;  // by the name of the service
  std::optional<net::Login> login;
  TaskHandle updating, keepingTicketFresh, reconnectRoutine;
  bool isOnline = false, isConnecting = false, sentConnectResult = false;
};

template <class Request>
Task<bool> RpcServices::AnsweredInTime(Request request) const {
  while (!request.Done()) {
    if (SilentFor() > kPlayersPatience) co_return false;
    co_await NextFrame();
  }
  co_return true;
}

}  // namespace lumaro::net
