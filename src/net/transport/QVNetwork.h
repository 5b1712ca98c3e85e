#pragma once
#include <chrono>

#include "core/tasks/Cancellation.h"
#include "net/transport/NetworkCall.h"
#include "net/transport/NetworkConnection.h"
#include "net/transport/NetworkErrors.h"
#include "net/transport/NetworkStats.h"
#include "net/transport/RetryStrategies.h"

namespace lumaro::net {

// Reports the state of the connection. The signals are listed in the order in which they can occur.
struct NetworkListener {
  Signal<> OnNetworkConnected;
  // The argument is the time of the last message before the interruption.
  Signal<DateTime> OnNetworkCloseForRetry, OnNetworkConnectedAfterRetry;
  Signal<> OnNetworkAnswersAgain;         // the first answer after a failure
  Signal<> OnNetworkDisconnected;         // the connection has ended for good, and every call was cancelled
  Signal<NetworkErrorType> OnFatalError;  // dispatched after OnNetworkDisconnected, unless Disconnect was called
};

// Sends calls to the gateway and receives their answers. It keeps the connection alive and restores it.
// The calls of one service are sent in their order, one at a time. If the connection breaks before an answer, the call
// is sent again with the same token id: the server must recognise that it may have received it already.
// All callbacks come from a task that runs once a frame.
class QVNetwork final : public Object {
 public:
  explicit QVNetwork(Ptr<NetworkConfiguration> config, Ref<IClock> time = Clock::CreateSystemClock());

  void Connect(const EndPointConfig& to);  // calls can be sent from now on
  void Disconnect();
  void Pause();
  void Resume();  // the time since Pause does not count as waiting: no call expires meanwhile

  // If the network is not Active, the call is cancelled before this returns. A call that waits until expiryTime is
  // never sent.
  Ref<NetworkCall> Send(NetworkRequest message, NetworkResponseListener listener = {},
                        std::optional<DateTime> expiryTime = {});
  // For use when there may be no next frame. If the connection breaks meanwhile, it is restored once. Returns true if
  // all calls were answered. Their listeners are called later.
  bool FlushCallsBlocking(TimeSpan given);

  bool Active() const { return active.has_value(); }
  NetworkState State() const { return connection ? connection->State() : NetworkState::NotConnected; }
  std::string Host() const { return connection ? endPoint->host : "Not Connected"; }
  // Of the current connection; the year 1 if there is none.
  DateTime LastSendTime() const { return connection ? connection->LastSendTime() : DateTime(); }
  DateTime LastReceiveTime() const { return connection ? connection->LastReceiveTime() : DateTime(); }
  const std::optional<EndPointConfig>& EndPoint() const { return endPoint; }  // changes after a redirect
  int NumberOfRequestsInQueue() const { return static_cast<int>(outbound.size() + currentCalls.size()); }

  // The time of the first failure since the gateway's last answer; nullopt while it answers.
  std::optional<DateTime> SilentSince() const { return silentSince; }

  // Without this function, the network gives up when the time for retries is over. With it, the network goes on for as
  // long as the function returns true.
  Func<bool> ShouldKeepTrying;
  NetworkListener Listener;
  Signal<const NetworkResponse&> OnPushMessageReceived;  // a message without a request
  Callback<const Bytes&> OnSend;                         // called for every frame before it is sent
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
  Task<> WaitForFrame();
  void LeaveOutSleep();  // if the device has slept since the last frame, that time does not count as waiting either
  void PutOffExpiry(TimeSpan away);
  void BeginConnection();
  bool RunPass();
  bool ClosedForTime();
  bool IsAnswerArriving() const;
  void AnnounceConnection();
  std::optional<TimeSpan> DelayBeforeRetry();
  void ResetForRetry();
  void CloseForError(NetworkErrorType cause);
  void Stop();

  void KeepAlive();
  bool HandleSendingTask(int ofAttempt);
  bool FlushUntil(std::chrono::steady_clock::time_point end);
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
  // Queued calls, and calls without an answer; both in the order of sending.
  std::vector<Ref<NetworkCall>> outbound, currentCalls;
  std::vector<InboundMessage> inbound;
  DateTime lastSendUtcTime, lastReceiveUtcTime, lastFrameTime;
  std::optional<DateTime> silentSince;
  int attempt = 1;
  int redirects = 0;  // since the last answer
  NetworkErrorType error = NetworkErrorType::DISCONNECT;
  std::string errorMessage;
  std::optional<DateTime> pausedSince;
  bool redirected = false, sentConnectedEvent = false, sendReconnectEvent = false;
};

}  // namespace lumaro::net
