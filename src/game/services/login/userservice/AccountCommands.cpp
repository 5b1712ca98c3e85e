/*
 * Fills the smaller account requests and turns their answers into results, which the caller reads
 * once the command has finished. UserService calls PopulateRequest before it sends, and
 * HandleResponse runs after IsStatusOk has accepted the status. Attaching a sign-in differs from
 * the rest: it accepts two more statuses, and it may store the token of another account.
 */
#include "game/services/login/userservice/AccountCommands.h"

#include "game/services/login/providers/VorlaProvider.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

using net::NameOf;

// ---- Refreshing the ticket

void RefreshTicketCommand::PopulateRequest(BaseReq& baseRequest) {
  baseRequest.reqRefreshTicket = New<rpc::userservice::ReqRefreshTicket>();
  Logger::InfoCh(kLoginChannel, "Refresh Token");
}

void RefreshTicketCommand::HandleResponse(const BaseResp& response) {
  const auto& body = response.respRefreshTicket;
  // Resp stays null for a missing body as well as for an empty ticket, and
  // UserService::RefreshTicket turns both into an empty result.
  if (body && !body->authenticationTicket.empty()) Resp = body;
  Logger::InfoCh(
      kLoginChannel,
      Concat("RefreshToken.HandleResponse ", NameOf(response.status),
             !body  ? " NO RESPONSE!"
             : Resp ? " gotAuthTicket: Yes"
                    : " gotAuthTicket: No"));
}

void RefreshTicketCommand::HandleMocked() {
  Resp = New<rpc::userservice::RespRefreshTicket>();
  // Hands the current ticket back, now with an expiry of kNever.
  Resp->authenticationTicket = Service->Parent().Authentication()->Ticket();
  Resp->expiryTime = net::AuthTicket::kNever;
}

// ---- Exchanging a code for a token

void GetVorlaFromGKIDAuthCodeCommand::PopulateRequest(BaseReq& baseRequest) {
  baseRequest.reqGetVorlaFromGKIDAuthCode = New<rpc::userservice::ReqGetVorlaFromGKIDAuthCode>();
  baseRequest.reqGetVorlaFromGKIDAuthCode->authCode = authCode;
  Logger::InfoCh(kLoginChannel, "GetVorlaFromGKIDAuthCode");
}

void GetVorlaFromGKIDAuthCodeCommand::HandleResponse(const BaseResp& response) {
  const auto& body = response.respGetVorlaFromGKIDAuthCode;
  // An accepted answer without a body is still a success, but with an empty Vorla. Clide comes
  // from the common response, so it does not depend on the body.
  Result = {.Success = true, .Vorla = body ? body->vorla : "", .Clide = response.clide};
  Logger::InfoCh(kLoginChannel, "GetVorlaFromGKIDAuthCode.HandleResponse" + NameOf(response.status));
}

// ---- Attaching a sign-in

GetLoginOrAttachCommand::GetLoginOrAttachCommand(
    LoginBy loginBy, const std::string& userId, const std::string& verification)
    : AbstractUserServiceCommand(ReqRepType::GetLoginOrAttach) {
  // Bad arguments throw here, so such a command never reaches UserService.
  if (loginBy == LoginBy::UNKNOWN) throw MissingArgumentError("Invalid param `loginBy` value " + NameOf(loginBy));
  if (userId.empty()) throw MissingArgumentError("`userId` must not be empty");
  if (verification.empty()) throw MissingArgumentError("`verification` must not be empty");
  request->loginBy = loginBy;
  request->id = userId;
  request->verification = verification;
}

// Two refusals are accepted so that HandleResponse can describe them. WasSuccess is then true even
// for INVALID_TOKEN, so callers must read Result.Success.
bool GetLoginOrAttachCommand::IsStatusOk(const BaseResp& response) {
  constexpr const char* kGot = "UserService got response headerStatus=";
  if (response.status == ReqRepStatus::LOOKUP_ALREADY_ATTACHED)
    Logger::InfoCh(
        kLoginChannel, kGot, NameOf(response.status), ". Need to start new account to bind to this sign-in.");
  else if (response.status == ReqRepStatus::INVALID_TOKEN)
    Logger::WarnCh(kLoginChannel, kGot, NameOf(response.status), ": invalid token used during login");
  else return AbstractUserServiceCommand::IsStatusOk(response);
  return true;
}

void GetLoginOrAttachCommand::HandleResponse(const BaseResp& response) {
  // INVALID_TOKEN keeps this default, with Success false. An unset Result means that no accepted
  // answer came.
  Result = CmdResult();
  if (response.status == ReqRepStatus::LOOKUP_ALREADY_ATTACHED)
    Result = {.Success = true, .AccountChanged = true, .WillCreateNewAccount = true};
  if (response.status != ReqRepStatus::OK) return;
  const auto& body = response.respGetLoginOrAttach;
  if (!body)
    return Logger::ErrorCh(kLoginChannel, LoginErrorCodes::AuthProviderNotPresentForConflict,
                           "GetLoginOrAttachCommand received null respGetLoginOrAttach response");
  // A newVorla of "abc" sets AccountChanged and is stored as the device's token. An empty one
  // means that the account stays the same, and nothing is stored.
  Result = {.Success = true, .AccountChanged = !body->newVorla.empty(), .NewClide = body->newClide};
  if (Result->AccountChanged) VorlaProvider::SetVorla(body->newVorla);
}

// ---- Listing sign-ins

// The server uses this answer for both requests.
void GetLoginsCommand::HandleResponse(const BaseResp& response) {
  // Without a body, logins stays unset, which differs from an empty list.
  if (response.respGetLoginsByClides) logins = response.respGetLoginsByClides->logins;
}

}  // namespace lumaro
