#pragma once
#include "core/logging/Log.h"

namespace lumaro::net {

// Why a connection was closed.
enum class NetworkErrorType {
  UNKNOWN,     // an exception that nobody expected
  DISCONNECT,  // lost, refused, or sent elsewhere
  TIMEOUT,
  DECODE,
  GW_ERROR,     // the gateway has given up: never retried
  CLOCK_ERROR,  // the device's clock went back
};

// Of the transport's lines in the log.
namespace ErrorCodes {
inline constexpr ErrorCode UnhandledException{70200, "UnhandledException"};
inline constexpr ErrorCode MaxMessageSize{70202, "MaxMessageSize"};
inline constexpr ErrorCode GatewayError{70203, "GatewayError"};
inline constexpr ErrorCode ErrorTokenReceived{70204, "ErrorTokenReceived"};
inline constexpr ErrorCode UnexpectedTokenReceived{70205, "UnexpectedTokenReceived"};
inline constexpr ErrorCode SslError{70206, "SslError"};
}  // namespace ErrorCodes

}  // namespace lumaro::net
