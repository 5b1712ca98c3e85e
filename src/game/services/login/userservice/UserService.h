#pragma once
#include "core/time/Clock.h"
#include "game/services/login/userservice/AbstractUserServiceCommand.h"
#include "net/hub/Authentication.h"

namespace lumaro {

// The current analytics context, which is added to every request.
class IUserServiceAnalytics {
 public:
  virtual ~IUserServiceAnalytics() = default;
  virtual Ptr<analytics::model::v3::AnalyticsContextTO> ContextTO() const = 0;
};

// The client of the account service. It sends each command at once, not in batches.
class UserService final : public Object, public net::IRpcService {
 public:
  explicit UserService(Ref<IClock> clock, Ref<IUserServiceAnalytics> serviceAnalytics = nullptr)
      : clock(std::move(clock)), serviceAnalytics(std::move(serviceAnalytics)) {}
  std::string ServiceName() const override { return "userservice"; }
  const EnumInfo& RpcEnumType() const override { return rpc::userservice::ReqRepType_info; }
  void SetParent(net::RpcServices* hub) override;

  void Execute(Ref<AbstractUserServiceCommand> cmd);
  Task<> ExecuteTask(Ref<AbstractUserServiceCommand> cmd);  // ends when the command is answered or cancelled
  // For a request that the player waits for. If the server stays silent for several seconds, the command is cancelled.
  // Returns whether the server has accepted it.
  Task<bool> Ask(Ref<AbstractUserServiceCommand> cmd);
  TaskHandle ExecuteCoroutine(Ref<AbstractUserServiceCommand> cmd);
  Task<net::IAuthenticator::RefreshTicketResult> RefreshTicket();

 private:
  const Ref<IClock> clock;
  const Ref<IUserServiceAnalytics> serviceAnalytics;  // may be null
  int rpcSequenceId = 0;
};

}  // namespace lumaro
