#pragma once
#include "core/time/Clock.h"
#include "game/app/lifecycle/RestartEvent.h"

namespace lumaro {

class AppContextFeatureFlags;
class AuthProvider;
class CMSManager;
class CommsBootstrap;
class DiEngineContainer;
class LoginManager;
class ThirdPartyLoginRegistrar;
class VantorPaymentAnalytics;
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
  const Ref<ThirdPartyLoginRegistrar>& ThirdPartyLogins() const { return thirdPartyLoginRegistrar; }

 private:
  void RegisterServices();
  void TryAddSignInWithGoogle();
  void InstallTo(DiEngineContainer& container);

  Inject<DiContainer> appContainer;
  Inject<AppContextFeatureFlags> featureFlags;
  Inject<IGameClock> gameClock;
  Inject<Signal<RestartEvent>> restartEvent;
  Inject<VantorPaymentAnalytics> paymentAnalytics;
  Ref<CommsBootstrap> commsBootstrap;
  Ref<CMSManager> cmsManager;
  Ref<LoginManager> loginManager;
  Ref<ThirdPartyLoginRegistrar> thirdPartyLoginRegistrar;
  std::vector<Ref<AuthProvider>> providers;
};

}  // namespace lumaro
