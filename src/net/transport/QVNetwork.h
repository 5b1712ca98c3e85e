#pragma once
#include "core/tasks/Cancellation.h"
#include "net/transport/NetworkCall.h"
#include "net/transport/NetworkConnection.h"
#include "net/transport/NetworkErrors.h"
#include "net/transport/NetworkStats.h"
#include "net/transport/RetryStrategies.h"

namespace lumaro::net {

// What becomes of the connection, in the order in which it can happen.
struct NetworkListener {
  Signal<> OnNetworkConnected;
  // with the time of the last message before the gap
  Signal<DateTime> OnNetworkCloseForRetry, OnNetworkConnectedAfterRetry;
  Signal<> OnNetworkDisconnected;         // for good; every call has been cancelled
  Signal<NetworkErrorType> OnFatalError;  // after that, unless it was asked for
};

// Carries calls to the gateway and brings back their answers, over a connection that it keeps alive and makes anew.
// The calls of one service leave in their order, one at a time. A call that was not answered when the connection broke
// is sent again under the same token id: the server must know that it may have seen it.
// It works as a task, once a frame, and calls back only from there.
class QVNetwork final : public Object {
 public:
  explicit QVNetwork(Ptr<NetworkConfiguration> config, Ref<IClock> time = Clock::CreateSystemClock());

  void Connect(const EndPointConfig& to);  // calls may be sent from now on
  void Disconnect();
  void Pause();
  void Resume() { paused = false; }

  // While it is not Active the call is cancelled before this returns. One that has not left by its expiry never does.
  Ref<NetworkCall> Send(NetworkRequest message, NetworkResponseListener listener = {},
                        std::optional<DateTime> expiryTime = {});
  // For when there may be no next frame. True when all calls have been answered; their listeners hear of it later.
  bool FlushCallsBlocking(TimeSpan given);

  bool Active() const { return active.has_value(); }
  NetworkState State() const { return connection ? connection->State() : NetworkState::NotConnected; }
  std::string Host() const { return connection ? endPoint->host : "Not Connected"; }
  // Of the present connection; the year 1 without one.
  DateTime LastSendTime() const { return connection ? connection->LastSendTime() : DateTime(); }
  DateTime LastReceiveTime() const { return connection ? connection->LastReceiveTime() : DateTime(); }
  const std::optional<EndPointConfig>& EndPoint() const { return endPoint; }  // follows redirects
  int NumberOfRequestsInQueue() const { return static_cast<int>(outbound.size() + currentCalls.size()); }

  NetworkListener Listener;
  Signal<const NetworkResponse&> OnPushMessageReceived;  // a message that answers no call
  Callback<const Bytes&> OnSend;                         // sees every frame before it is written
  NetworkStats Stats;

 private:
  friend class NetworkCall;
  struct InboundMessage {
    Ref<NetworkCall> AssociatedCall;
    NetworkResponse Message;
  };

  Task<> ConnectionTask(CancellationToken token);
  Task<> ConnectAgainAndAgain(CancellationToken token);
  Task<> WaitUntil(DateTime moment, CancellationToken token);
  void BeginConnection();
  bool RunPass();
  bool ClosedForTime();
  void AnnounceConnection();
  std::optional<TimeSpan> DelayBeforeRetry();
  void ResetForRetry();
  void CloseForError(NetworkErrorType cause);
  void Stop();

  void KeepAlive();
  bool HandleSendingTask(int ofAttempt);
  bool CanSend(const NetworkCall& call) const;
  void CancelCall(const NetworkCall& call);
  bool TryHandleReceivingTask();
  bool ClosedByGateway(const ServerClientMessageHeader& header);
  void FollowRedirect(const ServerClientMessageHeader& header);
  void ProcessInboundMessages();

  const Ptr<NetworkConfiguration> Config;
  const Ref<IClock> clock;
  const ExponentialBackoffStrategy backoffStrategy;
  const TimeoutStrategy timeoutStrategy;

  std::optional<CancellationSource> active;
  std::optional<EndPointConfig> endPoint;
  std::unique_ptr<NetworkConnection> connection;
  std::vector<Ref<NetworkCall>> outbound, currentCalls;  // waiting, and in flight; each in the order of sending
  std::vector<InboundMessage> inbound;
  DateTime lastSendUtcTime, lastReceiveUtcTime;
  DateTime retryTimeout;  // the end of all attempts, counted from the first failure in a row
  int attempt = 1;
  int redirects = 0;  // since the last answer
  NetworkErrorType error = NetworkErrorType::DISCONNECT;
  std::string errorMessage;
  bool paused = false, redirected = false, sentConnectedEvent = false, sendReconnectEvent = false;
};

}  // namespace lumaro::net
