#pragma once
#include "Accounts.h"
#include "Game.h"
#include "MusicCatalogue.h"
#include "Payments.h"
#include "ServedFiles.h"
#include "ServerClock.h"
#include "SessionContents.h"
#include "Social.h"
#include "core/storage/DataFolderLock.h"
#include "net/gateway/ScriptedGateway.h"

namespace lumaro::server {

struct ServerOptions {
  std::string dataFolder, contentFolder;
  net::GatewayOptions gateway{.mostConnections = 256};
  // The server's clock follows the games' clocks, for automatic players whose time runs faster.
  bool followsClients = false;
};

// Contains all services behind one gateway. It checks the player's ticket. A call that is sent a second time gets the
// first answer, without running again. The log has one line for each call.
class LocalServer {
 public:
  explicit LocalServer(const ServerOptions& serverOptions);
  net::NetworkResponse Serve(const net::NetworkRequest& call, int connection);
  BatchService* FindService(const std::string& name);

  const ServerOptions options;
  const DataFolderLock lock;
  const Ref<ServerClock> clock;
  Players players;
  Sessions sessions;
  Accounts accounts{players, sessions, clock};
  SessionContents contents;
  Content& newestContent = contents.Newest();
  ServedFiles files{options.contentFolder + "/../served"};
  Topics topics;
  Game game{contents, players, topics, clock};
  MusicCatalogue music{clock};
  Social social{players, topics, music};
  Payments payments{players};
  net::ScriptedGateway gateway;

 private:
  net::NetworkResponse Route(const net::NetworkRequest& call, int connection, std::string& story);
  Bytes ServeAccounts(const net::NetworkRequest& call, Session* session, std::string& story);
  Bytes ServeBatch(BatchService& service, const net::NetworkRequest& call, Session& session, std::string& story);
  Bytes KeepAnalytics(const net::NetworkRequest& call) const;
};

}  // namespace lumaro::server
