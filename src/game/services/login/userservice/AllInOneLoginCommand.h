#pragma once
#include "game/services/login/userservice/AbstractUserServiceCommand.h"
#include "net/hub/Authentication.h"

namespace lumaro {

// One attempt to log in, with all credentials that the device has. A refusal ends no connection: the authenticator
// decides.
class AllInOneLoginCommand final : public AbstractUserServiceCommand {
 public:
  AllInOneLoginCommand() : AbstractUserServiceCommand(ReqRepType::AllInOneLogin) {}

  // Filled by the authenticator and by each provider, before it is sent.
  const Ptr<rpc::userservice::ReqAllInOneLogin> Credentials = New<rpc::userservice::ReqAllInOneLogin>();

  net::AuthResult Result;                                   // NA after an answer that could not be taken
  ReqRepStatus Status = ReqRepStatus::UnknownReqRepStatus;  // of one that could: it may ask for another attempt
  std::string Clide;                                        // whom the answer is about, also without a ticket
  List<LoginConflict> ResponseConflicts;                    // logins that belong to different accounts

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
