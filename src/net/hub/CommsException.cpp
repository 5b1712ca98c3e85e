#include "net/hub/CommsException.h"

#include "data/ProtoInput.h"

namespace lumaro::net {

Ptr<RpcError> MakeRpcError(int code, std::string message, std::string tokenId) {
  auto error = New<RpcError>();
  error->code = code;
  error->message = std::move(message);
  error->tokenId = std::move(tokenId);
  return error;
}

Ptr<RpcError> ServiceFailedError(const std::string& serviceName, std::string tokenId) {
  return MakeRpcError(
      ClientRpcErrorCodes::ServiceFailed,
      serviceName + " failed to respond (GW is connected, possibly service is unavailable)", std::move(tokenId));
}

static int Map(NetworkErrorType error) {
  switch (error) {
    case NetworkErrorType::TIMEOUT: return CommsErrorCodes::NetworkTimeout;
    case NetworkErrorType::DECODE: return CommsErrorCodes::NetworkDecodeFailure;
    case NetworkErrorType::GW_ERROR: return CommsErrorCodes::GatewayError;
    case NetworkErrorType::CLOCK_ERROR: return CommsErrorCodes::ClockError;
    default: return CommsErrorCodes::NetworkUnknownFailure;
  }
}

static std::string MapErrorMessage(NetworkErrorType error) {
  if (error != NetworkErrorType::GW_ERROR) return Concat("Network Error: ", EnumName(error));
  return "GW_ERROR - gateway failed to service the request. Check the underlying game service is running with a compatible version. "
         "Check all 50xx gateway errors.";
}

ServiceException::ServiceException(const RpcError& error)
    : CommsException(error.code, Concat("Error In Service: ", error.code, " ", error.message), error.tokenId),
      Error(DeepCopy(error)) {}

NetworkException::NetworkException(NetworkErrorType error) : CommsException(Map(error), MapErrorMessage(error)) {}

}  // namespace lumaro::net
