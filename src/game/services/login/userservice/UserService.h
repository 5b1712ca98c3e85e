#pragma once
#include "core/time/Clock.h"
#include "game/services/login/userservice/AbstractUserServiceCommand.h"
#include "net/hub/Authentication.h"

namespace lumaro {

// The client of the account service. It does not batch: each command leaves at once, in an envelope of its own.
class UserService final : public Object, public net::IRpcService {
 public:
  explicit UserService(Ref<IClock> clock) : clock(std::move(clock)) {}
  std::string ServiceName() const override { return "userservice"; }
  const EnumInfo& RpcEnumType() const override { return rpc::userservice::ReqRepType_info; }
  void SetParent(net::RpcServices* hub) override;

  void Execute(Ref<AbstractUserServiceCommand> cmd);
  Task<> ExecuteTask(Ref<AbstractUserServiceCommand> cmd);  // ends when it is answered or cancelled
  TaskHandle ExecuteCoroutine(Ref<AbstractUserServiceCommand> cmd);
  Task<net::IAuthenticator::RefreshTicketResult> RefreshTicket();

 private:
  const Ref<IClock> clock;
  int rpcSequenceId = 0;
};

}  // namespace lumaro
