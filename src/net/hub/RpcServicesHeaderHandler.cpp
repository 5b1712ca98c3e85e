#include "net/hub/RpcServicesHeaderHandler.h"

#include "net/hub/RpcServices.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

// One counter for all messages. Token ids identify the answers, and let the server recognise repeated calls.
static Static<int> globalSeqId;

static std::string NextTokenId(DateTime now) {
  const TimeSpan time = now.TimeOfDay();
  return Concat("rpc-", ++*globalSeqId, "-", time.Minutes(), time.Seconds(), time.WholeMilliseconds() % 1000);
}

RpcServicesHeaderHandler::RpcServicesHeaderHandler(RpcServices* hub, Weak<IMaintenanceListener> listener)
    : rpcServices(hub),
      gatewayHeader(New<GatewayHeaderHandler>(
          std::move(listener),
          Callback<TimeSpan>(hub, [hub](TimeSpan timeToFlush) { hub->Disconnect(timeToFlush); }))) {}

Ptr<ClientServerMessageHeader> RpcServicesHeaderHandler::CreateClientServerHeader(const std::string& service) const {
  auto header = New<ClientServerMessageHeader>();
  header->version = rpcServices->AppVersion;
  header->service = service;
  header->tokenid = NextTokenId(rpcServices->Now());
  header->supportsCompression = true;
  header->platform = rpcServices->Device;
  if (const EndPointConfig* endPoint = rpcServices->EndPoint()) header->secret = endPoint->secret;
  if (const Authentication* authentication = rpcServices->Authentication()) {
    header->authentication = authentication->Ticket();
    header->clide = authentication->Clide();
  }
  gatewayHeader->PopulateClientServerHeader(*header);
  return header;
}

bool RpcServicesHeaderHandler::ReceiveServerClientHeader(const ServerClientMessageHeader& header) {
  if (gatewayHeader->Handle(header, GatewayHeaderHandler::TimeToFlush)) return header.status == GatewayStatus::GW_OK;
  if (header.status == GatewayStatus::GW_SERVICE_FAILED)
    Logger::WarnCh(LOG_CH, header.service.empty() ? "service" : header.service,
                   "failed (gateway connected but downstream service failed)", "tokenid", header.tokenid);
  else rpcServices->NotifyErrorAndDisconnectNetwork(SocketException(header.status, header.tokenid));
  return false;
}

}  // namespace lumaro::net
