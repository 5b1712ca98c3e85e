// The failures that end a connection, each with the number that the player and the support get to see.
#pragma once
#include "net/NetworkRecords.h"
#include "net/transport/NetworkErrors.h"

namespace lumaro::net {

namespace CommsErrorCodes {
inline constexpr int GatewayError = 5000, AuthFailed = 70100, NetworkTimeout = 70101, NetworkDecodeFailure = 70102,
                     NetworkUnknownFailure = 70103, LoginFailure = 70104, CommsFailedButInternetAvailable = 70105,
                     ClockError = 70106;
}

// Of errors that the client finds itself; a service's own are positive.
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
  std::string TokenId;  // of the message concerned, where there is one
};

class AuthenticationException final : public CommsException {
 public:
  explicit AuthenticationException(const std::string& message = "Auth Failed")
      : CommsException(CommsErrorCodes::AuthFailed, message) {}
};

// The transport has given up.
class NetworkException final : public CommsException {
 public:
  explicit NetworkException(NetworkErrorType error);
};

// A service has refused, and the command did not reckon with it.
class ServiceException final : public CommsException {
 public:
  explicit ServiceException(const RpcError& error)
      : CommsException(error.code, Concat("Error In Service: ", error.code, " ", error.message), error.tokenId) {}
};

// The gateway has refused.
class SocketException final : public CommsException {
 public:
  SocketException(GatewayStatus status, std::string tokenId)
      : CommsException(static_cast<int>(status), "Socket Error: " + NameOf(status), std::move(tokenId)) {}
};

}  // namespace lumaro::net
