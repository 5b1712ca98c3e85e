#include "net/transport/NetworkConnection.h"

#include <asio/connect.hpp>
#include <asio/post.hpp>
#include <atomic>
#include <mutex>

#include "net/NetworkRecords.h"
#include "net/transport/FrameStream.h"
#include "net/transport/Frames.h"
#include "net/transport/NetworkErrors.h"

namespace lumaro::net {

using asio::ip::tcp;

static bool IsThisMachine(const std::string& host) {
  asio::error_code noAddress;
  const asio::ip::address address = asio::ip::make_address(host, noAddress);
  return noAddress ? host == "localhost" : address.is_loopback();
}

// The part of the connection that runs on the socket thread. The other thread reads its state.
class NetworkConnection::Stream final : public FrameStream {
 public:
  explicit Stream(bool useSsl)
      : FrameStream(
            useSsl ? std::make_shared<asio::ssl::context>(asio::ssl::context::tlsv12_client) : nullptr, kLargestFrame) {
  }

  void Connect(const std::string& host, int port) {
    if (!tls && !IsThisMachine(host)) {
      Logger::WarnCh(LOG_CH, "Not connecting to", host, "without TLS");
      return Close("Only this machine is reached without TLS");
    }
    if (tls) RequireCertificateOf(host);
    resolver.async_resolve(
        host, Concat(port), [this, self = shared_from_this()](const asio::error_code& error, const auto& addresses) {
          if (error || closed) return Close(error.message());
          ConnectTo(addresses);
        });
  }

  mutable std::mutex lock;  // protects the next three members
  NetworkState state = NetworkState::Connecting;
  std::string errorMessage;
  std::deque<Bytes> ReceivedQueue;
  std::atomic<int> signsOfLife = 0;
  std::atomic<bool> hasPartOfFrame = false;

 private:
  void RequireCertificateOf(const std::string& host) {
    asio::error_code noRoots;  // if loading the roots fails, no certificate is accepted
    context->set_default_verify_paths(noRoots);
    SSL_set_tlsext_host_name(tls->native_handle(), host.c_str());
    tls->set_verify_mode(asio::ssl::verify_peer);
    tls->set_verify_callback(
        [forHost = asio::ssl::host_name_verification(host)](bool trusted, asio::ssl::verify_context& chain) {
          if (forHost(trusted, chain)) return true;
          const char* why = trusted ? "it is for another host"
                                    : X509_verify_cert_error_string(X509_STORE_CTX_get_error(chain.native_handle()));
          Logger::ErrorCh(LOG_CH, ErrorCodes::SslError.Code, "Certificate validation error:", why);
          return false;
        });
  }

  void ConnectTo(const tcp::resolver::results_type& addresses) {
    asio::async_connect(
        socket, addresses, [this, self = shared_from_this()](const asio::error_code& error, const tcp::endpoint&) {
          if (error || closed) return Close(error.message());
          Logger::DebugCh(LOG_CH, tls ? "Connected. Starting TLS stream" : "Connected. No TLS.");
          ++signsOfLife;  // the handshake has its own timeout
          Open(asio::ssl::stream_base::client);
        });
  }

  void OnOpened() override {
    Logger::DebugCh(LOG_CH, "stream ready");
    ++signsOfLife;
    hasPartOfFrame = false;  // the bytes of the handshake belong to none
    const std::lock_guard locked(lock);
    state = NetworkState::Connected;
  }
  void OnBytesArrived() override {
    ++signsOfLife;
    hasPartOfFrame = true;
  }
  void OnFrame(Bytes body) override {
    hasPartOfFrame = false;
    const std::lock_guard locked(lock);
    ReceivedQueue.push_back(std::move(body));
  }
  void OnClosed(const std::string& reason) override {
    const std::lock_guard locked(lock);
    state = NetworkState::NotConnected;
    errorMessage = reason;
  }

  tcp::resolver resolver{SocketThread()};
};

NetworkConnection::NetworkConnection(const EndPointConfig& endPoint, Ref<IClock> time)
    : stream(std::make_shared<Stream>(endPoint.useSsl)), clock(std::move(time)), lastActivity(clock->Now()) {
  Logger::DebugCh(LOG_CH, "Connecting", endPoint.host, endPoint.port, "ssl:", endPoint.useSsl);
  asio::post(SocketThread(), [connecting = stream, host = endPoint.host, port = endPoint.port] {
    connecting->Connect(host, port);
  });
}

NetworkConnection::~NetworkConnection() {
  Logger::DebugCh(LOG_CH, "closed");
  asio::post(SocketThread(), [closing = std::move(stream)] { closing->Close(); });
}

NetworkState NetworkConnection::State() const {
  const std::lock_guard locked(stream->lock);
  return stream->ReceivedQueue.empty() ? stream->state : NetworkState::Connected;
}

std::string NetworkConnection::ErrorMessage() const {
  const std::lock_guard locked(stream->lock);
  return stream->errorMessage;
}

DateTime NetworkConnection::LastActivityUtcTime() {
  if (const int signs = stream->signsOfLife; std::exchange(signsOfLifeSeen, signs) != signs)
    lastActivity = clock->Now();
  return lastActivity;
}

void NetworkConnection::Send(Bytes frame) {
  lastSend = clock->Now();
  asio::post(SocketThread(), [to = stream, bytes = std::move(frame)]() mutable { to->Write(std::move(bytes)); });
}

bool NetworkConnection::HasReceivedMessage() const {
  const std::lock_guard locked(stream->lock);
  return !stream->ReceivedQueue.empty();
}

bool NetworkConnection::HasPartOfMessage() const { return stream->hasPartOfFrame; }

std::optional<Bytes> NetworkConnection::PopReceivedMessage() {
  const std::lock_guard locked(stream->lock);
  if (stream->ReceivedQueue.empty()) return {};
  Bytes body = std::move(stream->ReceivedQueue.front());
  stream->ReceivedQueue.pop_front();
  asio::post(SocketThread(), [reading = stream] { reading->ReadNext(); });
  lastReceive = clock->Now();
  return body;
}

}  // namespace lumaro::net
