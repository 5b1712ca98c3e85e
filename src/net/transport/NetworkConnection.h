#pragma once
#include "core/storage/Files.h"
#include "core/time/Clock.h"
#include "net/transport/EndPointConfig.h"

namespace lumaro::net {

enum class NetworkState { NotConnected, Connecting, Connected };

// One attempt to reach the gateway. The constructor starts to connect, and the destructor closes the connection.
// No function blocks, and there are no callbacks: the socket thread does the work, and the owner asks for the state.
// With TLS, the gateway's certificate must match its host name and come from a root that the system trusts, or from the
// file that SSL_CERT_FILE names. Without TLS, only this machine can be reached.
class NetworkConnection {
 public:
  NetworkConnection(const EndPointConfig& endPoint, Ref<IClock> time);
  ~NetworkConnection();

  NetworkState State() const;        // stays Connected until all received frames were taken
  std::string ErrorMessage() const;  // why the connection has ended
  DateTime LastActivityUtcTime();    // when data last arrived

  DateTime LastSendTime() const { return lastSend; }
  DateTime LastReceiveTime() const { return lastReceive; }

  void Send(Bytes frame);
  bool HasReceivedMessage() const;
  bool HasPartOfMessage() const;              // the rest has not arrived yet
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
