/*
 * Turns the raw answer to an account request into the outcome of its command. The header is
 * checked first, then the payload is parsed, and IsStatusOk chooses between HandleResponse with
 * completion and an error.
 */
#include "game/services/login/userservice/AbstractUserServiceCommand.h"

#include "data/ProtoInput.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

// The player was told already, so the login just ends.
static bool IsClosedForNow(net::GatewayStatus status) {
  using enum net::GatewayStatus;
  return status == GW_UNDER_MAINTENANCE || status == GW_UNDER_MAINTENANCE_ALLOW_OFFLINE ||
         status == GW_FORCED_UPGRADE_REQUIRED;
}

void AbstractUserServiceCommand::ReceivedResponse(const net::NetworkResponse& response) {
  net::RpcServices& hub = Service->Parent();
  if (!hub.HeaderHandler().ReceiveServerClientHeader(*response.header)) {
    wasCancelled |= IsClosedForNow(response.header->status);
    return;
  }
  if (response.payload.empty()) return;
  const auto answer = FromBytes<BaseResp>(response.payload);
  // IsStatusOk is virtual, so a subclass can accept more than OK. The flag is set before
  // HandleResponse, so WasSuccess is already true there.
  accepted = IsStatusOk(*answer);
  if (accepted) {
    hub.Log.LogResponse(*this, answer);
    HandleResponse(*answer);
    HandleComplete();
  } else if (answer->errorCode != 0) {
    ReceivedError(net::MakeRpcError(answer->errorCode, answer->errorMessage));
  }
}

bool AbstractUserServiceCommand::IsStatusOk(const BaseResp& response) {
  if (response.status == ReqRepStatus::OK) return true;
  // An errorCode of 0 is logged under GatewayError, but the text still shows the 0.
  Logger::ErrorCh(
      kLoginChannel, response.errorCode != 0 ? response.errorCode : net::CommsErrorCodes::GatewayError,
      "UserService.ReceivedResponseHeader error status=", net::NameOf(response.status),
      "errorCode=", response.errorCode, "message=", response.errorMessage);
  return false;
}

}  // namespace lumaro
