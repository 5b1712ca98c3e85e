#pragma once
#include "core/logging/Log.h"

namespace lumaro::net {

// Why a connection was closed.
enum class NetworkErrorType {
  UNKNOWN,     // an unexpected exception
  DISCONNECT,  // lost, refused or redirected
  TIMEOUT,
  DECODE,
  GW_ERROR,     // the gateway reported a final error; there is no retry
  CLOCK_ERROR,  // the device's clock was set back
};

// The codes of the transport's log lines.
namespace ErrorCodes {
inline constexpr ErrorCode UnhandledException{70200, "UnhandledException"};
inline constexpr ErrorCode MaxMessageSize{70202, "MaxMessageSize"};
inline constexpr ErrorCode GatewayError{70203, "GatewayError"};
inline constexpr ErrorCode ErrorTokenReceived{70204, "ErrorTokenReceived"};
inline constexpr ErrorCode UnexpectedTokenReceived{70205, "UnexpectedTokenReceived"};
inline constexpr ErrorCode SslError{70206, "SslError"};
}  // namespace ErrorCodes

}  // namespace lumaro::net
