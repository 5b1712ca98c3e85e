// Short names for the records that the whole network layer uses.
#pragma once
#include "core/storage/Files.h"
#include "model/network.proto.h"
#include "model/rpc.h"

namespace lumaro::net {

using network::proto::ClientServerMessageHeader;
using network::proto::GatewayStatus;
using network::proto::NetworkConfiguration;
using network::proto::Platform;
using network::proto::ServerClientMessageHeader;
using network::proto::VersionInfoTO;
using rpc::BatchRequest;
using rpc::BatchResponse;
using rpc::RpcError;
using rpc::RpcServicesConfig;

inline constexpr const char* LOG_CH = "comms";

// Returns the name of an enumeration's value, or its number if a newer server sends a value that we do not know.
template <class E>
std::string NameOf(E value) {
  const std::string_view name = InfoOf(value).NameOf(static_cast<std::int64_t>(value));
  return name.empty() ? Concat(static_cast<std::int64_t>(value)) : std::string(name);
}

}  // namespace lumaro::net
