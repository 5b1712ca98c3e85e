/*
 * Sends the credentials gathered for a login, and sorts the answer into an auth result, a status
 * and a list of conflicts. Several refusals pass IsStatusOk, so that HandleResponse can record
 * them for the authenticator. A ticket leads to Authorise, which makes the result Ok. HandleMocked
 * builds its own answer and ends in Authorise too.
 */
#include "game/services/login/userservice/AllInOneLoginCommand.h"

#include "data/DrovikGuid.h"
#include "game/config/EnvironmentPrefs.h"

namespace lumaro {

using rpc::userservice::RespAllInOneLogin;

namespace {

// The id of the device's player is stored, even without a server.
std::string MockClide() {
  constexpr const char* MOCK_CLIDE_KEY = "MOCK_CLIDE";
  EnvironmentPrefsStorage& prefs = EnvironmentPrefs::Storage();
  std::string clide = prefs.GetString(MOCK_CLIDE_KEY, "");
  if (!clide.empty()) return clide;
  const auto id = DrovikGuid::NewGuid().ToHexStringBytesWithHypens();
  clide = "mock-clide-" + std::string(id.begin(), id.end());
  prefs.SetString(MOCK_CLIDE_KEY, clide);
  // Saved at once, so that the next start finds the same player instead of making a new one.
  prefs.Save();
  return clide;
}

// Shows four characters of the id, and of the verification only whether there is one. The id
// "123456" with a token gives "1234...+VERIF", and two empty values give an empty text.
std::string SignIn(const std::string& id, const std::string& verification) {
  return BeginningOf(id, 4) + (verification.empty() ? "" : "+VERIF");
}

// Describes statuses that require an action of the game. Returns null for errors.
const char* MeaningOf(ReqRepStatus status) {
  // OK has no entry and also gives null; the base class then accepts it.
  switch (status) {
    case ReqRepStatus::LOOKUP_DETACHED: return ": notifying lookup detached";
    case ReqRepStatus::ACCOUNT_MIGRATION_COOLDOWN: return ": notifying account migration on cooldown";
    case ReqRepStatus::INVALID_TOKEN: return ": invalid token used during login";
    case ReqRepStatus::PENDING_ACCOUNT_DELETION: return ": account pending deletion";
    default: return nullptr;
  }
}

std::string WriteResponseLog(const RespAllInOneLogin* resp) {
  if (!resp) return " NO RESPONSE!";
  // Not "…Ticket=", because the log would hide the following text as a secret.
  return Concat(" gotAuthTicket: ", resp->authenticationTicket.empty() ? "No" : "Yes",
                resp->conflicts.empty() ? "" : Concat(" conflicts=", resp->conflicts.size()),
                resp->clide.empty() ? " NO CLIDE" : " clide=" + BeginningOf(resp->clide, 6));
}

}  // namespace

void AllInOneLoginCommand::PopulateRequest(BaseReq& baseRequest) {
  // The credentials must be complete by now, because UserService logs and serialises the request
  // right after this method.
  baseRequest.reqAllInOneLogin = Credentials;
  const auto& with = *Credentials;
  Logger::InfoCh(
      kLoginChannel,
      Concat("Login with Vorla: ", BeginningOf(with.vorla, 6), " username=", with.username,
             " facebook=", SignIn(with.facebookId, with.fbVerification), with.fbLimitedLoginToken ? "+LIMITED" : "",
             " gkid=", SignIn("", with.gkidVerification),
             " appleid=", SignIn(with.signInWithAppleId, with.signInWithAppleVerification),
             " google=", SignIn(with.signInWithGoogleId, with.signInWithGoogleToken),
             " netflix=", SignIn(with.signInWithNetflixPlayerId, with.signInWithNetflixPlayerAuthCode),
             " revokePendingDeletions=", with.revokePendingDeletions));
}

bool AllInOneLoginCommand::IsStatusOk(const BaseResp& response) {
  const std::string status = net::NameOf(response.status);
  // Returning true here makes HandleResponse run, which stores the status that the authenticator
  // needs.
  if (const char* meaning = MeaningOf(response.status)) {
    Logger::InfoCh(kLoginChannel, "UserService got response headerStatus=", status, meaning);
    return true;
  }
  // This one status is refused with a warning. Other statuses without a meaning go to the base
  // class, which accepts OK and logs an error for the rest.
  if (response.status != ReqRepStatus::ACCOUNT_SINGLE_RESTRICTED)
    return AbstractUserServiceCommand::IsStatusOk(response);
  Logger::WarnCh(kLoginChannel, "Unsupported response. UserService got response headerStatus=", status,
                 ": notifying auto-migration prevented");
  return false;
}

void AllInOneLoginCommand::HandleResponse(const BaseResp& response) {
  // Status and Clide are taken before the body is checked, so they are set even if there is none.
  Status = response.status;
  Clide = response.clide;
  const RespAllInOneLogin* body = response.respAllInOneLogin.get();
  Logger::InfoCh(
      kLoginChannel, Concat("AllInOneLoginCommand.HandleResponse ", net::NameOf(Status), WriteResponseLog(body)));
  // Failed is the starting point for a valid answer, and just a ticket changes it to Ok.
  // INVALID_TOKEN without a ticket therefore ends as Failed, with the reason in Status.
  Result = {net::AuthResult::Code::Failed};
  if (!body) return;
  if (!body->authenticationTicket.empty()) Authorise(*body);
  // Conflicts are kept with or without a ticket.
  ResponseConflicts = body->conflicts;
}

void AllInOneLoginCommand::HandleMocked() {
  auto body = New<RespAllInOneLogin>();
  body->vorla = Credentials->vorla;
  // One stored id serves as both player and ticket, so neither is empty.
  body->clide = body->authenticationTicket = MockClide();
  body->expiryTime = net::AuthTicket::kNever;
  Authorise(*body);
}

void AllInOneLoginCommand::Authorise(const RespAllInOneLogin& resp) {
  auto ticket = New<net::AuthTicket>();
  ticket->Ticket = resp.authenticationTicket;
  ticket->Clide = resp.clide;
  ticket->Vorla = resp.vorla;
  ticket->ExpiryTime = resp.expiryTime;
  Result = {net::AuthResult::Code::Ok, ticket};
}

}  // namespace lumaro
