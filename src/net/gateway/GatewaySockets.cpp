#include "net/gateway/GatewaySockets.h"

#include <asio/post.hpp>
#include <condition_variable>
#include <future>
#include <mutex>

#include "net/transport/FrameStream.h"

namespace lumaro::net {

using asio::ip::tcp;

class GatewaySockets::Listener : public std::enable_shared_from_this<Listener> {
 public:
  explicit Listener(const GatewayOptions& options)
      : acceptor(
            SocketThread(), tcp::endpoint(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(options.port))) {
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
        peers[id] = peer;
        peer->Begin();
      }
      Accept();
    });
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

  // ---- On the owner's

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
    Peer(std::shared_ptr<Listener> owner, int id) : FrameStream(owner->tlsContext), owner(std::move(owner)), id(id) {}
    void Begin() { Open(asio::ssl::stream_base::server); }

   private:
    void OnFrame(Bytes body) override { owner->Add({id, std::move(body)}); }
    void OnClosed(const std::string&) override {
      owner->Add({id, {}});
      owner->peers.erase(id);  // its last read still holds it
    }
    const std::shared_ptr<Listener> owner;
    const int id;
  };

  void Add(Arrival arrival) {
    const std::lock_guard locked(lock);
    arrivals.push_back(std::move(arrival));
    arrived.notify_one();
  }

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

// From its end on, the port refuses.
GatewaySockets::~GatewaySockets() {
  std::promise<void> closed;
  asio::post(SocketThread(), [&] {
    listener->CloseAll();
    closed.set_value();
  });
  closed.get_future().wait();
}

std::optional<GatewaySockets::Arrival> GatewaySockets::Take(TimeSpan patience) { return listener->Take(patience); }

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
