#pragma once
#include "Players.h"
#include "Sessions.h"
#include "model/rpc.userservice.h"

namespace lumaro::server {

// The account service. A device that it does not know gets a new account. It cannot ask the owners of sign-ins whether
// a player is who he says: any verification will do, but there must be one.
class Accounts {
 public:
  using BaseReq = rpc::userservice::BaseReq;
  using BaseResp = rpc::userservice::BaseResp;
  using Status = rpc::userservice::ReqRepStatus;

  Accounts(Players& players, Sessions& sessions) : players(players), sessions(sessions) {}
  Ptr<BaseResp> Serve(const BaseReq& request, Session* session);  // none before the login

  std::vector<Status> Refusals;  // the next logins are answered so

 private:
  struct Credential {
    rpc::userservice::LoginBy kind;
    std::string login;
    const Player* owner = nullptr;
  };
  Status Answer(const BaseReq& request, Session* session, BaseResp& response);
  Status LogIn(const rpc::userservice::ReqAllInOneLogin& request, BaseResp& response);
  std::optional<std::vector<Credential>> CredentialsOf(const rpc::userservice::ReqAllInOneLogin& request) const;
  Status Attach(const rpc::userservice::ReqGetLoginOrAttach& request, const Session& session, BaseResp& response);
  void Give(const std::string& login, const std::string& clide);
  std::string NewVorla(const std::string& clide);

  Players& players;
  Sessions& sessions;
};

}  // namespace lumaro::server
