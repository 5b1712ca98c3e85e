#include "net/transport/QVNetwork.h"

#include <thread>

namespace lumaro::net {

using enum NetworkCallCancelledReason;

namespace {

constexpr const char* ERROR_TOKEN = "ERROR";
constexpr const char* kPing = "ping";
constexpr int kMostRedirects = 10;                           // in a row, without an answer
constexpr std::chrono::milliseconds kLongestWorkInFrame(5);  // so that a gateway that never pauses cannot stop the game
constexpr int kSecondsOfSleep = 60;                          // if there is no frame for so long, the device was asleep
constexpr int kSecondsBetweenAnswers = 2;                    // at most, if one waits behind the other on a slow line
Static<int> incrementalID;

Ptr<NetworkConfiguration> Required(Ptr<NetworkConfiguration> config) {
  if (!config) throw MissingArgumentError("Attempted to start connection with null NetworkConfiguration");
  return config;
}

}  // namespace

QVNetwork::QVNetwork(Ptr<NetworkConfiguration> config, Ref<IClock> time)
    : Config(Required(std::move(config))),
      clock(std::move(time)),
      backoffStrategy(Config->retryWaitTime(), Config->retryMaxWaitTime()),
      timeoutStrategy(
          Config->connectionTimeout(), Config->responseTimeout(), Config->slowMultiplier, Config->fastAttempts) {}

// ---- The connection

void QVNetwork::Connect(const EndPointConfig& to) {
  if (Active()) throw InvalidOperationError(Concat("Network is already ", EnumName(State()), " ", Active()));
  endPoint = to;
  Logger::DebugCh(LOG_CH, "Network connect: ", to.host, to.port, " useSsl:", to.useSsl);
  sentConnectedEvent = sendReconnectEvent = false;
  attempt = 1;
  redirects = 0;
  lastFrameTime = clock->Now();
  active.emplace();
  StartAsync(ConnectionTask(active->Token()));
}

void QVNetwork::Disconnect() {
  if (!Active()) return;
  Logger::DebugCh(LOG_CH, "Stopped Gracefully");
  Stop();
}

void QVNetwork::Pause() {
  LeaveOutSleep();
  if (!pausedSince) pausedSince = clock->Now();
  if (connection && Config->disconnectOnPause) CloseForError(NetworkErrorType::DISCONNECT);
}

void QVNetwork::Resume() {
  if (!pausedSince) return;
  lastFrameTime = clock->Now();
  PutOffExpiry(std::max(TimeSpan(), lastFrameTime - *std::exchange(pausedSince, {})));
}

void QVNetwork::PutOffExpiry(TimeSpan away) {
  for (const auto* calls : {&outbound, &currentCalls})
    for (const Ref<NetworkCall>& call : *calls) call->retryExpiryTime += away;
  if (silentSince) *silentSince += away;
}

Task<> QVNetwork::WaitForFrame() {
  co_await NextFrame();
  LeaveOutSleep();
}

void QVNetwork::LeaveOutSleep() {
  const DateTime now = clock->Now();
  const TimeSpan sinceFrame = now - std::exchange(lastFrameTime, now);
  if (!pausedSince && sinceFrame > TimeSpan::FromSeconds(kSecondsOfSleep)) PutOffExpiry(sinceFrame);
}

// Listeners may disconnect and connect again. So the code checks the token after every callback.
Task<> QVNetwork::ConnectionTask(CancellationToken token) {
  try {
    co_await ConnectAgainAndAgain(token);
  } catch (const std::exception& exception) {
    if (token.IsCancelled() && dynamic_cast<const OperationCancelled*>(&exception)) co_return;
    Logger::ErrorCh(
        LOG_CH, ErrorCodes::UnhandledException.Code, std::current_exception(), "Exception in loop", exception.what());
    if (token.IsCancelled()) co_return;
    error = NetworkErrorType::UNKNOWN;
    errorMessage = exception.what();
  }
  Logger::DebugCh(LOG_CH, "Stopped: ", errorMessage);
  const NetworkErrorType cause = error;
  Stop();
  ++Stats.ConnectionFatalFailures;
  Listener.OnFatalError.Dispatch(cause);
}

Task<> QVNetwork::ConnectAgainAndAgain(CancellationToken token) {
  for (;; ++attempt) {
    BeginConnection();
    co_await WaitForFrame();  // so that Connect never calls a listener itself, however fast the socket is
    token.ThrowIfCancelled();
    auto frameStart = std::chrono::steady_clock::now();
    while (pausedSince || State() != NetworkState::NotConnected || !inbound.empty()) {
      const bool hasTime = std::chrono::steady_clock::now() - frameStart < kLongestWorkInFrame;
      if (pausedSince || !hasTime || !RunPass()) {
        co_await WaitForFrame();
        frameStart = std::chrono::steady_clock::now();
      }
      token.ThrowIfCancelled();
    }
    if (connection) CloseForError(NetworkErrorType::DISCONNECT);
    Logger::DebugCh(LOG_CH, "Disconnected:", errorMessage.empty() ? EnumName(error) : std::string_view(errorMessage));
    ++Stats.ConnectionFailures;

    const std::optional<TimeSpan> delay = DelayBeforeRetry();
    if (!delay) co_return;
    if (*delay > TimeSpan()) Logger::DebugCh(LOG_CH, "Retry in", delay->WholeMilliseconds());
    co_await WaitUntil(clock->Now() + *delay, token);
    ResetForRetry();
    token.ThrowIfCancelled();
  }
}

// The wait also ends if the clock is set back.
Task<> QVNetwork::WaitUntil(DateTime moment, CancellationToken token) {
  for (const DateTime began = clock->Now(); clock->Now() < moment && clock->Now() >= began;) {
    co_await WaitForFrame();
    token.ThrowIfCancelled();
  }
}

void QVNetwork::BeginConnection() {
  lastSendUtcTime = clock->Now();
  redirected = false;
  sendReconnectEvent = sentConnectedEvent;
  ++Stats.ConnectionAttempts;
  connection = std::make_unique<NetworkConnection>(*endPoint, clock);
}

// Sends and receives at most one frame each. Returns false if there was nothing to do.
bool QVNetwork::RunPass() {
  if (!inbound.empty()) {
    ProcessInboundMessages();
    return true;
  }
  if (ClosedForTime()) return true;
  if (State() != NetworkState::Connected) return false;
  if (!sentConnectedEvent || sendReconnectEvent) {
    AnnounceConnection();
    return true;
  }
  KeepAlive();
  return HandleSendingTask(attempt) || TryHandleReceivingTask();
}

bool QVNetwork::ClosedForTime() {
  const DateTime lastActivity = connection->LastActivityUtcTime();
  const DateTime now = clock->Now();
  const TimeSpan sinceActivity = now - lastActivity;
  const std::int64_t ms = sinceActivity.WholeMilliseconds();
  if (sinceActivity + Config->timeTravelTolerance() < TimeSpan()) {
    Logger::DebugCh(LOG_CH, "!!! Time gone backward!", ms, "ms. Restarting to avoid confusion.");
    CloseForError(NetworkErrorType::CLOCK_ERROR);
  } else if (State() == NetworkState::Connecting && sinceActivity > timeoutStrategy.ConnectionTimeout(attempt)) {
    Logger::DebugCh(LOG_CH, "!!! Waited too long (", ms, "ms) for connection to be established.");
    CloseForError(NetworkErrorType::TIMEOUT);
  } else if (!currentCalls.empty() && currentCalls.front()->expiryTime < now && !IsAnswerArriving()) {
    Logger::DebugCh(LOG_CH, "!!! Waited too long (", ms, "ms) for response.");
    CloseForError(NetworkErrorType::TIMEOUT);
    ++Stats.SendTimeouts;
  }
  return !connection;
}

// On a slow line, a long answer takes minutes, and others wait behind it. A new connection would only begin them again.
// But if the line is quiet between two answers, the gateway may have lost the one that is late.
bool QVNetwork::IsAnswerArriving() const {
  const TimeSpan betweenAnswers = TimeSpan::FromSeconds(kSecondsBetweenAnswers);
  const TimeSpan pause = connection->HasPartOfMessage() ? timeoutStrategy.ResponseTimeout(attempt) : betweenAnswers;
  return connection->HasReceivedMessage() || clock->Now() - connection->LastActivityUtcTime() <= pause;
}

void QVNetwork::AnnounceConnection() {
  ++Stats.ConnectionSuccess;
  sendReconnectEvent = false;
  if (std::exchange(sentConnectedEvent, true)) Listener.OnNetworkConnectedAfterRetry.Dispatch(lastReceiveUtcTime);
  else Listener.OnNetworkConnected.Dispatch();
}

// Returns nullopt to give up.
std::optional<TimeSpan> QVNetwork::DelayBeforeRetry() {
  if (error == NetworkErrorType::GW_ERROR || redirects > kMostRedirects) return {};
  const DateTime now = clock->Now();
  if (!silentSince) silentSince = now;
  const TimeSpan delay = backoffStrategy.DelayBeforeNextRetry(now - lastSendUtcTime, attempt);
  const bool attemptsLeft = Config->maxAttempts == 0 || attempt < Config->maxAttempts;
  const bool isInTime = now + delay < *silentSince + Config->retryTimeout() && attemptsLeft;
  if (redirected || isInTime || (ShouldKeepTrying && ShouldKeepTrying())) return delay;
  return {};
}

// Calls that were sent without an answer come first in the queue.
void QVNetwork::ResetForRetry() {
  std::erase_if(currentCalls, [](const auto& call) { return call->status == NetworkCallStatus::Cancelled; });
  for (const Ref<NetworkCall>& call : currentCalls) call->status = NetworkCallStatus::Queued;
  Stats.Resends += static_cast<int>(currentCalls.size());
  outbound.insert(outbound.begin(), currentCalls.begin(), currentCalls.end());
  currentCalls.clear();
  Listener.OnNetworkCloseForRetry.Dispatch(lastReceiveUtcTime);
}

void QVNetwork::CloseForError(NetworkErrorType cause) {
  error = cause;
  errorMessage = connection->ErrorMessage();
  connection.reset();
}

void QVNetwork::Stop() {
  std::exchange(active, {})->Cancel();
  connection.reset();
  silentSince.reset();
  const auto inFlight = std::exchange(currentCalls, {}), waiting = std::exchange(outbound, {});
  const auto answered = std::exchange(inbound, {});
  for (const Ref<NetworkCall>& call : inFlight) call->Cancel(DisconnectedBeforeReceivedReply);
  for (const Ref<NetworkCall>& call : waiting) call->Cancel(DisconnectedBeforeSent);
  for (const InboundMessage& message : answered)
    if (message.AssociatedCall) message.AssociatedCall->Cancel(DisconnectedBeforeProcessedReply);
  Listener.OnNetworkDisconnected.Dispatch();
}

// ---- Sending

Ref<NetworkCall> QVNetwork::Send(NetworkRequest message, NetworkResponseListener listener,
                                 std::optional<DateTime> expiryTime) {
  const DateTime now = clock->Now();
  if (message.header->tokenid.empty()) message.header->tokenid = Concat("unknown-", ++*incrementalID, "-", now.Ticks());
  auto call = New<NetworkCall>(
      std::move(message), std::move(listener), this, expiryTime.value_or(now + Config->retryTimeout()));
  if (Active()) outbound.push_back(call);
  else call->Cancel(DisconnectedBeforeSent);
  return call;
}

void QVNetwork::KeepAlive() {
  const TimeSpan idle = Config->keepAliveTimer();
  if (idle <= TimeSpan() || NumberOfRequestsInQueue() > 0 || clock->Now() - lastSendUtcTime <= idle) return;
  auto header = New<ClientServerMessageHeader>();
  header->service = header->tokenid = kPing;
  Send({header, {}});
}

bool QVNetwork::HandleSendingTask(int ofAttempt) {
  const auto next = std::ranges::find_if(outbound, [this](const auto& call) { return CanSend(*call); });
  if (next == outbound.end()) return false;
  const Ref<NetworkCall> call = *next;
  outbound.erase(next);
  const DateTime now = clock->Now();
  if (now > call->retryExpiryTime) {
    Logger::DebugCh(LOG_CH, "Call has expired before send:", call->GetTokenName());
    call->Cancel(DisconnectedBeforeSent);
    return true;
  }
  currentCalls.push_back(call);
  lastSendUtcTime = now;
  Bytes frame = call->PrepareToSend(now, timeoutStrategy.ResponseTimeout(ofAttempt), Config->useCompression);
  const std::int64_t size = std::ssize(frame);
  Logger::DebugCh(LOG_CH, ">>> Send:\t\t", call->GetTokenName(), "@", call->Service(), "\t\tsize:", size);
  Stats.MaxSend = std::max(Stats.MaxSend, size);
  Stats.SentBytes += size;
  ++Stats.Sends;
  if (OnSend) OnSend(frame);
  if (connection) connection->Send(std::move(frame));  // OnSend may have disconnected
  return true;
}

bool QVNetwork::CanSend(const NetworkCall& call) const {
  if (Config->disableParallelServiceExecution) return currentCalls.empty();
  return std::ranges::none_of(currentCalls, [&](const auto& other) { return other->Service() == call.Service(); });
}

void QVNetwork::CancelCall(const NetworkCall& call) {
  if (std::erase(outbound, &call) > 0) Logger::DebugCh(LOG_CH, "--- Cancelled:", call.GetTokenName());
}

bool QVNetwork::FlushCallsBlocking(TimeSpan given) {
  using namespace std::chrono;
  const auto end = steady_clock::now() + milliseconds(given.WholeMilliseconds());
  LeaveOutSleep();
  if (State() != NetworkState::Connected) return false;
  if (FlushUntil(end)) return true;
  const bool hasBroken = State() != NetworkState::Connected && error != NetworkErrorType::GW_ERROR;
  if (!hasBroken || steady_clock::now() >= end) return false;
  ResetForRetry();
  BeginConnection();
  while (State() == NetworkState::Connecting && steady_clock::now() < end) std::this_thread::sleep_for(1ms);
  return FlushUntil(end);
}

bool QVNetwork::FlushUntil(std::chrono::steady_clock::time_point end) {
  while (State() == NetworkState::Connected) {
    if (NumberOfRequestsInQueue() == 0) return true;
    if (HandleSendingTask(/*ofAttempt=*/1)) continue;  // sends all calls that may be sent, even after the time is over
    if (std::chrono::steady_clock::now() >= end) break;
    if (!TryHandleReceivingTask()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return false;
}

// ---- Receiving

bool QVNetwork::TryHandleReceivingTask() {
  const std::optional<Bytes> frame = connection->PopReceivedMessage();
  if (!frame) return false;
  Stats.ReceivedBytes += std::ssize(*frame);
  Stats.MaxReceived = std::max<std::int64_t>(Stats.MaxReceived, std::ssize(*frame));
  InboundMessage received;
  try {
    received.Message = DecodeMessageData(*frame);
  } catch (const Error& failure) {
    Logger::DebugCh(LOG_CH, "--- Decode message failed. length:", frame->size(), "error:", failure.what());
    CloseForError(NetworkErrorType::DECODE);
    return true;
  }
  const ServerClientMessageHeader& header = *received.Message.header;
  Logger::DebugCh(LOG_CH, "<<< Received:\t", header.tokenid, "\t\tsize:", received.Message.payload.size());
  if (ClosedByGateway(header)) return true;

  lastReceiveUtcTime = clock->Now();
  const auto answered =
      std::ranges::find_if(currentCalls, [&](const auto& call) { return call->GetTokenName() == header.tokenid; });
  if (answered != currentCalls.end()) {
    received.AssociatedCall = *answered;
    currentCalls.erase(answered);
  }
  inbound.push_back(std::move(received));
  return true;
}

// Handles the answers that concern the connection itself. Their calls still wait for an answer.
bool QVNetwork::ClosedByGateway(const ServerClientMessageHeader& header) {
  NetworkErrorType cause = NetworkErrorType::GW_ERROR;
  switch (header.status) {
    case GatewayStatus::GW_MAX_MESSAGE_LIMIT:
      Logger::ErrorCh(LOG_CH, ErrorCodes::MaxMessageSize.Code, "--- GatewayStatus.GW_MAX_MESSAGE_LIMIT (Max Sent",
                      Stats.MaxSend, ")");
      break;
    case GatewayStatus::GW_ERROR:
      Logger::ErrorCh(LOG_CH, ErrorCodes::GatewayError.Code, "--- GatewayStatus.GW_ERROR");
      break;
    case GatewayStatus::GW_WAIT_AND_RETRY:
      Logger::DebugCh(LOG_CH, "--- GatewayStatus.GW_WAIT_AND_RETRY, closing connection temporarily");
      cause = NetworkErrorType::DISCONNECT;
      break;
    case GatewayStatus::GW_REDIRECT:
      FollowRedirect(header);
      cause = NetworkErrorType::DISCONNECT;
      break;
    default:
      if (header.tokenid != ERROR_TOKEN) return false;
      Logger::ErrorCh(LOG_CH, ErrorCodes::ErrorTokenReceived.Code, "--- ERROR");
  }
  CloseForError(cause);
  return true;
}

// A redirect may switch TLS on, but never off.
void QVNetwork::FollowRedirect(const ServerClientMessageHeader& header) {
  Logger::DebugCh(LOG_CH, "--- GatewayStatus.GW_REDIRECT, updating host to:", header.redirectHost, header.redirectPort);
  if (!header.redirectHost.empty()) endPoint->host = header.redirectHost;
  if (header.redirectPort != 0) endPoint->port = header.redirectPort;
  if (endPoint->port == EndPointConfig::kTlsPort) endPoint->useSsl = true;
  redirected = true;
  ++redirects;
}

void QVNetwork::ProcessInboundMessages() {
  attempt = 1;  // the gateway answered, so the next failure counts as the first
  redirects = 0;
  const bool wasSilent = std::exchange(silentSince, {}).has_value();
  while (!inbound.empty()) {
    const InboundMessage next = std::move(inbound.front());
    inbound.erase(inbound.begin());
    const ServerClientMessageHeader& header = *next.Message.header;
    if (next.AssociatedCall) next.AssociatedCall->ProcessResponse(next.Message, clock->Now());
    else if (!OnPushMessageReceived.GetInvocationList().empty()) OnPushMessageReceived.Dispatch(next.Message);
    else
      Logger::ErrorCh(
          LOG_CH, ErrorCodes::UnexpectedTokenReceived.Code, "Could not find message with token id:", header.tokenid,
          ". No server push message handlers registered to service:", header.service);
  }
  if (wasSilent) Listener.OnNetworkAnswersAgain.Dispatch();
}

}  // namespace lumaro::net
