#include "LocalServer.h"

#include <fstream>

#include "core/logging/Secrets.h"
#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"
#include "model/analyticsproxy.commands.v2.h"
#include "model/analyticsproxy.commands.v3.h"

namespace lumaro::server {

using net::GatewayStatus;
using net::ScriptedGateway;

static constexpr const char* kAccounts = "userservice";
static constexpr const char* kAnalytics = "analyticsproxyservicev2";
static constexpr const char* kNotifications = "notificationservice";

static constexpr std::chrono::seconds kUntilOtherServerEnds(2);

static const ServerOptions& WithDataFolder(const ServerOptions& options) {
  CreateDataFolder(options.dataFolder);
  return options;
}

LocalServer::LocalServer(const ServerOptions& serverOptions)
    : options(WithDataFolder(serverOptions)),
      lock(options.dataFolder, /*onSecondStart=*/nullptr, kUntilOtherServerEnds),
      clock(New<ServerClock>(options.dataFolder)),
      players(options.dataFolder),
      // The game refreshes its ticket, but not while its machine sleeps. The time of an automatic player can run much
      // faster, so its tickets must not expire after a few minutes.
      sessions(TimeSpan::FromDays(options.followsClients ? 3650 : 30), options.dataFolder),
      contents(options.contentFolder, options.dataFolder, sessions),
      topics(sessions, clock,
             [this](int connection, Bytes payload) { gateway.Push(connection, kNotifications, std::move(payload)); }),
      gateway([this](const net::NetworkRequest& call, int connection) { return Serve(call, connection); },
              options.gateway) {
  sessions.OnReplaced = [this](int connection) {
    gateway.Push(connection, "gateway", {}, GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND);
  };
  // With --date, each start of the server begins at noon.
  for (const auto& [clide, player] : players.All())
    if (const auto session = player.Profile()->vexorData) clock->MoveOnTo(session->lastSavedTime());
}

BatchService* LocalServer::FindService(const std::string& name) {
  const std::pair<const char*, BatchService*> services[] = {
      {"cmsservice", &newestContent},
      {"gameservice", &game},
      {"readonlygameservice", &social},
      {"paymentservice", &payments},
      {kNotifications, &topics}};
  for (const auto& [known, service] : services)
    if (name == known) return service;
  return nullptr;
}

net::NetworkResponse LocalServer::Serve(const net::NetworkRequest& call, int connection) {
  std::string story = call.header->service;
  net::NetworkResponse answer = ScriptedGateway::Answer({}, GatewayStatus::GW_SERVICE_FAILED);
  try {
    answer = Route(call, connection, story);
  } catch (const std::exception& error) {
    story += Concat(" ", error.what());
  }
  if (answer.header->status != GatewayStatus::GW_OK) story += " " + net::NameOf(answer.header->status);
  Logger::LogCh("server", call.header->clide, story);
  return answer;
}

net::NetworkResponse LocalServer::Route(const net::NetworkRequest& call, int connection, std::string& story) {
  const net::ClientServerMessageHeader& header = *call.header;
  Session* session = sessions.Find(header.authentication);
  if (header.service == kAccounts)
    return ScriptedGateway::Answer(ServeAccounts(call, session && !session->replaced ? session : nullptr, story));
  if (!session || session->clide != header.clide) return ScriptedGateway::Answer({}, GatewayStatus::GW_ACCESS_DENIED);
  if (session->replaced) return ScriptedGateway::Answer({}, GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND);
  BatchService* service = FindService(header.service);
  if (!service && header.service != kAnalytics) throw Error("is no service");

  sessions.Use(*session, connection);
  std::deque<Session::Answered>& answers = session->answersByService[header.service];
  const auto before = std::ranges::find(answers, header.tokenid, &Session::Answered::tokenId);
  if (!header.tokenid.empty() && before != answers.end()) {
    story += " answered as before";
    return ScriptedGateway::Answer(before->payload);
  }
  answers.push_front({header.tokenid, service ? ServeBatch(*service, call, *session, story) : KeepAnalytics(call)});
  if (answers.size() > Session::kMostAnswers) answers.pop_back();
  return ScriptedGateway::Answer(answers.front().payload);
}

Bytes LocalServer::ServeAccounts(const net::NetworkRequest& call, Session* session, std::string& story) {
  const auto request = FromBytes<Accounts::BaseReq>(call.payload);
  const auto response = accounts.Serve(*request, session);
  story += Concat(" ", net::NameOf(request->type), " ", net::NameOf(response->status), " ", response->clide);
  return ToBytes(*response);
}

Bytes LocalServer::ServeBatch(BatchService& service, const net::NetworkRequest& call, Session& session,
                              std::string& story) {
  const auto batch = FromBytes<net::BatchRequest>(call.payload);
  if (options.followsClients) clock->MoveOnTo(DateTime::FromUnixMilliseconds(batch->timestamp));
  // The game asks for new content only at its start.
  if (&service == &newestContent || session.contentName.empty()) sessions.SetContent(session, contents.NewestName());
  return contents.During(session.contentName, [&] {
    const auto answer = service.Serve(*batch, session, players, story);
    answer->serverTime = clock->Now().UnixMilliseconds();
    return ToBytes(*answer);
  });
}

// Writes one line for each request.
Bytes LocalServer::KeepAnalytics(const net::NetworkRequest& call) const {
  namespace proxy = analyticsproxy::commands;
  const auto request = FromBytes<rpc::BaseRequest>(call.payload);
  std::string line = DrovikJson::Serialize(*request);
  HideSecrets(line);
  if (!(std::ofstream(options.dataFolder + "/analytics.jsonl", std::ios::app) << line << std::endl))
    throw Error("cannot write its file");
  return As<proxy::v3::SendAnalyticEventReq>(request)
             ? ToBytes(*New<proxy::v3::SendAnalyticEventResp>())
             : ToBytes(*New<proxy::v2::SendAnalyticEventResp>());
}

}  // namespace lumaro::server
