#pragma once
#include "core/time/Clock.h"
#include "game/startup/RestartEvent.h"

namespace lumaro {

class AuthProvider;
class CMSManager;
class CommsBootstrap;
class DiEngineContainer;
class LoginManager;
namespace net {
class RpcServices;
}

// The first step of a session: sets up the services of the server and the login context that has them, and logs in.
class SessionLogin final : public Object {
 public:
  void CreateLoginContext();
  Task<bool> Connect();  // false: the failure has already ended the session
  net::RpcServices& Services() const;
  const Ref<CMSManager>& Content() const { return cmsManager; }

 private:
  void RegisterServices();
  void InstallTo(DiEngineContainer& container);

  Inject<DiContainer> appContainer;
  Inject<IGameClock> gameClock;
  Inject<Signal<RestartEvent>> restartEvent;
  Ref<CommsBootstrap> commsBootstrap;
  Ref<CMSManager> cmsManager;
  Ref<LoginManager> loginManager;
  std::vector<Ref<AuthProvider>> providers;
};

}  // namespace lumaro
