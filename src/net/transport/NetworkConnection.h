#pragma once
#include "core/Files.h"
#include "core/time/Clock.h"
#include "net/transport/EndPointConfig.h"

namespace lumaro::net {

enum class NetworkState { NotConnected, Connecting, Connected };

// One attempt to reach the gateway: it begins to connect when it is made, and hangs up when it is destroyed.
// Nothing here waits, and nothing calls back: the socket thread does the work, and the owner looks how far it has got.
// With TLS, the gateway's certificate must be good for its host name and come from a root that the system trusts
// (SSL_CERT_FILE names others). Without TLS only this machine is reached.
class NetworkConnection {
 public:
  NetworkConnection(const EndPointConfig& endPoint, Ref<IClock> time);
  ~NetworkConnection();

  NetworkState State() const;        // still Connected while frames wait that came before the end
  std::string ErrorMessage() const;  // why it has ended
  DateTime LastActivityUtcTime();    // when its last sign of life was noticed

  DateTime LastSendTime() const { return lastSend; }
  DateTime LastReceiveTime() const { return lastReceive; }

  void Send(Bytes frame);
  bool HasReceivedMessage() const;
  std::optional<Bytes> PopReceivedMessage();  // a frame without its first length

 private:
  class Stream;
  std::shared_ptr<Stream> stream;
  Ref<IClock> clock;
  DateTime lastActivity;
  DateTime lastSend;
  DateTime lastReceive;
  int signsOfLifeSeen = 0;
};

}  // namespace lumaro::net
