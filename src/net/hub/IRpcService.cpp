#include "net/hub/IRpcService.h"

#include "net/hub/RpcServices.h"

namespace lumaro::net {

void IRpcService::SetParent(RpcServices* hub) { parent = hub; }

void IRpcService::OnPushMessage(const NetworkResponse&) {
  Logger::WarnCh(LOG_CH, "Push message received but no handler setup", ServiceName());
}

void IRpcService::ReceivedUnhandledError(const RpcError& error) { parent->ReceivedUnhandledServiceError(error); }

}  // namespace lumaro::net
