// The small requests to the account service. AllInOneLoginCommand is the login itself.
#pragma once
#include "game/services/login/userservice/AbstractUserServiceCommand.h"

namespace lumaro {

// Requests a new ticket for the current one. If there is none, the old one is kept.
class RefreshTicketCommand final : public AbstractUserServiceCommand {
 public:
  RefreshTicketCommand() : AbstractUserServiceCommand(ReqRepType::RefreshTicket) {}
  Ptr<rpc::userservice::RespRefreshTicket> Resp;  // null if the answer has no ticket
  void PopulateRequest(BaseReq& baseRequest) override;

 private:
  void HandleResponse(const BaseResp& response) override;
  void HandleMocked() override;
  void HandleCancelled() override {}
  void HandleError(const net::RpcError&) override {}
};

// Requests the account token for a code from the company's web page.
class GetVorlaFromGKIDAuthCodeCommand final : public AbstractUserServiceCommand {
 public:
  struct CmdResult {
    bool Success = false;
    std::string Vorla, Clide;  // the account's token and id
  };
  explicit GetVorlaFromGKIDAuthCodeCommand(std::string authCode)
      : AbstractUserServiceCommand(ReqRepType::GetVorlaFromGKIDAuthCode), authCode(std::move(authCode)) {}
  std::optional<CmdResult> Result;
  void PopulateRequest(BaseReq& baseRequest) override;

 private:
  void HandleResponse(const BaseResp& response) override;
  const std::string authCode;
};

// Attaches a sign-in to this account. If the sign-in has an account already, the device uses that account's token for
// its next login.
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

// Finds out which players the sign-ins of one kind belong to.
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

// The account is deleted some time later, unless a login revokes the request.
class RequestAccountDeletionCommand final : public AbstractUserServiceCommand {
 public:
  RequestAccountDeletionCommand() : AbstractUserServiceCommand(ReqRepType::RequestAccountDeletion) {}
  void PopulateRequest(BaseReq& baseRequest) override {
    baseRequest.reqAccountDeletion = New<rpc::userservice::ReqAccountDeletion>();
  }
};

}  // namespace lumaro
