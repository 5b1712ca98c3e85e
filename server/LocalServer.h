#pragma once
#include "Accounts.h"
#include "Content.h"
#include "Game.h"
#include "MusicCatalogue.h"
#include "Payments.h"
#include "ServedFiles.h"
#include "ServerClock.h"
#include "Social.h"
#include "net/gateway/ScriptedGateway.h"

namespace lumaro::server {

struct ServerOptions {
  std::string dataFolder, contentFolder;
  net::GatewayOptions gateway{};
  bool followsClients = false;  // its clock moves on with theirs, for a robot that plays faster than time
};

// All services behind one gateway. It checks who calls, and sees to it that a call which comes again is not done again.
// Each call is one line in the log.
class LocalServer {
 public:
  explicit LocalServer(const ServerOptions& serverOptions);
  net::NetworkResponse Serve(const net::NetworkRequest& call, int connection);
  BatchService* FindService(const std::string& name);

  const ServerOptions options;
  const Ref<ServerClock> clock;
  Players players;
  Sessions sessions;
  Accounts accounts{players, sessions, clock};
  Content content;
  ServedFiles files{content.ServedFolder()};
  Topics topics;
  Game game{players, topics, clock};
  MusicCatalogue music{clock};
  Social social{players, topics, music};
  Payments payments;
  net::ScriptedGateway gateway;

 private:
  net::NetworkResponse Route(const net::NetworkRequest& call, int connection, std::string& story);
  Bytes ServeAccounts(const net::NetworkRequest& call, Session* session, std::string& story);
  Bytes ServeBatch(BatchService& service, const net::NetworkRequest& call, Session& session, std::string& story);
  Bytes KeepAnalytics(const net::NetworkRequest& call) const;
};

}  // namespace lumaro::server
