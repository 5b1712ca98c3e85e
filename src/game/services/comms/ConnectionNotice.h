#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

namespace logic {
class VexorLegacyClient;
}
namespace net {
class RpcServices;
}

class AppStateMonitor;
class QuitQuestion;
class ReadOnlyProfileGameService;
class ToasterManager;
class WriteAccessGameService;

// Tells the player that the server does not answer, and later that everything is saved. The game goes on meanwhile.
// There is no message during a song, or while the player waits for an answer. If the player quits meanwhile, the
// question says what would be lost.
class ConnectionNotice final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override;
  bool ServerAnswers() const;
  // Call this before a request that makes the player wait for the server. If the server is silent, this tells the
  // player and returns false.
  bool CanAskServer();

 private:
  void TellOfSilence();
  bool IsSending() const;               // something that the player would miss
  std::string WhatWouldBeLost() const;  // empty if nothing

  Inject<IDiUpdater> updater;
  Inject<net::RpcServices> server;
  Inject<ReadOnlyProfileGameService> readOnlyService;
  Inject<WriteAccessGameService> gameService;
  Inject<AppStateMonitor> appState;
  Inject<QuitQuestion> quitQuestion;
  Inject<ToasterManager> toaster;
  Inject<logic::VexorLegacyClient> client;
  int timesTold = 0;  // that the server is silent
  // The server is silent, or it has not yet received everything from the time when it was.
  bool isCatchingUp = false;
};

}  // namespace lumaro
