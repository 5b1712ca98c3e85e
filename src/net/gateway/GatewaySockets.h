#pragma once
#include "core/Files.h"
#include "core/time/DateTime.h"

namespace lumaro::net {

struct GatewayOptions {
  int port = 0;                              // on this machine only; 0: the system chooses one
  std::string certificateFile{}, keyFile{};  // PEM. Without them it speaks plain text
  std::int32_t largestRequest = 4 << 20;     // bytes
  std::size_t mostConnections = 32;          // one more takes the place of one that never spoke, or is silent longest
  TimeSpan longestSilence = TimeSpan::FromMinutes(5);  // between two frames. The game sends a ping every few seconds
};

// The listening end of the wire. The socket thread accepts and reads; its owner takes what has come, on its own thread.
// Of each connection it holds one frame that waits to be taken, and reads no more while answers wait to be sent.
class GatewaySockets {
 public:
  struct Arrival {
    int connection = 0;         // counted from 1
    std::optional<Bytes> body;  // of a frame; none: the connection has ended
  };

  explicit GatewaySockets(const GatewayOptions& options);  // an Error when it cannot listen
  ~GatewaySockets();
  int Port() const { return port; }

  std::optional<Arrival> Take(TimeSpan patience);
  void Write(int connection, Bytes bytes);
  void Close(int connection);  // after what has been written

 private:
  class Listener;
  std::shared_ptr<Listener> listener;
  int port = 0;
};

}  // namespace lumaro::net
