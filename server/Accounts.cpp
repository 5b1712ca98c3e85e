#include "Accounts.h"

#include "Secrets.h"

namespace lumaro::server {

using namespace rpc::userservice;

static const TimeSpan kTimeBeforeDeletion = TimeSpan::FromDays(14), kTimeBetweenMigrations = TimeSpan::FromDays(1);

static std::string KindOf(LoginBy kind) { return net::NameOf(kind) + ":"; }

// If the id alone opens the account, only its fingerprint is stored.
static std::string LoginOf(LoginBy kind, const std::string& id) {
  return KindOf(kind) + (kind == LoginBy::VORLA || kind == LoginBy::GKID ? Fingerprint(id) : id);
}

Ptr<BaseResp> Accounts::Serve(const BaseReq& request, Session* session) {
  auto response = New<BaseResp>();
  response->id = request.id;
  response->type = request.type;
  response->status = Answer(request, session, *response);
  return response;
}

Accounts::Status Accounts::Answer(const BaseReq& request, Session* session, BaseResp& response) {
  if (request.type == ReqRepType::AllInOneLogin) return LogIn(*request.reqAllInOneLogin, response);
  if (!session) return Status::FORBIDDEN;
  switch (request.type) {
    case ReqRepType::RefreshTicket:
      sessions.Extend(*session);
      response.respRefreshTicket = New<RespRefreshTicket>();
      response.respRefreshTicket->authenticationTicket = request.authenticationTicket;
      response.respRefreshTicket->expiryTime = session->expiry.UnixMilliseconds();
      return Status::OK;
    case ReqRepType::GetLoginOrAttach: return Attach(*request.reqGetLoginOrAttach, *session, response);
    case ReqRepType::GetVorlaFromGKIDAuthCode: return Recover(request.reqGetVorlaFromGKIDAuthCode->authCode, response);
    case ReqRepType::RequestAccountDeletion:
      players.Change(session->clide, [&](Player& player) {
        player.deletionDueMs = (clock->Now() + kTimeBeforeDeletion).UnixMilliseconds();
      });
      return Status::OK;
    case ReqRepType::GetLoginsByClides:
    case ReqRepType::GetLoginsByLookups:
      // Empty, because players must not see each other's sign-ins.
      response.respGetLoginsByClides = New<RespGetLoginsByClides>();
      return Status::OK;
    default: return Status::NOT_FOUND;
  }
}

void Accounts::DeleteDueAccounts() {
  std::vector<std::string> due;
  for (const auto& [clide, player] : players.All())
    if (player.deletionDueMs != 0 && player.deletionDueMs <= clock->Now().UnixMilliseconds()) due.push_back(clide);
  for (const std::string& clide : due) {
    sessions.EndAllOf(clide);
    players.Remove(clide);
  }
}

// ---- Logging in

// Returns nullopt if a sign-in has no verification.
std::optional<Accounts::Credentials> Accounts::CredentialsOf(const ReqAllInOneLogin& request) const {
  const struct {
    LoginBy kind;
    const std::string &id, &verification;
  } offered[] = {
      {LoginBy::VORLA, request.vorla, request.vorla},
      {LoginBy::USERNAME, request.username, request.username},
      {LoginBy::GKID, request.gkidVerification, request.gkidVerification},
      {LoginBy::FACEBOOK, request.facebookId, request.fbVerification},
      {LoginBy::SIGN_IN_WITH_APPLE, request.signInWithAppleId, request.signInWithAppleVerification},
      {LoginBy::SIGN_IN_WITH_GOOGLE, request.signInWithGoogleId, request.signInWithGoogleToken},
      {LoginBy::NETFLIX_GAMES, request.signInWithNetflixPlayerId, request.signInWithNetflixPlayerAuthCode}};
  Credentials credentials;
  for (const auto& [kind, id, verification] : offered) {
    if (id.empty()) continue;
    if (verification.empty()) return {};
    const Player* owner = players.FindByLogin(LoginOf(kind, id));
    // Unknown tokens are ignored, because only the server creates tokens.
    if (owner || kind != LoginBy::VORLA) credentials.push_back({kind, LoginOf(kind, id), owner});
  }
  return credentials;
}

static bool HasOtherOfKind(const Player& player, LoginBy kind, const std::string& login) {
  return kind != LoginBy::VORLA && std::ranges::any_of(player.logins, [&](const std::string& other) {
           return other != login && other.starts_with(KindOf(kind));
         });
}

// Returns the account of the first credential that has one. A player who moves all sign-ins to one account has chosen
// it by the kind of its sign-in.
const Player& Accounts::ChooseAccount(const ReqAllInOneLogin& request, const Credentials& credentials) {
  const bool migrates = request.migrateLogins == MigrationType::Permanent;
  const Player* chosen = nullptr;
  for (const Credential& each : credentials)
    if (each.owner && (!chosen || (migrates && each.kind == request.loginBy))) chosen = each.owner;
  return chosen ? *chosen : players.Create();
}

bool Accounts::IsInConflict(const Credential& credential, const Player& player) {
  if (credential.owner) return credential.owner != &player;
  return HasOtherOfKind(player, credential.kind, credential.login);  // an account has at most one sign-in of each kind
}

Accounts::Status Accounts::LogIn(const ReqAllInOneLogin& request, BaseResp& response) {
  DeleteDueAccounts();
  const std::optional<Credentials> credentials = CredentialsOf(request);
  if (!credentials) return Status::INVALID_TOKEN;
  const bool hasToken = !credentials->empty() && credentials->front().kind == LoginBy::VORLA;
  if (!refusals.empty()) {
    const Status refusal = refusals.front();
    refusals.erase(refusals.begin());
    if (hasToken) response.clide = credentials->front().owner->clide;
    return refusal;
  }

  const Player& player = ChooseAccount(request, *credentials);
  response.clide = player.clide;
  const auto detached = hasToken ? player.detached.find(credentials->front().login) : player.detached.end();
  const auto hasMovedAway = [&](const Credential& each) {
    return each.owner != &player && detached != player.detached.end() && detached->second.contains(each.login);
  };
  if (std::ranges::any_of(*credentials, hasMovedAway)) return Status::LOOKUP_DETACHED;

  auto& answer = *(response.respAllInOneLogin = New<RespAllInOneLogin>());
  const bool hasConflict =
      std::ranges::any_of(*credentials, [&](const Credential& each) { return IsInConflict(each, player); });
  if (hasConflict && request.migrateLogins != MigrationType::Permanent) {
    for (const Credential& each : *credentials) {
      if (!each.owner && !IsInConflict(each, player)) continue;
      auto conflict = New<LoginConflict>();
      conflict->type = each.kind;
      conflict->clide = each.owner ? each.owner->clide : "";
      answer.conflicts.Add(conflict);
    }
  } else if (const Status given = GiveAll(*credentials, player, hasConflict, request.revokePendingDeletions);
             given != Status::OK) {
    return given;
  }
  answer.vorla = hasToken ? request.vorla : NewVorla(player.clide);
  answer.clide = player.clide;
  answer.authenticationTicket = sessions.Open(player.clide, LoginOf(LoginBy::VORLA, answer.vorla));
  answer.expiryTime = sessions.Find(answer.authenticationTicket)->expiry.UnixMilliseconds();
  return Status::OK;
}

Accounts::Status Accounts::GiveAll(const Credentials& credentials, const Player& player, bool hasConflict,
                                   bool revokesDeletion) {
  if (player.deletionDueMs != 0 && !revokesDeletion) return Status::PENDING_ACCOUNT_DELETION;
  const std::int64_t now = clock->Now().UnixMilliseconds();
  if (hasConflict && now - player.lastMigrationMs < kTimeBetweenMigrations.WholeMilliseconds())
    return Status::ACCOUNT_MIGRATION_COOLDOWN;
  players.Change(player.clide, [&](Player& kept) {
    kept.deletionDueMs = 0;
    if (hasConflict) kept.lastMigrationMs = now;
  });
  for (const Credential& each : credentials) Give(each.login, player.clide);
  return Status::OK;
}

Accounts::Status Accounts::Attach(const ReqGetLoginOrAttach& request, const Session& session, BaseResp& response) {
  if (request.id.empty() || request.verification.empty() || request.loginBy == LoginBy::VORLA)
    return Status::INVALID_TOKEN;
  const std::string login = LoginOf(request.loginBy, request.id);
  const Player* owner = players.FindByLogin(login);
  // The player uses this sign-in on this device again, even if it had moved to another account.
  players.Change(session.clide, [&](Player& player) { player.detached[session.device].erase(login); });
  if (!owner && HasOtherOfKind(*players.Find(session.clide), request.loginBy, login))
    return Status::LOOKUP_ALREADY_ATTACHED;

  auto& answer = *(response.respGetLoginOrAttach = New<RespGetLoginOrAttach>());
  answer.newClide = owner ? owner->clide : session.clide;
  if (answer.newClide != session.clide) answer.newVorla = NewVorla(answer.newClide);
  Give(login, answer.newClide);
  return Status::OK;
}

// Moves a login to an account. A sign-in replaces the account's other one of the same kind. Devices that lose a sign-in
// are told at their next login.
void Accounts::Give(const std::string& login, const std::string& clide) {
  const std::string kind = login.substr(0, login.find(':') + 1);
  const bool isToken = kind == KindOf(LoginBy::VORLA);
  const auto take = [&](Player& from, const std::string& taken) {
    from.logins.erase(taken);
    if (isToken) return;
    for (const std::string& device : from.logins)
      if (device.starts_with(KindOf(LoginBy::VORLA))) from.detached[device].insert(taken);
  };
  const Player* owner = players.FindByLogin(login);
  if (owner && owner->clide != clide) players.Change(owner->clide, [&](Player& player) { take(player, login); });
  players.Change(clide, [&](Player& player) {
    std::vector<std::string> replaced;
    for (const std::string& other : player.logins)
      if (!isToken && other != login && other.starts_with(kind)) replaced.push_back(other);
    for (const std::string& other : replaced) take(player, other);
    player.logins.insert(login);
  });
}

std::string Accounts::NewVorla(const std::string& clide) {
  const std::string vorla = RandomText(16);
  Give(LoginOf(LoginBy::VORLA, vorla), clide);
  return vorla;
}

// ---- Accounts of the game's company

void Accounts::LinkCompanyAccount(const std::string& clide, const std::string& name) {
  Give(LoginOf(LoginBy::GKID, name), clide);
}

std::string Accounts::IssueCode(const std::string& name) {
  std::erase_if(codes, [&](const auto& entry) { return entry.second.expiry <= clock->Now(); });
  const std::string code = RandomText(16);
  codes[code] = {LoginOf(LoginBy::GKID, name), clock->Now() + TimeSpan::FromMinutes(1)};
  return code;
}

Accounts::Status Accounts::Recover(const std::string& code, BaseResp& response) {
  const auto issued = codes.extract(code);
  if (!issued || issued.mapped().expiry <= clock->Now()) return Status::NOT_FOUND;
  const Player* owner = players.FindByLogin(issued.mapped().login);
  if (!owner) return Status::NOT_FOUND;
  response.clide = owner->clide;
  response.respGetVorlaFromGKIDAuthCode = New<RespGetVorlaFromGKIDAuthCode>();
  response.respGetVorlaFromGKIDAuthCode->vorla = NewVorla(owner->clide);
  return Status::OK;
}

}  // namespace lumaro::server
