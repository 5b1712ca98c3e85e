#include "net/clients/RpcSocketHandler.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/hub/CommsException.h"

namespace lumaro::net {

using Result = RpcResult<rpc::BaseResponse>;

static Result Failed(Ptr<RpcError> error) {
  return {error && error->name == RpcErrors::TooManyRequests ? RpcStatus::ServerBusy : RpcStatus::Error, nullptr, error};
}

Task<Result> RpcSocketHandler::SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) {
  const Result result = co_await Exchange(ToBytes(*request), callOptions);
  if (const RpcError* error = result.Error.get())
    Log::From(LOG_CH).Warn(ErrorCode{error->code}, Concat("RpcError ", request->Type().ShortName(), " ", error->name, " ", error->message, " ", error->tokenId));
  co_return result;
}

Task<Result> RpcSocketHandler::Exchange(Bytes request, CallOptions callOptions) {
  try {
    co_return ResultOf(co_await socketClient->SendAsync(serviceName, std::move(request), callOptions.deadline, callOptions.cancellationToken));
  } catch (const OperationCancelled&) {
    co_return Result{RpcStatus::Cancelled};
  } catch (const AuthenticationException& failure) {
    co_return Failed(MakeRpcError(ClientRpcErrorCodes::AuthFailure, failure.what()));
  } catch (const std::exception& failure) {
    Logger::WarnCh(LOG_CH, "Unexpected error", failure.what());
    co_return Failed(MakeRpcError(ClientRpcErrorCodes::UnknownFailure, failure.what()));
  }
}

Result RpcSocketHandler::ResultOf(const NetworkResponse& answer) const {
  const std::string& tokenId = answer.header->tokenid;
  switch (answer.header->status) {
    case GatewayStatus::GW_OK: {
      const auto response = FromBytes<rpc::BaseResponse>(answer.payload);
      const auto* refusal = As<rpc::ErrorResp>(response);
      return refusal ? Failed(refusal->error) : Result{RpcStatus::Ok, response};
    }
    case GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE:
    case GatewayStatus::GW_OFFLINE:
      return {RpcStatus::Offline};
    case GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND:
      return Failed(MakeRpcError(ClientRpcErrorCodes::DuplicateConnection,
                                 "Found a duplicate connection for this player (player logged in on another device)", tokenId));
    case GatewayStatus::GW_SERVICE_FAILED:
      return Failed(ServiceFailedError(serviceName, tokenId));
    default:
      return Failed(MakeRpcError(CommsErrorCodes::GatewayError,
                                 Concat(serviceName, " failed to get a processable response: ", NameOf(answer.header->status)), tokenId));
  }
}

}  // namespace lumaro::net
