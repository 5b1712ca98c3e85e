#pragma once
#include "Players.h"
#include "ServerClock.h"
#include "Sessions.h"
#include "model/rpc.userservice.h"

namespace lumaro::server {

// The account service. An unknown device gets a new account. The server cannot ask the owners of sign-ins, such as
// Google, whether a sign-in is real. It accepts any verification, but there must be one.
class Accounts {
 public:
  using BaseReq = rpc::userservice::BaseReq;
  using BaseResp = rpc::userservice::BaseResp;
  using Status = rpc::userservice::ReqRepStatus;

  Accounts(Players& players, Sessions& sessions, Ref<ServerClock> clock)
      : players(players), sessions(sessions), clock(std::move(clock)) {}
  Ptr<BaseResp> Serve(const BaseReq& request, Session* session);  // before the login, session is null

  // Links an account of the game's company, to which players sign in on a web page. The page redirects with a code, and
  // the game exchanges the code for the account's token. A code is valid once, for one minute.
  void LinkCompanyAccount(const std::string& clide, const std::string& name);
  std::string IssueCode(const std::string& name);

  std::vector<Status> refusals;  // answers for the next logins

 private:
  struct Credential {
    rpc::userservice::LoginBy kind;
    std::string login;
    const Player* owner = nullptr;
  };
  using Credentials = std::vector<Credential>;
  struct IssuedCode {
    std::string login;
    DateTime expiry;
  };
  Status Answer(const BaseReq& request, Session* session, BaseResp& response);
  Status LogIn(const rpc::userservice::ReqAllInOneLogin& request, BaseResp& response);
  std::optional<Credentials> CredentialsOf(const rpc::userservice::ReqAllInOneLogin& request) const;
  const Player& ChooseAccount(const rpc::userservice::ReqAllInOneLogin& request, const Credentials& credentials);
  // True if the credential belongs to another account, or would replace another one of this account.
  static bool IsInConflict(const Credential& credential, const Player& player);
  Status GiveAll(const Credentials& credentials, const Player& player, bool hasConflict, bool revokesDeletion);
  Status Attach(const rpc::userservice::ReqGetLoginOrAttach& request, const Session& session, BaseResp& response);
  Status Recover(const std::string& code, BaseResp& response);
  void Give(const std::string& login, const std::string& clide);
  std::string NewVorla(const std::string& clide);
  void DeleteDueAccounts();

  Players& players;
  Sessions& sessions;
  const Ref<ServerClock> clock;
  std::map<std::string, IssuedCode> codes;
};

}  // namespace lumaro::server
