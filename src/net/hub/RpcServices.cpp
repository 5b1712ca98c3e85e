#include "net/hub/RpcServices.h"

#include "core/logging/ExceptionType.h"
#include "core/logging/remote/LogstashLogger.h"
#include "data/ProtoInput.h"
#include "net/hub/RpcClient.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

// Content without network settings gets the defaults.
static Ptr<RpcServicesConfig> WithDefaults(const Ptr<RpcServicesConfig>& config) {
  Ptr<RpcServicesConfig> whole = config ? DeepCopy(config) : New<RpcServicesConfig>();
  if (!whole->NetConfig) whole->NetConfig = New<NetworkConfiguration>();
  return whole;
}

RpcServices::RpcServices(std::string appVersion, Ptr<RpcServicesConfig> config,
                         Weak<IMaintenanceListener> maintenanceListener, LogLevel logLevel, Ref<IClock> deviceClock)
    : AppVersion(std::move(appVersion)),
      Config(WithDefaults(config)),
      Log(logLevel),
      clock(std::move(deviceClock)),
      network(New<QVNetwork>(Config->NetConfig, clock)) {
  headerHandler = New<RpcServicesHeaderHandler>(this, std::move(maintenanceListener));
  network->OnPushMessageReceived.Add(this, &RpcServices::OnPushMessage);
  network->Listener.OnNetworkDisconnected.Add(this, &RpcServices::NotifyNetworkDisconnected);
  network->Listener.OnFatalError.Add(this, &RpcServices::NotifyCommsFailed);
}

RpcServices::~RpcServices() = default;

// ---- Services

void RpcServices::Register(Ref<IRpcService> service) {
  if (!service) throw MissingArgumentError("service");
  const IRpcService& added = *service;
  if (GetService(typeid(added)))
    throw InvalidOperationError("Service already registered. " + core::TypeNameOf(typeid(added)));
  if (FindService(added.ServiceName()) || pushHandlers.contains(added.ServiceName()))
    throw InvalidOperationError("Service already registered. " + added.ServiceName());
  services.push_back(service);
  service->SetParent(this);
}

Ref<RpcClient> RpcServices::Register(const std::string& serviceName, Ref<RpcMessageHandler> rpcHandler) {
  if (!clientNames.Add(serviceName)) throw InvalidOperationError("Client already registered. " + serviceName);
  return New<RpcClient>(this, serviceName, std::move(rpcHandler));
}

void RpcServices::AddPushHandler(const std::string& serviceName, Callback<const NetworkResponse&> callback) {
  if (FindService(serviceName) || !pushHandlers.TryAdd(serviceName, std::move(callback)))
    throw InvalidOperationError("There is already a handler for the pushes of " + serviceName);
}

IRpcService* RpcServices::FindService(const std::string& name) const {
  const auto found = std::ranges::find_if(services, [&](const auto& each) { return each->ServiceName() == name; });
  return found == services.end() ? nullptr : found->get();
}

IRpcService* RpcServices::GetService(const std::type_info& exactType) const {
  for (const Ref<IRpcService>& service : services)
    if (IRpcService* each = service.get(); each && typeid(*each) == exactType) return each;
  return nullptr;
}

Task<> RpcServices::UpdateServices() {
  for (;;) {
    co_await NextFrame();
    for (std::size_t i = 0; i < services.size(); ++i) services[i]->Update();
  }
}

// The ticket would otherwise expire while the player leaves the game open, and the next request would be refused.
Task<> RpcServices::KeepTicketFresh() {
  constexpr float kBetweenChecks = 60;  // seconds
  for (;;) {
    co_await Wait(kBetweenChecks);
    if (isOnline) co_await authentication->RefreshingAuthAsync();
  }
}

Ref<NetworkCall> RpcServices::Send(NetworkRequest message, NetworkResponseListener listener,
                                   std::optional<DateTime> expiryTime) {
  return network->Send(std::move(message), std::move(listener), expiryTime);
}

void RpcServices::OnPushMessage(const NetworkResponse& message) {
  // The gateway can end the session in this way, for example because the player has logged in on another device.
  if (message.header->status != GatewayStatus::GW_OK) {
    headerHandler->ReceiveServerClientHeader(*message.header);
    return;
  }
  const std::string& name = message.header->service;
  if (IRpcService* service = FindService(name)) service->OnPushMessage(message);
  else if (const auto* handler = pushHandlers.Find(name)) (*handler)(message);
  else Logger::WarnCh(LOG_CH, "Push Message received but no service to handle", name);
}

// ---- Connecting

void RpcServices::SetAuthenticator(Ref<IAuthenticator> authenticator) {
  authentication =
      New<net::Authentication>(std::move(authenticator), Config->RefreshTicketTime(), ServerTime ? ServerTime : clock);
}

const EndPointConfig* RpcServices::EndPoint() const { return network->EndPoint() ? &*network->EndPoint() : nullptr; }

TimeSpan RpcServices::SilentFor() const {
  const std::optional<DateTime> since = network->SilentSince();
  return since ? clock->Now() - *since : TimeSpan();
}

Task<> RpcServices::Connect(net::Login with, CancellationToken cancellationToken) {
  Task<> connecting = ConnectAndAuthenticate(std::move(with), std::move(cancellationToken));
  return Metrics ? Metrics->Time("login-rtt", std::move(connecting)) : std::move(connecting);
}

Task<> RpcServices::ConnectAndAuthenticate(net::Login with, CancellationToken cancellationToken) {
  try {
    if (!authentication)
      throw CommsException(CommsErrorCodes::LoginFailure, "Authentication is not set on rpc services");
    if (with.EndPoint.host.empty())
      throw CommsException(CommsErrorCodes::LoginFailure,
                           "Login specified no end point for connection. Should be either mock or an actual endpoint");
    Logger::InfoCh(LOG_CH, "Connect", with.EndPoint.ToString());
    login = with;
    sentConnectResult = false;
    if (IsMocked()) Logger::InfoCh(LOG_CH, "Mocked");
    else network->Connect(with.EndPoint);
    if (!IsMocked() && updating.Done()) updating = StartCoroutine(UpdateServices());
    if (!IsMocked() && keepingTicketFresh.Done()) keepingTicketFresh = StartCoroutine(KeepTicketFresh());
    isConnecting = true;
    Logger::DebugCh(LOG_CH, "Authenticating");
    const AuthResult result = co_await authentication->AuthenticateAsync(with.AuthConfig, cancellationToken);
    isConnecting = false;
    TakeLoginResult(result);
    Logger::DebugCh(LOG_CH, "Finished connect", isOnline ? "Online" : "Offline");
  } catch (const CommsException& error) {
    isConnecting = false;
    NotifyErrorAndDisconnectNetwork(error);
  } catch (const std::exception&) {
    isConnecting = false;
    throw;
  }
}

void RpcServices::TakeLoginResult(const AuthResult& result) {
  if (result.code == AuthResult::Code::Offline) {
    if (network->Active()) {
      network->Disconnect();
      StartAutoReconnect();
    }
    return SetOnline(false);
  }
  if (!result.IsSuccess()) throw AuthenticationException();
  if (!IsMocked() && !network->Active())
    throw AuthenticationException("Authenticated but network isn't connected. Unexpected.");
  SetOnline(true);
}

void RpcServices::SetOnline(bool online) {
  if (online == isOnline && sentConnectResult) return;
  isOnline = online;
  sentConnectResult = true;
  (online ? OnOnline : OnOffline).Dispatch();
}

// ---- Pausing and ending

void RpcServices::Pause(std::optional<TimeSpan> timeToFlush) {
  Logger::InfoCh(LOG_CH, "Pause");
  if (!login) return;
  for (const Ref<IRpcService>& service : std::vector(services)) service->OnPause();
  if (!Config->NetConfig->skipFlushOnPause)
    network->FlushCallsBlocking(timeToFlush.value_or(Config->TimeGivenToPause()));
  network->Pause();
}

void RpcServices::Resume() {
  Logger::InfoCh(LOG_CH, "Resume");
  if (!login) return;
  network->Resume();
  for (const Ref<IRpcService>& service : std::vector(services)) service->OnResume();
}

void RpcServices::Disconnect(TimeSpan timeToFlush) {
  if (network->Active()) {
    try {
      for (const Ref<IRpcService>& service : std::vector(services)) service->OnPause();
      network->FlushCallsBlocking(timeToFlush);
      network->Disconnect();
      Logger::InfoCh(LOG_CH, IdentityHash(*this), "Network stopped");
    } catch (const std::exception& error) {
      Logger::WarnCh(LOG_CH, IdentityHash(*this), "Network not cleanly stopped", error.what());
    }
  }
  SetOnline(false);
}

void RpcServices::Dispose(TimeSpan timeToFlush) {
  for (BaseSignal* signal :
       std::initializer_list<BaseSignal*>{&OnOnline, &OnOffline, &OnError, &OnConnectionFailedProbeResult})
    signal->RemoveAll();
  Disconnect(timeToFlush);
  StopAllCoroutines();
  network->OnPushMessageReceived.RemoveAll();
  network->Listener.OnNetworkDisconnected.RemoveAll();
  network->Listener.OnFatalError.RemoveAll();
  headerHandler = nullptr;
  pushHandlers.clear();
  Probe = {};
  Log.Clear();
}

// ---- Failures

void RpcServices::NotifyNetworkDisconnected() {
  SetOnline(false);
  authentication->SignOut();  // the next connection needs a new login
}

void RpcServices::NotifyCommsFailed(NetworkErrorType type) {
  if (type != NetworkErrorType::DISCONNECT && type != NetworkErrorType::TIMEOUT) {
    LogDiagnostics();
    OnError.Dispatch(NetworkException(type));
  } else if (Probe && !Config->connectionProbeUrl.empty()) {
    StartAsync(RunProbe());  // a separate task, because the session may end after this failure
  }
  StartAutoReconnect();
}

Task<> RpcServices::RunProbe() {
  const ProbeResult result = co_await Probe(Config->connectionProbeUrl, Config->connectionProbeTimeout());
  if (result.Status == ProbeResult::ProbeStatus::Online) {
    LogDiagnostics();
    Logger::WarnCh(LOG_CH, CommsErrorCodes::CommsFailedButInternetAvailable,
                   "Comms disconnected but internet is available. RTT:", result.RTT);
  }
  OnConnectionFailedProbeResult.Dispatch(result);
}

void RpcServices::StartAutoReconnect() {
  if (!Config->AutoReconnect) return;
  StopCoroutine(reconnectRoutine);
  reconnectRoutine = StartCoroutine(Reconnect());
}

Task<> RpcServices::Reconnect() {
  co_await NextFrame();
  co_await Wait(static_cast<float>(Config->AutoReconnectWaitTime().TotalSeconds()));
  co_await Connect(*login);
}

void RpcServices::NotifyErrorAndDisconnectNetwork(const CommsException& error) {
  LogDiagnostics();
  if (const auto collector = LogstashLogger::Instance())
    collector->SendWithStandardFields(
        Concat("Unexpected error ", error.what()), {{"TokenId", error.TokenId}}, error.ErrorCode);
  if (OnError.GetInvocationList().empty()) Logger::ErrorCh(LOG_CH, error.ErrorCode, "Unexpected Error", error.what());
  OnError.Dispatch(error);
  for (const Ref<IRpcService>& service : std::vector(services)) service->CancelCalls();
  network->Disconnect();
  SetOnline(false);
}

void RpcServices::CollateLog(std::string& commsLog) const {
  if (login) {
    commsLog += Concat("Host:\t", network->Host(), "\nState:\t", EnumName(network->State()), "\n");
    network->Stats.CollateTo(commsLog);
  } else {
    commsLog += "No Network Connection\n";
  }
  Log.CollateTo(commsLog);
}

void RpcServices::LogDiagnostics() const {
  std::string report;
  CollateLog(report);
  Logger::InfoCh(LOG_CH, report);
}

}  // namespace lumaro::net
