#pragma once
#include "game/services/login/userservice/LoginRecords.h"
#include "net/hub/NetworkCommand.h"

namespace lumaro {

// One request to the account service. A subclass adds its data to the common request, and decides which statuses count
// as success.
class AbstractUserServiceCommand : public net::NetworkCommand {
 public:
  explicit AbstractUserServiceCommand(ReqRepType type) : type(type) {}
  int RpcTypeCode() const final { return static_cast<int>(type); }
  bool WasSuccess() const final { return accepted; }

  // For the service only.
  virtual void PopulateRequest(BaseReq& baseRequest) = 0;
  void ReceivedResponse(const net::NetworkResponse& response);

 protected:
  virtual bool IsStatusOk(const BaseResp& response);  // logs a status that is not
  virtual void HandleResponse(const BaseResp& response) {}

 private:
  const ReqRepType type;
  bool accepted = false;
};

}  // namespace lumaro
