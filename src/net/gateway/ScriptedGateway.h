#pragma once
#include "net/gateway/GatewaySockets.h"
#include "net/transport/Frames.h"

namespace lumaro::net {

// Something that goes wrong with one call.
struct GatewayFault {
  enum class Kind {
    CloseBefore,  // the service never sees the call
    CloseAfter,   // the service has done it, and the client never hears
    NoAnswer,
    ByteByByte,  // the answer comes in the smallest pieces
    Refuse,      // `header` in place of the answer; without a token id it gets the call's
    Garble,      // `bytes` in place of the answer, as they are
  };
  static GatewayFault Status(GatewayStatus status);
  static GatewayFault Redirect(std::string host, int port);

  Kind kind = Kind::CloseBefore;
  std::string service{};  // it waits for a call of this one; empty: of any
  int after = 0;          // and lets so many of them pass
  Ptr<ServerClientMessageHeader> header{};
  Bytes bytes{};
};

// The server's end of the wire, for tests and for the local game server. It answers pings itself, hands all other calls
// to its handler, and lets the faults in its queue happen. Nothing happens outside Poll.
//   ScriptedGateway gateway([](const NetworkRequest& call, int connection) { return
//   ScriptedGateway::Answer(call.payload); });
class ScriptedGateway {
 public:
  using Handler = std::function<NetworkResponse(const NetworkRequest& call, int connection)>;
  explicit ScriptedGateway(Handler answer, const GatewayOptions& options = {})
      : handler(std::move(answer)), sockets(options) {}
  static NetworkResponse Answer(Bytes payload, GatewayStatus status = GatewayStatus::GW_OK);

  int Port() const { return sockets.Port(); }
  void Poll(TimeSpan patience = {});  // serves what has come, and waits so long if nothing has
  void Push(int connection, const std::string& service, Bytes payload);
  void Close(int connection) { sockets.Close(connection); }

  std::vector<GatewayFault> Faults;                        // each happens once, in this order
  std::function<void(const NetworkRequest& call)> OnCall;  // of every one, before anything is done about it
  std::function<void(int connection)> OnClosed;

 private:
  void Serve(int connection, const NetworkRequest& call);
  std::optional<GatewayFault> TakeFault(const std::string& service);
  Bytes FrameOf(NetworkResponse answer, const ClientServerMessageHeader& call) const;

  const Handler handler;
  GatewaySockets sockets;
};

}  // namespace lumaro::net
