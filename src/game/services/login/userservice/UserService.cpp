/*
 * Wraps a command in a numbered request with the time and the current ticket, sends it through the
 * hub, and routes the answer or the cancellation back to the command. Execute returns without
 * waiting, ExecuteTask waits for the outcome, and Ask puts a time limit on that wait. SetParent
 * must come first, because sending needs the hub and its log needs the formatters.
 */
#include "game/services/login/userservice/UserService.h"

#include "data/ProtoOutput.h"
#include "game/services/login/userservice/AccountCommands.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

using net::NameOf;

namespace {

// These requests contain the keys to accounts. So the network log shows only these short forms.
std::string Named(const char* label, const std::string& value) {
  // An empty value drops its label too, so the log lists just what is present. "FB: " with
  // "1234..." gives "FB: 1234... ".
  return value.empty() ? "" : Concat(label, value, " ");
}

std::string FormatRequest(const BaseReq& request) {
  // Other requests show their type alone, since their fields can hold auth codes or verifications.
  if (request.type != ReqRepType::AllInOneLogin) return Concat("{", NameOf(request.type), "}");
  const auto& login = request.reqAllInOneLogin;
  if (!login) return "NULL";
  return Concat(
      "{LoginBy ", NameOf(login->loginBy), " Migrate ", NameOf(login->migrateLogins),
      Named("Vorla: ", BeginningOf(login->vorla, 6)), Named("FB: ", BeginningOf(login->facebookId, 4)),
      login->gkidVerification.empty() ? "" : "GKID: YES ", Named("Username: ", login->username),
      Named("SignInWithApple: ", BeginningOf(login->signInWithAppleId, 4)),
      Named("SignInWithGoogle: ", BeginningOf(login->signInWithGoogleId, 4)), "}");
}

std::string FormatResponse(const BaseResp& response) {
  // An error is reported first, whatever the type, and the body is then ignored.
  if (response.errorCode != 0) return Concat("Error ", response.errorCode, ": ", response.errorMessage);
  if (response.type != ReqRepType::AllInOneLogin) return Concat("{", NameOf(response.type), "}");
  const auto& login = response.respAllInOneLogin;
  if (!login) return "NULL";
  return Concat(
      "{", Named("Vorla: ", BeginningOf(login->vorla, 6)), Named("Clide: ", BeginningOf(login->clide, 6)), "}");
}

}  // namespace

void UserService::SetParent(net::RpcServices* hub) {
  IRpcService::SetParent(hub);
  // Registered before the first Execute, which logs the request even before it is sent.
  hub->Log.RegisterCustomFormatter<BaseReq, &FormatRequest>();
  hub->Log.RegisterCustomFormatter<BaseResp, &FormatResponse>();
}

void UserService::Execute(Ref<AbstractUserServiceCommand> cmd) {
  net::RpcServices& hub = Parent();
  // Set before anything else, because the response and mock handlers reach the hub through
  // Service.
  cmd->Service = this;
  auto request = New<BaseReq>();
  // Incremented first, so the first request has id 1.
  request->id = ++rpcSequenceId;
  request->type = static_cast<ReqRepType>(cmd->RpcTypeCode());
  request->timestamp = clock->Now().UnixMilliseconds();
  request->appVersion = hub.AppVersion;
  // There may be no authentication yet; the request then goes out without a ticket.
  if (const net::Authentication* authentication = hub.Authentication())
    request->authenticationTicket = authentication->Ticket();
  if (serviceAnalytics) request->analyticsContext = serviceAnalytics->ContextTO();
  // Runs before the logging and ToBytes, so that the command's own data is in both.
  cmd->PopulateRequest(*request);
  hub.Log.LogRequest(*cmd, request, request->id);
  // A mocked request is filled and logged like a real one, but is not sent.
  if (hub.IsMocked()) return cmd->AnswerMocked();
  cmd->CallStatus = hub.Send(
      {hub.HeaderHandler().CreateClientServerHeader(ServiceName()), ToBytes(*request)},
      {.OnNetworkResponse = {cmd, &AbstractUserServiceCommand::ReceivedResponse},
       .OnCancelled = {
           cmd.get(), [command = cmd.get()](net::NetworkCallCancelledReason) { command->ReceivedCancelled(); }}});
}

// Takes the Ref by value, so the coroutine holds on to the command until the outcome.
Task<> UserService::ExecuteTask(Ref<AbstractUserServiceCommand> cmd) {
  Execute(cmd);
  co_await cmd->WaitForOutcome();
}

// If the request was sent already, the server may have received it. It is not sent again.
Task<bool> UserService::Ask(Ref<AbstractUserServiceCommand> cmd) {
  const bool isAnswered = co_await Parent().AnsweredInTime(ExecuteCoroutine(cmd));
  // CallStatus is null if nothing was sent, and then there is nothing to cancel.
  if (!isAnswered && cmd->CallStatus) cmd->CallStatus->Cancel();
  co_return cmd->WasSuccess();
}

TaskHandle UserService::ExecuteCoroutine(Ref<AbstractUserServiceCommand> cmd) {
  return Parent().StartCoroutine(ExecuteTask(std::move(cmd)));
}

Task<net::IAuthenticator::RefreshTicketResult> UserService::RefreshTicket() {
  const auto command = New<RefreshTicketCommand>();
  co_await ExecuteTask(command);
  // Covers a failed request as well as an answer without a ticket.
  if (!command->Resp) co_return net::IAuthenticator::RefreshTicketResult();
  co_return net::IAuthenticator::RefreshTicketResult{command->Resp->authenticationTicket, command->Resp->expiryTime};
}

}  // namespace lumaro
