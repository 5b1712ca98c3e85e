#include "game/devtools/autorunner/remote/RemoteControlListener.h"

#include <asio/post.hpp>
#include <asio/read.hpp>
#include <asio/use_future.hpp>
#include <asio/write.hpp>
#include <mutex>

#include "core/text/ParseNumber.h"
#include "game/devtools/autorunner/remote/PacketStream.h"
#include "net/transport/FrameStream.h"

namespace lumaro {

using asio::ip::tcp;

RemoteControlAddress RemoteControlAddress::Read(const std::string& text) {
  RemoteControlAddress address;
  if (text.empty()) return address;
  const std::size_t colon = text.rfind(':');
  address.Host = text.substr(0, colon);
  asio::error_code noAddress;
  asio::ip::make_address_v4(address.Host, noAddress);
  std::optional<std::uint16_t> port = address.Port;
  if (colon != text.npos) port = ParseNumber<std::uint16_t>(std::string_view(text).substr(colon + 1));
  if (!port || noAddress) throw Error(Concat("'", text, "' is no address such as 127.0.0.1:9999"));
  address.Port = *port;
  return address;
}

namespace {

struct RemoteConnection {
  tcp::socket socket{net::SocketThread()};
  std::array<std::uint8_t, 4> length{};
  Bytes packet;
};
using Connection = std::shared_ptr<RemoteConnection>;

}  // namespace

// The part that runs on the socket thread. It uses no Object, because Objects belong to the main thread.
class RemoteControlListener::Sockets final : public std::enable_shared_from_this<Sockets> {
 public:
  int Listen(const RemoteControlAddress& address) { return net::ListenAt(listener, address.Host, address.Port); }

  void Accept() {
    const auto client = std::make_shared<RemoteConnection>();
    listener.async_accept(client->socket, [this, self = shared_from_this(), client](const asio::error_code& error) {
      if (error) return;
      std::erase_if(connections, [](const auto& earlier) { return earlier.expired(); });
      connections.push_back(client);
      ReadLength(client);
      Accept();
    });
  }

  void Close() {
    asio::error_code ignored;
    listener.close(ignored);
    for (const auto& connection : connections)
      if (const Connection open = connection.lock()) open->socket.close(ignored);
  }

  // A connection waits for each answer before it sends the next packet. So the list has at most one packet of each
  // connection.
  std::vector<Connection> TakeArrived() {
    const std::lock_guard locked(lock);
    return std::exchange(arrived, {});
  }

  void Reply(const Connection& client, const std::optional<Bytes>& answer) {
    if (!answer) {
      asio::error_code ignored;
      client->socket.close(ignored);
      return;
    }
    PacketWriter framed;
    framed.Write(*answer);
    client->packet = framed.Take();
    asio::async_write(
        client->socket, asio::buffer(client->packet),
        [this, self = shared_from_this(), client](const asio::error_code& error, std::size_t) {
          if (!error) ReadLength(client);
        });
  }

 private:
  void ReadLength(const Connection& client) {
    asio::async_read(
        client->socket, asio::buffer(client->length),
        [this, self = shared_from_this(), client](const asio::error_code& error, std::size_t) {
          if (!error) ReadPacket(client, PacketReader(client->length).ReadUint());
        });
  }

  void ReadPacket(const Connection& client, std::uint32_t size) {
    if (size > kLargestPacket) return Reply(client, {});
    client->packet.resize(size);
    asio::async_read(
        client->socket, asio::buffer(client->packet),
        [this, self = shared_from_this(), client](const asio::error_code& error, std::size_t) {
          if (error) return;
          const std::lock_guard locked(lock);
          arrived.push_back(client);
        });
  }

  tcp::acceptor listener{net::SocketThread()};
  std::vector<std::weak_ptr<RemoteConnection>> connections;
  std::mutex lock;
  std::vector<Connection> arrived;  // connections with a complete packet
};

RemoteControlListener::RemoteControlListener(const RemoteControlAddress& address)
    : sockets(std::make_shared<Sockets>()) {
  try {
    port = sockets->Listen(address);
  } catch (const std::system_error& error) {
    throw Error(Concat(address.Host, ":", address.Port, ": ", error.what()));
  }
  asio::post(net::SocketThread(), [listening = sockets] { listening->Accept(); });
}

RemoteControlListener::~RemoteControlListener() {
  asio::post(net::SocketThread(), asio::use_future([this] { sockets->Close(); })).wait();
}

void RemoteControlListener::Answer(const std::function<std::optional<Bytes>(const Bytes& packet)>& answer) {
  for (const Connection& client : sockets->TakeArrived()) {
    std::optional<Bytes> reply = answer(client->packet);
    asio::post(net::SocketThread(), [listening = sockets, client, reply = std::move(reply)] {
      listening->Reply(client, reply);
    });
  }
}

}  // namespace lumaro
