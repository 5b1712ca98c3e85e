#include "net/gateway/GatewaySockets.h"

#include <asio/post.hpp>
#include <asio/steady_timer.hpp>
#include <asio/use_future.hpp>
#include <condition_variable>
#include <mutex>

#include "net/transport/FrameStream.h"

namespace lumaro::net {

using asio::ip::tcp;

class GatewaySockets::Listener : public std::enable_shared_from_this<Listener> {
 public:
  explicit Listener(const GatewayOptions& gatewayOptions)
      : acceptor(SocketThread(),
                 tcp::endpoint(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(gatewayOptions.port))),
        options(gatewayOptions) {
    if (options.certificateFile.empty()) return;
    tlsContext = std::make_shared<asio::ssl::context>(asio::ssl::context::tlsv12_server);
    tlsContext->use_certificate_chain_file(options.certificateFile);
    tlsContext->use_private_key_file(options.keyFile, asio::ssl::context::pem);
  }

  // ---- On the socket thread

  void Accept() {
    auto peer = std::make_shared<Peer>(shared_from_this(), ++connectionCount);
    acceptor.async_accept(peer->Socket(), [this, peer, id = connectionCount](const asio::error_code& error) {
      if (!acceptor.is_open()) return;
      if (!error) {
        if (peers.size() >= options.mostConnections) CloseMostSilent();
        peers[id] = peer;
        peer->Begin();
      }
      Accept();
    });
  }

  void ReadOn(int connection) {
    const auto found = peers.find(connection);
    if (found != peers.end()) found->second->ReadOn();
  }

  FrameStream* Find(int connection) {
    const auto found = peers.find(connection);
    return found == peers.end() ? nullptr : found->second.get();
  }

  void CloseAll() {
    asio::error_code ignored;
    acceptor.close(ignored);
    for (const auto& [id, peer] : std::exchange(peers, {})) peer->Close();
  }

  // ---- On the owner's thread

  std::optional<Arrival> Take(TimeSpan patience) {
    std::unique_lock locked(lock);
    if (!arrived.wait_for(
            locked, std::chrono::milliseconds(patience.WholeMilliseconds()), [this] { return !arrivals.empty(); }))
      return {};
    Arrival first = std::move(arrivals.front());
    arrivals.pop_front();
    return first;
  }

  tcp::acceptor acceptor;

 private:
  class Peer final : public FrameStream {
   public:
    Peer(std::shared_ptr<Listener> listener, int id)
        : FrameStream(listener->tlsContext, listener->options.largestRequest), owner(std::move(listener)), id(id) {}
    void Begin() {
      LimitSilence();
      Open(asio::ssl::stream_base::server);
    }
    void ReadOn() {
      if (outgoing.empty()) ReadNext();
      else readsWhenWritten = true;
    }
    // Orders the connections by which one is closed first when there are too many: those that never sent a whole frame,
    // then the one that was silent longest.
    std::pair<bool, std::chrono::steady_clock::time_point> Standing() const { return {hasSpoken, silence.expiry()}; }

   private:
    // Only whole frames end the silence, not single bytes.
    void LimitSilence() {
      silence.expires_after(std::chrono::milliseconds(owner->options.longestSilence.WholeMilliseconds()));
      silence.async_wait([self = shared_from_this()](const asio::error_code& restarted) {
        if (!restarted) self->Close("It was silent for too long");
      });
    }
    void OnFrame(Bytes body) override {
      hasSpoken = true;
      LimitSilence();
      owner->Add({id, std::move(body)});
    }
    void OnAllWritten() override {
      if (std::exchange(readsWhenWritten, false)) ReadNext();
    }
    void OnClosed(const std::string&) override {
      silence.cancel();
      owner->Add({id, {}});
      owner->peers.erase(id);  // the pending read still holds it
    }
    const std::shared_ptr<Listener> owner;
    const int id;
    asio::steady_timer silence{SocketThread()};
    bool hasSpoken = false, readsWhenWritten = false;
  };

  void CloseMostSilent() {
    const auto first = std::ranges::min_element(peers, {}, [](const auto& entry) { return entry.second->Standing(); });
    const std::shared_ptr<Peer> mostSilent = first->second;
    mostSilent->Close("Another needs its place");
  }

  void Add(Arrival arrival) {
    const std::lock_guard locked(lock);
    arrivals.push_back(std::move(arrival));
    arrived.notify_one();
  }

  const GatewayOptions options;
  std::shared_ptr<asio::ssl::context> tlsContext;
  std::unordered_map<int, std::shared_ptr<Peer>> peers;
  int connectionCount = 0;
  std::mutex lock;
  std::condition_variable arrived;
  std::deque<Arrival> arrivals;
};

GatewaySockets::GatewaySockets(const GatewayOptions& options) {
  try {
    listener = std::make_shared<Listener>(options);
  } catch (const std::system_error& failure) {
    throw Error(Concat("Cannot listen on port ", options.port, ": ", failure.what()));
  }
  port = listener->acceptor.local_endpoint().port();
  asio::post(SocketThread(), [listening = listener] { listening->Accept(); });
}

// After this, the port refuses connections.
GatewaySockets::~GatewaySockets() {
  asio::post(SocketThread(), asio::use_future([this] { listener->CloseAll(); })).wait();
}

std::optional<GatewaySockets::Arrival> GatewaySockets::Take(TimeSpan patience) {
  std::optional<Arrival> arrival = listener->Take(patience);
  if (arrival && arrival->body)
    asio::post(SocketThread(), [owner = listener, from = arrival->connection] { owner->ReadOn(from); });
  return arrival;
}

void GatewaySockets::Write(int connection, Bytes bytes) {
  asio::post(SocketThread(), [owner = listener, connection, out = std::move(bytes)]() mutable {
    if (FrameStream* peer = owner->Find(connection)) peer->Write(std::move(out));
  });
}

void GatewaySockets::Close(int connection) {
  asio::post(SocketThread(), [owner = listener, connection] {
    if (FrameStream* peer = owner->Find(connection)) peer->CloseWhenWritten();
  });
}

}  // namespace lumaro::net
