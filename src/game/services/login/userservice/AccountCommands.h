// The small requests to the account service: all but the login itself.
#pragma once
#include "game/services/login/userservice/AbstractUserServiceCommand.h"

namespace lumaro {

// A new ticket for the one that the envelope carries. If there is none, the old one stays and nothing else happens.
class RefreshTicketCommand final : public AbstractUserServiceCommand {
 public:
  RefreshTicketCommand() : AbstractUserServiceCommand(ReqRepType::RefreshTicket) {}
  Ptr<rpc::userservice::RespRefreshTicket> Resp;  // only with a ticket in it
  void PopulateRequest(BaseReq& baseRequest) override;

 private:
  void HandleResponse(const BaseResp& response) override;
  void HandleMocked() override;
  void HandleCancelled() override {}
  void HandleError(const net::RpcError&) override {}
};

// The account token for a code that the player got on the company's web page.
class GetVorlaFromGKIDAuthCodeCommand final : public AbstractUserServiceCommand {
 public:
  struct CmdResult {
    bool Success = false;
    std::string Vorla;
  };
  explicit GetVorlaFromGKIDAuthCodeCommand(std::string authCode)
      : AbstractUserServiceCommand(ReqRepType::GetVorlaFromGKIDAuthCode), authCode(std::move(authCode)) {}
  std::optional<CmdResult> Result;
  void PopulateRequest(BaseReq& baseRequest) override;

 private:
  void HandleResponse(const BaseResp& response) override;
  const std::string authCode;
};

// Ties a sign-in to this account. If it has an account already, the device takes that one's token for its next login.
class GetLoginOrAttachCommand final : public AbstractUserServiceCommand {
 public:
  struct CmdResult {
    bool Success = false, AccountChanged = false, WillCreateNewAccount = false;
    std::string NewClide{};
  };
  GetLoginOrAttachCommand(LoginBy loginBy, const std::string& userId, const std::string& verification);
  std::optional<CmdResult> Result;
  void PopulateRequest(BaseReq& baseRequest) override { baseRequest.reqGetLoginOrAttach = request; }

 private:
  bool IsStatusOk(const BaseResp& response) override;
  void HandleResponse(const BaseResp& response) override;
  const Ptr<rpc::userservice::ReqGetLoginOrAttach> request = New<rpc::userservice::ReqGetLoginOrAttach>();
};

// Which sign-ins of one kind belong to which players.
class GetLoginsCommand : public AbstractUserServiceCommand {
 public:
  std::optional<List<rpc::userservice::LoginLookupTO>> logins;

 protected:
  GetLoginsCommand(ReqRepType type, std::vector<std::string> keys, rpc::userservice::LookupKeyType keyType)
      : AbstractUserServiceCommand(type), keys(std::move(keys)), keyType(keyType) {}
  const std::vector<std::string> keys;
  const rpc::userservice::LookupKeyType keyType;

 private:
  void HandleResponse(const BaseResp& response) override;
  void HandleMocked() override { logins.emplace(); }
};

class GetLoginsByClideCommand final : public GetLoginsCommand {
 public:
  GetLoginsByClideCommand(std::vector<std::string> clides, rpc::userservice::LookupKeyType keyType)
      : GetLoginsCommand(ReqRepType::GetLoginsByClides, std::move(clides), keyType) {}
  void PopulateRequest(BaseReq& baseRequest) override {
    baseRequest.reqGetLoginsByClides = New<rpc::userservice::ReqGetLoginsByClides>();
    baseRequest.reqGetLoginsByClides->clides = keys;
    baseRequest.reqGetLoginsByClides->keyType = keyType;
  }
};

class GetLoginsByLookupsCommand final : public GetLoginsCommand {
 public:
  GetLoginsByLookupsCommand(std::vector<std::string> lookupKeys, rpc::userservice::LookupKeyType keyType)
      : GetLoginsCommand(ReqRepType::GetLoginsByLookups, std::move(lookupKeys), keyType) {}
  void PopulateRequest(BaseReq& baseRequest) override {
    baseRequest.reqGetLoginsByLookups = New<rpc::userservice::ReqGetLoginsByLookups>();
    baseRequest.reqGetLoginsByLookups->keys = keys;
    baseRequest.reqGetLoginsByLookups->keyType = keyType;
  }
};

// The account goes some time later, unless a login takes the wish back.
class RequestAccountDeletionCommand final : public AbstractUserServiceCommand {
 public:
  RequestAccountDeletionCommand() : AbstractUserServiceCommand(ReqRepType::RequestAccountDeletion) {}
  void PopulateRequest(BaseReq& baseRequest) override {
    baseRequest.reqAccountDeletion = New<rpc::userservice::ReqAccountDeletion>();
  }
};

}  // namespace lumaro
