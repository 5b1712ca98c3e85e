#include "Accounts.h"

#include "Secrets.h"

namespace lumaro::server {

using namespace rpc::userservice;

static std::string KindOf(LoginBy kind) { return net::NameOf(kind) + ":"; }

// Where the id is itself the proof, it is not kept.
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
      Sessions::Extend(*session);
      response.respRefreshTicket = New<RespRefreshTicket>();
      response.respRefreshTicket->authenticationTicket = request.authenticationTicket;
      response.respRefreshTicket->expiryTime = session->expiry.UnixMilliseconds();
      return Status::OK;
    case ReqRepType::GetLoginOrAttach: return Attach(*request.reqGetLoginOrAttach, *session, response);
    case ReqRepType::RequestAccountDeletion:
      players.Change(session->clide, [](Player& player) { player.pendingDeletion = true; });
      return Status::OK;
    case ReqRepType::GetLoginsByClides:
    case ReqRepType::GetLoginsByLookups:
      response.respGetLoginsByClides = New<RespGetLoginsByClides>();  // nobody's sign-ins are told to others
      return Status::OK;
    default: return Status::NOT_FOUND;
  }
}

// ---- Logging in

// None when a sign-in comes without its verification.
std::optional<std::vector<Accounts::Credential>> Accounts::CredentialsOf(const ReqAllInOneLogin& request) const {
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
  std::vector<Credential> credentials;
  for (const auto& [kind, id, verification] : offered) {
    if (id.empty()) continue;
    if (verification.empty()) return {};
    const Player* owner = players.FindByLogin(LoginOf(kind, id));
    // tokens are ours to make
    if (owner || kind != LoginBy::VORLA) credentials.push_back({kind, LoginOf(kind, id), owner});
  }
  return credentials;
}

Accounts::Status Accounts::LogIn(const ReqAllInOneLogin& request, BaseResp& response) {
  if (!Refusals.empty()) {
    const Status refusal = Refusals.front();
    Refusals.erase(Refusals.begin());
    return refusal;
  }
  const auto credentials = CredentialsOf(request);
  if (!credentials) return Status::INVALID_TOKEN;

  const bool migrates = request.migrateLogins == MigrationType::Permanent;
  const Player* player = nullptr;
  for (const Credential& each : *credentials)
    if (each.owner && (!player || (migrates && each.kind == request.loginBy))) player = each.owner;
  if (!player) player = &players.Create();
  response.clide = player->clide;
  auto& answer = *(response.respAllInOneLogin = New<RespAllInOneLogin>());

  if (!migrates &&
      std::ranges::any_of(*credentials, [&](const Credential& each) { return each.owner && each.owner != player; })) {
    for (const Credential& each : *credentials) {
      if (!each.owner) continue;
      auto conflict = New<LoginConflict>();
      conflict->type = each.kind;
      conflict->clide = each.owner->clide;
      answer.conflicts.Add(conflict);
    }
  } else {
    if (player->pendingDeletion && !request.revokePendingDeletions) return Status::PENDING_ACCOUNT_DELETION;
    players.Change(player->clide, [](Player& kept) { kept.pendingDeletion = false; });
    for (const Credential& each : *credentials) Give(each.login, player->clide);
  }
  const bool hasToken = !credentials->empty() && credentials->front().kind == LoginBy::VORLA;
  answer.vorla = hasToken ? request.vorla : NewVorla(player->clide);
  answer.clide = player->clide;
  answer.authenticationTicket = sessions.Open(player->clide);
  answer.expiryTime = sessions.Find(answer.authenticationTicket)->expiry.UnixMilliseconds();
  return Status::OK;
}

Accounts::Status Accounts::Attach(const ReqGetLoginOrAttach& request, const Session& session, BaseResp& response) {
  if (request.id.empty() || request.verification.empty() || request.loginBy == LoginBy::VORLA)
    return Status::INVALID_TOKEN;
  const std::string login = LoginOf(request.loginBy, request.id);
  const Player* owner = players.FindByLogin(login);
  const auto isOfThatKind = [&](const std::string& other) { return other.starts_with(KindOf(request.loginBy)); };
  if (!owner && std::ranges::any_of(players.Find(session.clide)->logins, isOfThatKind))
    return Status::LOOKUP_ALREADY_ATTACHED;

  auto& answer = *(response.respGetLoginOrAttach = New<RespGetLoginOrAttach>());
  answer.newClide = owner ? owner->clide : session.clide;
  if (answer.newClide != session.clide) answer.newVorla = NewVorla(answer.newClide);
  Give(login, answer.newClide);
  return Status::OK;
}

void Accounts::Give(const std::string& login, const std::string& clide) {
  const Player* owner = players.FindByLogin(login);
  if (owner && owner->clide != clide) players.Change(owner->clide, [&](Player& player) { player.logins.erase(login); });
  players.Change(clide, [&](Player& player) { player.logins.insert(login); });
}

std::string Accounts::NewVorla(const std::string& clide) {
  const std::string vorla = RandomText(16);
  Give(LoginOf(LoginBy::VORLA, vorla), clide);
  return vorla;
}

}  // namespace lumaro::server
