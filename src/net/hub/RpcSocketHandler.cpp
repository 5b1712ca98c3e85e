#include "net/hub/RpcSocketHandler.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/hub/CommsException.h"

namespace lumaro::net {

namespace {

RpcStatus StatusOf(const Ptr<RpcError>& error) {
  return error && error->name == RpcErrors::TooManyRequests ? RpcStatus::ServerBusy : RpcStatus::Error;
}

RpcResult<rpc::BaseResponse> ResultOf(const Ptr<rpc::BaseResponse>& answer) {
  if (const auto* refusal = As<rpc::ErrorResp>(answer)) return {StatusOf(refusal->error), nullptr, refusal->error};
  return {RpcStatus::Ok, answer};
}

RpcResult<BatchResponse> ResultOf(const Ptr<BatchResponse>& answer) {
  return {answer->error ? StatusOf(answer->error) : RpcStatus::Ok, answer, answer->error};
}

bool MeansOffline(GatewayStatus status) {
  return status == GatewayStatus::GW_OFFLINE || status == GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE;
}

}  // namespace

template <class Answer>
Task<RpcResult<Answer>> RpcSocketHandler::Exchange(Ptr<ProtoItem> request, CallOptions callOptions) {
  RpcResult<Answer> result{RpcStatus::Error};
  try {
    const NetworkResponse answer = co_await socketClient->SendAsync(
        {serviceName, ToBytes(*request), callOptions.deadline}, callOptions.cancellationToken);
    if (answer.header->status == GatewayStatus::GW_OK) result = ResultOf(FromBytes<Answer>(answer.payload));
    else if (MeansOffline(answer.header->status)) result.Status = RpcStatus::Offline;
    else result.Error = GatewayError(*answer.header, /*isBatch=*/std::is_same_v<Answer, BatchResponse>);
  } catch (const OperationCancelled&) {
    result.Status = RpcStatus::Cancelled;
  } catch (const AuthenticationException& failure) {
    result.Error = MakeRpcError(ClientRpcErrorCodes::AuthFailure, failure.what());
  } catch (const std::exception& failure) {
    Logger::WarnCh(LOG_CH, "Unexpected error", failure.what());
    result.Error = MakeRpcError(ClientRpcErrorCodes::UnknownFailure, failure.what());
  }
  if (const RpcError* error = result.Error.get())
    Log::From(LOG_CH).Warn(
        ErrorCode{error->code}, "RpcError", request->Type().ShortName(), error->name, error->message, error->tokenId);
  co_return result;
}

Task<RpcResult<rpc::BaseResponse>> RpcSocketHandler::SendAsync(Ptr<rpc::BaseRequest> request, CallOptions callOptions) {
  return Exchange<rpc::BaseResponse>(request, std::move(callOptions));
}

Task<RpcResult<BatchResponse>> RpcSocketHandler::SendBatchAsync(Ptr<BatchRequest> request, CallOptions callOptions) {
  return Exchange<BatchResponse>(request, std::move(callOptions));
}

Ptr<RpcError> RpcSocketHandler::GatewayError(const ServerClientMessageHeader& header, bool isBatch) const {
  if (header.status == GatewayStatus::GW_SERVICE_FAILED) return ServiceFailedError(serviceName, header.tokenid);
  if (header.status == GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND && !isBatch)
    return MakeRpcError(
        ClientRpcErrorCodes::DuplicateConnection,
        "Found a duplicate connection for this player (player logged in on another device)", header.tokenid);
  return MakeRpcError(
      CommsErrorCodes::GatewayError,
      Concat(serviceName, " failed to get a processable response: ", NameOf(header.status)), header.tokenid);
}

}  // namespace lumaro::net
