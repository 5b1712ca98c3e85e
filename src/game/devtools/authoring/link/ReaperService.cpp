#include "game/devtools/authoring/link/ReaperService.h"

#include <asio/post.hpp>
#include <asio/use_future.hpp>

#include "core/text/ParseNumber.h"
#include "game/devtools/authoring/link/ReaperInstructionParser.h"
#include "net/transport/FrameStream.h"

namespace lumaro {

using asio::ip::tcp;

static constexpr const char* kReaperChannel = "Reaper";

WorkstationAddress WorkstationAddress::Read(const std::string& text) {
  WorkstationAddress address;
  const std::size_t colon = text.rfind(':');
  const auto port = ParseNumber<std::uint16_t>(colon == text.npos ? "" : std::string_view(text).substr(colon + 1));
  address.Host = text.substr(0, colon);
  asio::error_code noAddress;
  asio::ip::make_address_v4(address.Host, noAddress);
  if (!port || noAddress) throw Error(Concat("'", text, "' is no address such as 127.0.0.1:8090"));
  address.Port = *port;
  return address;
}

// The part that runs on the socket thread. It uses no Object, because Objects belong to the main thread.
class ReaperService::Sockets final : public std::enable_shared_from_this<Sockets> {
 public:
  ReaperServiceState state;

  int Listen(const WorkstationAddress& address) { return net::ListenAt(listener, address.Host, address.Port); }

  void Accept() {
    listener.async_accept(client, [this, self = shared_from_this()](const asio::error_code& error) {
      if (error) return End(error);
      asio::error_code hasLeft;
      const tcp::endpoint place = client.remote_endpoint(hasLeft);
      {
        const std::lock_guard locked(lock);
        foreignHost = Concat(place.address().to_string(), ":", place.port());
      }
      state.Connected();
      Receive();
    });
  }

  void Close() {
    isClosed = true;
    asio::error_code ignored;
    listener.close(ignored);
    client.shutdown(tcp::socket::shutdown_both, ignored);
    client.close(ignored);
  }

  std::string ForeignHost() {
    const std::lock_guard locked(lock);
    return foreignHost;
  }

  std::string TakeText() {
    const std::lock_guard locked(lock);
    if (std::exchange(isFull, false)) asio::post(net::SocketThread(), [self = shared_from_this()] { self->Receive(); });
    return std::exchange(received, {});
  }

 private:
  static constexpr std::size_t kBufferSize = 20240;
  // The workstation has to wait when the game has not yet read this many bytes.
  static constexpr std::size_t kMostText = 1 << 20;

  void Receive() {
    client.async_read_some(
        asio::buffer(buffer), [this, self = shared_from_this()](const asio::error_code& error, std::size_t size) {
          if (!isWorkstation && !isClosed) {
            isWorkstation = !error && buffer[0] == ReaperInstructionParser::START[0];
            if (!isWorkstation) return WaitForNext();
          }
          if (error == asio::error::eof) return state.LostConnection();
          if (error) return End(error);
          if (Keep({buffer.data(), size})) Receive();
        });
  }

  // Any web page can make the author's browser connect to this port. But a browser cannot begin with an instruction.
  void WaitForNext() {
    Logger::WarnCh(kReaperChannel, "A connection was closed, because it did not begin with an instruction");
    asio::error_code ignored;
    client.close(ignored);
    state.WaitingForConnection();
    Accept();
  }

  // Returns false when the main thread must read the text first.
  bool Keep(std::string_view text) {
    const std::lock_guard locked(lock);
    for (const char letter : text) received += static_cast<unsigned char>(letter) < 128 ? letter : '?';
    isFull = received.size() >= kMostText;
    return !isFull;
  }

  void End(const asio::error_code& error) {
    if (isClosed) return;
    Logger::WarnCh(kReaperChannel, "The link to the workstation has failed:", error.message());
    state.Finished();
  }

  tcp::acceptor listener{net::SocketThread()};
  tcp::socket client{net::SocketThread()};
  std::array<char, kBufferSize> buffer{};
  bool isClosed = false;
  bool isWorkstation = false;  // true once the connection has begun with an instruction

  std::mutex lock;  // protects the next three fields
  std::string foreignHost, received;
  bool isFull = false;
};

void ReaperService::StartListening(const WorkstationAddress& address) {
  port = address.Port;
  sockets = std::make_shared<Sockets>();
  sockets->state.WaitingForConnection();
  try {
    port = sockets->Listen(address);
    asio::post(net::SocketThread(), [listening = sockets] { listening->Accept(); });
  } catch (const std::system_error& error) {
    Logger::WarnCh(
        kReaperChannel, Concat("No workstation can connect at ", address.Host, ":", address.Port, ": "), error.what());
    sockets->state.Error();
  }
}

std::string ReaperService::ForeignHost() const { return sockets->ForeignHost(); }
ReaperServiceState& ReaperService::ConnectionState() const { return sockets->state; }
std::string ReaperService::TakeText() { return sockets->TakeText(); }

// Waits for the socket thread to end, because the next session opens the same port.
void ReaperService::OnDiDestroyed() {
  asio::post(net::SocketThread(), asio::use_future([this] { sockets->Close(); })).wait();
}

}  // namespace lumaro
