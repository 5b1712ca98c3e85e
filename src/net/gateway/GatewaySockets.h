#pragma once
#include "core/storage/Files.h"
#include "core/time/DateTime.h"

namespace lumaro::net {

struct GatewayOptions {
  int port = 0;                              // reachable from this machine only; 0: the system chooses a free port
  std::string certificateFile{}, keyFile{};  // PEM files; without them the connection is not encrypted
  std::int32_t largestRequest = 4 << 20;     // bytes
  // One more connection replaces one that never sent a frame, or was silent longest.
  std::size_t mostConnections = 32;
  TimeSpan longestSilence = TimeSpan::FromMinutes(5);  // between two frames; the game sends a ping every few seconds
};

// The gateway's sockets. The socket thread accepts connections and reads. The owner calls Take on its own thread.
// For each connection, only one received frame is stored at a time. While answers wait to be sent, nothing more is
// read.
class GatewaySockets {
 public:
  struct Arrival {
    int connection = 0;         // counted from 1
    std::optional<Bytes> body;  // of a frame; nullopt when the connection has ended
  };

  explicit GatewaySockets(const GatewayOptions& options);  // throws an Error if it cannot listen
  ~GatewaySockets();
  int Port() const { return port; }

  std::optional<Arrival> Take(TimeSpan patience);
  void Write(int connection, Bytes bytes);
  void Close(int connection);  // after all written data was sent

 private:
  class Listener;
  std::shared_ptr<Listener> listener;
  int port = 0;
};

}  // namespace lumaro::net
