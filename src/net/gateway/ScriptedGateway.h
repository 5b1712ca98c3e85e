#pragma once
#include <set>

#include "net/gateway/GatewaySockets.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

// A failure that the gateway causes in one call.
struct GatewayFault {
  enum class Kind {
    CloseBefore,  // the service does not receive the call
    CloseAfter,   // the service answers, but the client does not receive it
    NoAnswer,
    ByteByByte,  // the answer arrives one byte at a time
    Refuse,      // sends `header` instead of the answer; an empty token id is replaced by that of the call
    Garble,      // sends `bytes` instead of the answer
  };
  static GatewayFault Status(GatewayStatus status);
  static GatewayFault Redirect(std::string host, int port);

  Kind kind = Kind::CloseBefore;
  std::string service{};  // affects only calls of this service; empty: of any
  int after = 0;          // lets this many calls pass first
  Ptr<ServerClientMessageHeader> header{};
  Bytes bytes{};
};

// The server's end of the connection, for tests and for the local game server. It answers pings itself, passes all
// other calls to its handler, and causes the failures in Faults. It works only during Poll.
//   ScriptedGateway gateway([](const NetworkRequest& call, int connection) {
//     return ScriptedGateway::Answer(call.payload);
//   });
class ScriptedGateway {
 public:
  using Handler = std::function<NetworkResponse(const NetworkRequest& call, int connection)>;
  explicit ScriptedGateway(Handler answer, const GatewayOptions& options = {})
      : handler(std::move(answer)), sockets(options) {}
  static NetworkResponse Answer(Bytes payload, GatewayStatus status = GatewayStatus::GW_OK);

  int Port() const { return sockets.Port(); }
  // Answers received calls, but at most 20, so that the owner has time for other things. Waits this long if there are
  // none.
  void Poll(TimeSpan patience = {});
  void Push(int connection, const std::string& service, Bytes payload, GatewayStatus status = GatewayStatus::GW_OK);
  void Close(int connection) { sockets.Close(connection); }
  // Causes this failure in every call, until it is called with nullopt. That also closes the connections on which the
  // client still waits for an answer.
  void SetOutage(std::optional<GatewayFault::Kind> kind);

  std::vector<GatewayFault> Faults;                        // each one occurs once, in this order
  std::function<void(const NetworkRequest& call)> OnCall;  // called for every call, before it is processed
  std::function<void(int connection)> OnClosed;

 private:
  void Serve(int connection, const NetworkRequest& call);
  std::optional<GatewayFault> TakeFault(const std::string& service);
  Bytes FrameOf(NetworkResponse answer, const ClientServerMessageHeader& call) const;

  std::optional<GatewayFault::Kind> outage;
  std::set<int> silentConnections;
  const Handler handler;
  GatewaySockets sockets;
};

}  // namespace lumaro::net
