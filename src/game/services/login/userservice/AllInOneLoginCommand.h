#pragma once
#include "game/services/login/userservice/AbstractUserServiceCommand.h"
#include "net/hub/Authentication.h"

namespace lumaro {

// One attempt to log in with all credentials of the device. A refusal does not end the connection, because the
// authenticator decides what to do.
class AllInOneLoginCommand final : public AbstractUserServiceCommand {
 public:
  AllInOneLoginCommand() : AbstractUserServiceCommand(ReqRepType::AllInOneLogin) {}

  // The authenticator and the providers fill this before the command is sent.
  const Ptr<rpc::userservice::ReqAllInOneLogin> Credentials = New<rpc::userservice::ReqAllInOneLogin>();

  net::AuthResult Result;  // NA if the answer was invalid
  // The status of a valid answer, which may require another attempt.
  ReqRepStatus Status = ReqRepStatus::UnknownReqRepStatus;
  std::string Clide;                      // the player in the answer; also set without a ticket
  List<LoginConflict> ResponseConflicts;  // the logins that belong to different accounts

  void PopulateRequest(BaseReq& baseRequest) override;

 private:
  bool IsStatusOk(const BaseResp& response) override;
  void HandleResponse(const BaseResp& response) override;
  void HandleMocked() override;
  void HandleCancelled() override { Result = {net::AuthResult::Code::Offline}; }
  void HandleError(const net::RpcError&) override {}
  void Authorise(const rpc::userservice::RespAllInOneLogin& resp);
};

}  // namespace lumaro
