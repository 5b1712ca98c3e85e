#pragma once
#include "model/rpc.userservice.h"
#include "net/NetworkRecords.h"

namespace lumaro {

using rpc::userservice::BaseReq;
using rpc::userservice::BaseResp;
using rpc::userservice::LoginBy;
using rpc::userservice::LoginConflict;
using rpc::userservice::ReqRepStatus;
using rpc::userservice::ReqRepType;

inline constexpr const char* kLoginChannel = "login";

namespace LoginErrorCodes {
inline constexpr int AuthProviderNotPresentForConflict = 70104, AuthNotLoggedInForConflict = 70105;
}

// Returns the first characters of a token or id, for logs: enough to distinguish two of them, but too few to use one.
inline std::string BeginningOf(const std::string& secret, std::size_t letters) {
  return secret.empty() ? "" : secret.substr(0, letters) + "...";
}

}  // namespace lumaro
