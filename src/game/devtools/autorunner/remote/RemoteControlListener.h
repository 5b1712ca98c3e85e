#pragma once
#include "core/storage/Files.h"

namespace lumaro {

struct RemoteControlDefines {
  static constexpr const char* Port = "9999";
};

// The address at which the game waits for remote control connections. With the default, only tools on this machine can
// connect.
struct RemoteControlAddress {
  std::string Host = "127.0.0.1";
  int Port = 9999;  // 0: any free port
  // Reads a text such as "0.0.0.0:9999"; an empty text gives the default; throws an Error for other texts.
  static RemoteControlAddress Read(const std::string& text);
};

// Receives packets from any number of connections. Each packet and each answer begins with its length: 4 bytes,
// little-endian. A connection that announces a packet larger than kLargestPacket is closed. The sockets run on their
// own thread. The game calls Answer() to read the packets.
class RemoteControlListener final {
 public:
  static constexpr std::uint32_t kLargestPacket = 64 * 1024;

  // Throws an Error when the address cannot be used.
  explicit RemoteControlListener(const RemoteControlAddress& address);
  ~RemoteControlListener();
  int Port() const { return port; }
  // Calls the function for each received packet and sends its result back. When the result is nullopt, the connection
  // is closed.
  void Answer(const std::function<std::optional<Bytes>(const Bytes& packet)>& answer);

 private:
  class Sockets;
  std::shared_ptr<Sockets> sockets;
  int port = 0;
};

}  // namespace lumaro
