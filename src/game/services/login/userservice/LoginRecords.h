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

// Enough of a token or an id to tell two apart in a log, and too little to use it. Nothing for none.
inline std::string BeginningOf(const std::string& secret, std::size_t letters) {
  return secret.empty() ? "" : secret.substr(0, letters) + "...";
}

}  // namespace lumaro
