// The failures that end a connection. Each has a number that the player and the support can see.
#pragma once
#include "net/NetworkRecords.h"
#include "net/transport/NetworkErrors.h"

namespace lumaro::net {

namespace CommsErrorCodes {
inline constexpr int GatewayError = 5000, AuthFailed = 70100, NetworkTimeout = 70101, NetworkDecodeFailure = 70102,
                     NetworkUnknownFailure = 70103, LoginFailure = 70104, CommsFailedButInternetAvailable = 70105,
                     ClockError = 70106;
}

// Errors that the client finds itself. The codes of services are positive.
namespace ClientRpcErrorCodes {
inline constexpr int MissingResponse = -1, DeserializationError = -2, RpcFailedInBatch = -3, ServiceFailed = -4,
                     UnknownFailure = -5, AuthFailure = -6, DuplicateConnection = -7;
}

Ptr<RpcError> MakeRpcError(int code, std::string message, std::string tokenId = {});
Ptr<RpcError> ServiceFailedError(const std::string& serviceName, std::string tokenId = {});

class CommsException : public Error {
 public:
  CommsException(int errorCode, const std::string& message, std::string tokenId = {})
      : Error(message), ErrorCode(errorCode), TokenId(std::move(tokenId)) {}
  int ErrorCode;
  std::string TokenId;  // of the affected message; may be empty
};

class AuthenticationException final : public CommsException {
 public:
  explicit AuthenticationException(const std::string& message = "Auth Failed")
      : CommsException(CommsErrorCodes::AuthFailed, message) {}
};

// The transport gave up.
class NetworkException final : public CommsException {
 public:
  explicit NetworkException(NetworkErrorType error);
};

// A service refused a request, and the command did not handle the error.
class ServiceException final : public CommsException {
 public:
  explicit ServiceException(const RpcError& error);
  Ptr<RpcError> Error;  // a copy; its name says why the service refused
};

// The gateway refused a message.
class SocketException final : public CommsException {
 public:
  SocketException(GatewayStatus status, std::string tokenId)
      : CommsException(static_cast<int>(status), "Socket Error: " + NameOf(status), std::move(tokenId)) {}
};

}  // namespace lumaro::net
