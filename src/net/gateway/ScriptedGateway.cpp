#include "net/gateway/ScriptedGateway.h"

#include "core/time/Clock.h"
#include "net/transport/NetworkUtils.h"

namespace lumaro::net {

static constexpr std::size_t kWorthCompressing = 1024;  // bytes
static constexpr int kMostCallsAtOnce = 20;

GatewayFault GatewayFault::Status(GatewayStatus status) {
  return {.kind = Kind::Refuse, .header = ScriptedGateway::Answer({}, status).header};
}

GatewayFault GatewayFault::Redirect(std::string host, int port) {
  GatewayFault fault = Status(GatewayStatus::GW_REDIRECT);
  fault.header->redirectHost = std::move(host);
  fault.header->redirectPort = port;
  return fault;
}

NetworkResponse ScriptedGateway::Answer(Bytes payload, GatewayStatus status) {
  auto header = New<ServerClientMessageHeader>();
  header->status = status;
  return {header, std::move(payload)};
}

void ScriptedGateway::Poll(TimeSpan patience) {
  for (int calls = 0; calls < kMostCallsAtOnce; ++calls) {
    const std::optional<GatewaySockets::Arrival> arrival = sockets.Take(std::exchange(patience, {}));
    if (!arrival) return;
    if (!arrival->body) {
      if (OnClosed) OnClosed(arrival->connection);
      continue;
    }
    NetworkRequest call;
    try {
      call = DecodeRequestData(*arrival->body);
    } catch (const Error& failure) {
      Logger::WarnCh("gateway", "Hanging up on connection", arrival->connection, failure.what());
      sockets.Close(arrival->connection);
      continue;
    }
    Serve(arrival->connection, call);
  }
}

void ScriptedGateway::Serve(int connection, const NetworkRequest& call) {
  using enum GatewayFault::Kind;
  if (OnCall) OnCall(call);
  auto answer = [&] {
    return FrameOf(call.header->service == "ping" ? Answer({}) : handler(call, connection), *call.header);
  };
  const std::optional<GatewayFault> fault = TakeFault(call.header->service);
  if (!fault) return sockets.Write(connection, answer());
  switch (fault->kind) {
    case CloseAfter: answer(); [[fallthrough]];
    case CloseBefore: return sockets.Close(connection);
    case NoAnswer: silentConnections.insert(connection); return;
    case Refuse: return sockets.Write(connection, FrameOf({fault->header, {}}, *call.header));
    case Garble: return sockets.Write(connection, fault->bytes);
    case ByteByByte:
      for (std::uint8_t byte : answer()) sockets.Write(connection, {byte});
  }
}

void ScriptedGateway::SetOutage(std::optional<GatewayFault::Kind> kind) {
  outage = kind;
  if (outage) return;
  for (int connection : std::exchange(silentConnections, {})) sockets.Close(connection);
}

std::optional<GatewayFault> ScriptedGateway::TakeFault(const std::string& service) {
  if (outage) return GatewayFault{*outage};
  const auto next = std::ranges::find_if(
      Faults, [&](const auto& fault) { return fault.service.empty() || fault.service == service; });
  if (next == Faults.end() || next->after-- > 0) return {};
  GatewayFault fault = std::move(*next);
  Faults.erase(next);
  return fault;
}

Bytes ScriptedGateway::FrameOf(NetworkResponse answer, const ClientServerMessageHeader& call) const {
  ServerClientMessageHeader& header = *answer.header;
  if (header.tokenid.empty()) header.tokenid = call.tokenid;
  header.service = call.service;
  header.timestamp = SystemClock::Read().UnixMilliseconds();
  header.compressed = call.supportsCompression && answer.payload.size() >= kWorthCompressing;
  return BuildFrame(header, header.compressed ? NetworkUtils::Compress(answer.payload) : answer.payload);
}

// A push message is an answer without a request.
void ScriptedGateway::Push(int connection, const std::string& service, Bytes payload, GatewayStatus status) {
  auto nobody = New<ClientServerMessageHeader>();
  nobody->service = service;
  nobody->tokenid = "push";
  sockets.Write(connection, FrameOf(Answer(std::move(payload), status), *nobody));
}

}  // namespace lumaro::net
