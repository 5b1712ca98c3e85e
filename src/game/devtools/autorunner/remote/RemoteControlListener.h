#pragma once
#include "core/Files.h"

namespace lumaro {

struct RemoteControlDefines {
  static constexpr const char* Port = "9999";
};

// Where the game listens for a remote control, and who may reach it: only this machine, unless another address is
// given.
struct RemoteControlAddress {
  std::string Host = "127.0.0.1";
  int Port = 9999;                                            // 0: any free one
  static RemoteControlAddress Read(const std::string& text);  // "0.0.0.0:9999", or nothing; anything else is an Error
};

// Takes packets from any number of connections. Before each packet, and before each answer, stands its length in 4
// bytes, little-endian. A connection that announces a packet beyond kLargestPacket is closed. The sockets have a thread
// of their own; the game asks for packets when it has time for them.
class RemoteControlListener final {
 public:
  static constexpr std::uint32_t kLargestPacket = 64 * 1024;

  explicit RemoteControlListener(const RemoteControlAddress& address);  // an Error when it cannot listen there
  ~RemoteControlListener();
  int Port() const { return port; }
  // Calls this for each packet that has arrived, and sends back what it returns. No answer closes the connection.
  void Answer(const std::function<std::optional<Bytes>(const Bytes& packet)>& answer);

 private:
  class Sockets;
  std::shared_ptr<Sockets> sockets;
  int port = 0;
};

}  // namespace lumaro
