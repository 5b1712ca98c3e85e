#include "game/startup/session/SessionLogin.h"

#include "engine/app/Application.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/services/analytics/VantorPaymentAnalytics.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/ReadOnlyProfileGameService.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/login/LoginHandlers.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/LoginPicker.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/MockThirdPartyLoginProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/services/login/userservice/UserService.h"
#include "game/services/payments/service/PaymentService.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/services/remoteconfig/CMSService.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

net::RpcServices& SessionLogin::Services() const { return commsBootstrap->Services(); }

void SessionLogin::CreateLoginContext() {
  const auto& settings = Config::GameConfig().Config;
  commsBootstrap = CommsBootstrap::Create(settings ? settings->RpcServicesConfig : nullptr, *appContainer);
  RegisterServices();
  cmsManager = New<CMSManager>(Services().GetService<CMSService>());
  const Callback<> restart(restartEvent.get(), [signal = restartEvent.get()] { signal->Dispatch({}); });
  Logger::LogCh("login", "Creating Comms Authenticator");
  loginManager = New<LoginManager>(
      Services().GetService<UserService>(), New<SimpleLoginMigrationHandler>(), nullptr, restart,
      AppConfig::Setting("DevEnvironmentsAuthToken"));
  providers = {New<VorlaProvider>()};
  thirdPartyLoginRegistrar = New<ThirdPartyLoginRegistrar>();
  TryAddSignInWithGoogle();
  thirdPartyLoginRegistrar->CreateProviders(providers);
  LoginContext& context =
      LoginContext::Create(New<DiInstallerCallback>(Callback<DiEngineContainer&>(this, &SessionLogin::InstallTo)));
  commsBootstrap->Placement()->SetParent(context.Placement());  // they end together
}

// No device has a provider of its own yet.
void SessionLogin::TryAddSignInWithGoogle() {
  if (!featureFlags->SignInWithGoogle()) return Logger::LogCh("Social", "SignInWithGoogle feature flag is disabled.");
  if (!Application::IsEditor()) return;
  thirdPartyLoginRegistrar->Register(ThirdPartyLoginProviderType::SignInWithGoogle, [manager = loginManager] {
    return New<MockThirdPartyLoginProvider>("Google", manager);
  });
}

void SessionLogin::RegisterServices() {
  ISynchronizedClock* serverClock = &gameClock->ServerClock();
  commsBootstrap->RegisterService(New<UserService>(gameClock.get()));
  commsBootstrap->RegisterService(New<CMSService>(serverClock));
  commsBootstrap->RegisterService(New<WriteAccessGameService>(serverClock));
  commsBootstrap->RegisterService(New<ReadOnlyProfileGameService>(serverClock));
  commsBootstrap->RegisterService(New<payments::PaymentService>(serverClock, paymentAnalytics.get()));
}

void SessionLogin::InstallTo(DiEngineContainer& container) {
  net::RpcServices& hub = Services();
  container.Bind<CommsBootstrap>().FromInstance(commsBootstrap);
  container.Bind<net::RpcServices>().FromInstance(&hub).And<IOnlineStatus>();
  container.Bind<ILoginManager>().FromInstance(loginManager);
  container.Bind<CMSABTesting>().FromInstance(cmsManager->ABTesting);
  container.Bind<UserService>().FromInstance(hub.GetService<UserService>());
  container.Bind<WriteAccessGameService>().FromInstanceInjected(hub.GetService<WriteAccessGameService>());
  container.Bind<ReadOnlyProfileGameService>().FromInstanceInjected(hub.GetService<ReadOnlyProfileGameService>());
  container.Bind<payments::PaymentService>().FromInstance(hub.GetService<payments::PaymentService>());
}

Task<bool> SessionLogin::Connect() {
  const net::Login login = co_await New<LoginPicker>(AppConfig::GetEndPoints(), providers)->PickLogin();
  co_await Services().Connect(login);
  co_return Services().IsOnline();
}

}  // namespace lumaro
