#include "game/devtools/autorunner/remote/UdpNetworkSearch.h"

#include <asio/ip/multicast.hpp>
#include <asio/ip/udp.hpp>
#include <asio/post.hpp>
#include <asio/use_future.hpp>

#include "net/transport/FrameStream.h"

namespace lumaro {

using asio::ip::udp;

static constexpr const char* kSearchChannel = "RemoteControl";
static constexpr auto kBetweenAnswers = std::chrono::milliseconds(300);
static constexpr std::size_t kMostFound = 256;

static void JoinGroup(udp::socket& socket, const UdpNetworkSearch::Place& place) {
  const auto group = asio::ip::make_address_v4(place.group), local = asio::ip::make_address_v4(place.localAddress);
  if (!group.is_multicast()) return;
  socket.set_option(asio::ip::multicast::join_group(group, local));
  socket.set_option(asio::ip::multicast::outbound_interface(local));
  socket.set_option(asio::ip::multicast::hops(1));  // the message stays in the local network
}

static void Send(const UdpNetworkSearch::Place& place, std::string_view message) {
  udp::socket socket(net::SocketThread(), udp::v4());
  JoinGroup(socket, place);
  socket.send_to(asio::buffer(message),
                 udp::endpoint(asio::ip::make_address_v4(place.group), static_cast<std::uint16_t>(place.port)));
}

// The part that runs on the socket thread. It uses no Object, because Objects belong to the main thread.
class UdpNetworkSearch::Sockets final : public std::enable_shared_from_this<Sockets> {
 public:
  Sockets(Place where, bool answersOthers) : place(std::move(where)), answers(answersOthers) {
    socket.open(udp::v4());
    socket.set_option(udp::socket::reuse_address(true));
    const auto group = asio::ip::make_address_v4(place.group);
    // A socket that is bound to the group's address only receives messages to that group.
    socket.bind(udp::endpoint(group, static_cast<std::uint16_t>(place.port)));
    place.port = socket.local_endpoint().port();
    JoinGroup(socket, place);
  }

  void Receive() {
    socket.async_receive_from(
        asio::buffer(buffer), sender,
        [this, self = shared_from_this()](const asio::error_code& error, std::size_t size) {
          if (isClosed) return;
          if (error) return Logger::WarnCh(kSearchChannel, "Exception with socket:", error.message());
          Take({buffer.data(), size});
          Receive();
        });
  }

  void Close() {
    isClosed = true;
    asio::error_code ignored;
    socket.close(ignored);
  }

  std::vector<std::string> TakeFound() {
    const std::lock_guard locked(lock);
    return std::exchange(found, {});
  }
  int Port() const { return place.port; }

 private:
  void Take(std::string_view message) {
    if (message == SearchStr && answers) Respond();
    if (message != ResponseStr) return;
    const std::string address = sender.address().to_string();
    Logger::LogCh(kSearchChannel, "Ip address received:", address);
    const std::lock_guard locked(lock);
    if (found.size() < kMostFound) found.push_back(address);
  }

  // Answers at most once in kBetweenAnswers. Otherwise others could use the game to flood the network.
  void Respond() {
    const auto now = std::chrono::steady_clock::now();
    if (lastAnswer && now - *lastAnswer < kBetweenAnswers) return;
    lastAnswer = now;
    Logger::LogCh(kSearchChannel, "Search request recieved. Broadcasting ip");
    try {
      Send(place, ResponseStr);
    } catch (const std::system_error& error) {
      Logger::WarnCh(kSearchChannel, "Exception with socket:", error.what());
    }
  }

  Place place;
  const bool answers;
  udp::socket socket{net::SocketThread()};
  udp::endpoint sender;
  std::array<char, 64> buffer{};
  std::optional<std::chrono::steady_clock::time_point> lastAnswer;
  bool isClosed = false;
  std::mutex lock;
  std::vector<std::string> found;
};

UdpNetworkSearch::~UdpNetworkSearch() {
  referenceCount = std::min(referenceCount, 1);
  Stop();
}

void UdpNetworkSearch::Start() {
  if (referenceCount++ > 0) return;
  try {
    sockets = std::make_shared<Sockets>(place, answers);
    asio::post(net::SocketThread(), [listening = sockets] { listening->Receive(); });
  } catch (const std::system_error& error) {
    Logger::WarnCh(kSearchChannel, "Other machines cannot find this one:", error.what());
  }
}

void UdpNetworkSearch::Stop() {
  if (referenceCount == 0 || --referenceCount > 0 || !sockets) return;
  asio::post(net::SocketThread(), asio::use_future([this] { sockets->Close(); })).wait();
  sockets = nullptr;
}

void UdpNetworkSearch::SendMessage(const std::string& message) const {
  Place target = place;
  if (sockets) target.port = sockets->Port();
  try {
    Send(target, message);
  } catch (const std::system_error& error) {
    Logger::WarnCh(kSearchChannel, "Exception with socket:", error.what());
  }
}

void UdpNetworkSearch::TellFound() {
  if (!sockets) return;
  for (const std::string& address : sockets->TakeFound())
    if (listener) listener(address);
}

}  // namespace lumaro
