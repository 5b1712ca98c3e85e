#include "game/startup/session/SessionLogin.h"

#include "engine/app/Application.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/frontend/options/account/login/AccountConflictDialog.h"
#include "game/frontend/options/account/login/PlayerLoginUI.h"
#include "game/services/analytics/VantorPaymentAnalytics.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/ReadOnlyProfileGameService.h"
#include "game/services/comms/VexorToRpcExecuter.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/login/LoginDeletionHandler.h"
#include "game/services/login/LoginManager.h"
#include "game/services/login/LoginPicker.h"
#include "game/services/login/LumaroLoginMigrationHandler.h"
#include "game/services/login/UnfinishedSignIn.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/MockThirdPartyLoginProvider.h"
#include "game/services/login/thirdparty/NoxSocialSignInWithGoogle.h"
#include "game/services/login/thirdparty/SignInWithGoogleLoginProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/services/login/userservice/UserService.h"
#include "game/services/payments/service/PaymentService.h"
#include "game/services/remoteconfig/CMSManager.h"
#include "game/services/remoteconfig/CMSService.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

static constexpr float kSilentConnecting = 3;  // seconds

namespace {

// Asks the player which account to keep. This is not a function of SessionLogin, because the login's services keep the
// question: they and SessionLogin would keep each other in memory after the login has ended.
class AccountQuestion final : public Object {
 public:
  // Hides the loading screen, because it would cover the question.
  void Ask(List<LoginConflict> conflicts, Callback<LoginBy> onPicked) {
    const auto goOn = [this, onPicked](LoginBy picked) {
      loadingScreenController->Show(LoadingScreenType::Default);
      onPicked(picked);
    };
    if (AccountConflictDialog::Show(*engineFactory, conflicts, {this, goOn})) loadingScreenController->Hide();
    else onPicked(LoginBy::UNKNOWN);
  }

 private:
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreenController;
};

}  // namespace

net::RpcServices& SessionLogin::Services() const { return commsBootstrap->Services(); }

void SessionLogin::CreateLoginContext() {
  const auto& settings = Config::GameConfig().Config;
  commsBootstrap = CommsBootstrap::Create(settings ? settings->RpcServicesConfig : nullptr, *appContainer);
  Services().ServerTime = &gameClock->ServerClock();
  RegisterServices();
  cmsManager = New<CMSManager>(Services().GetService<CMSService>());
  Logger::LogCh("login", "Creating Comms Authenticator");
  migrationHandler = New<LumaroLoginMigrationHandler>(
      LumaroLoginMigrationHandler::PickLogin(appContainer->Create<AccountQuestion>().get(), &AccountQuestion::Ask));
  loginManager = New<LoginManager>(
      Services().GetService<UserService>(), migrationHandler, loginDeletionHandler.get(),
      Callback<>(migrationHandler.get(), &LumaroLoginMigrationHandler::OnLoginManagerAccountChanged),
      AppConfig::DevEnvironmentsAuthToken());
  providers = {New<VorlaProvider>()};
  thirdPartyLoginRegistrar = New<ThirdPartyLoginRegistrar>();
  TryAddSignInWithGoogle();
  thirdPartyLoginRegistrar->CreateProviders(providers);
  LoginContext& context =
      LoginContext::Create(New<DiInstallerCallback>(Callback<DiEngineContainer&>(this, &SessionLogin::InstallTo)));
  commsBootstrap->Placement()->SetParent(context.Placement());  // destroys it together with the login
}

void SessionLogin::TryAddSignInWithGoogle() {
  if (!featureFlags->SignInWithGoogle()) return Logger::LogCh("Social", "SignInWithGoogle feature flag is disabled.");
  thirdPartyLoginRegistrar->Register(
      ThirdPartyLoginProviderType::SignInWithGoogle, [manager = loginManager]() -> Ref<IThirdPartyLoginProvider> {
        if (Application::IsEditor()) return New<MockThirdPartyLoginProvider>("Google", manager);
        const auto google = New<NoxSocialSignInWithGoogle>(
            manager, AppConfig::GoogleLoginServerId(), NoxSocialSignInWithGoogle::AutoSignInMode::IfSignedInLastTime);
        Logger::LogCh("login", "SignInWithGoogle.AutomaticLoginEnabled:", google->AutomaticLoginEnabled());
        return New<SignInWithGoogleLoginProvider>(google);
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
  container.Bind<LumaroLoginMigrationHandler>().FromInstanceInjected(migrationHandler);
  container.Bind<CMSABTesting>().FromInstance(cmsManager->ABTesting);
  container.Bind<UserService>().FromInstance(hub.GetService<UserService>());
  container.Bind<WriteAccessGameService>().FromInstanceInjected(hub.GetService<WriteAccessGameService>());
  container.Bind<ReadOnlyProfileGameService>().FromInstanceInjected(hub.GetService<ReadOnlyProfileGameService>());
  container.Bind<payments::PaymentService>().FromInstance(hub.GetService<payments::PaymentService>());
  container.Bind<VexorToRpcExecuter>();
}

Task<bool> SessionLogin::Connect() {
  const auto picker = New<LoginPicker>(
      AppConfig::GetEndPoints(), providers, LoginPicker::ShowScreen(),
      LoginPicker::ShowScreen(this, &SessionLogin::ShowPlayerLogin));
  const net::Login login = co_await picker->PickLogin();
  if (UnfinishedSignIn::Undo()) thirdPartyLoginRegistrar->StopAutomaticLogins();
  ShowOnLoadingScreen(LoadingScreenVisibleState::Default);  // an earlier start may have ended while it connected
  const TaskHandle telling = sessionStartupCoroutineRunner->StartCoroutine(TellThatItConnects());
  co_await Services().Connect(login);
  sessionStartupCoroutineRunner->StopCoroutine(telling);
  ShowOnLoadingScreen(LoadingScreenVisibleState::Default);
  if (!Services().IsOnline()) co_return false;
  HandleLoginSucceeded(login);
  co_return true;
}

// A server that answers is not mentioned.
Task<> SessionLogin::TellThatItConnects() {
  co_await Wait(kSilentConnecting);
  ShowOnLoadingScreen(LoadingScreenVisibleState::Connecting);
  while (Services().SilentFor() < net::kPlayersPatience) co_await NextFrame();
  ShowOnLoadingScreen(LoadingScreenVisibleState::Unreachable);
}

void SessionLogin::ShowOnLoadingScreen(LoadingScreenVisibleState state) {
  if (const Ref<LoadingScreen>& screen = loadingScreenController->ActiveLoadingScreen()) screen->SetVisibleState(state);
}

void SessionLogin::HandleLoginSucceeded(const net::Login& login) {
  const auto* config = As<AuthConfig>(login.AuthConfig);
  if (!config) return;
  LumaroLoginMigrationHandler::HandleLoginSucceeded(*config);
  const auto* device = config->GetProvider<VorlaProvider>();
  if (device) loginDeletionHandler->HandleLoginSucceeded(Services().Authentication()->Clide(), *device);
}

// ---- The players' login screen

void SessionLogin::ShowPlayerLogin(LoginPicker* picker) {
  Logger::LogCh("Startup", "Grellwick Show DevLogin");
  sessionStartupCoroutineRunner->StartCoroutine(ShowPlayerLoginUI(picker));
}

Task<> SessionLogin::ShowPlayerLoginUI(Ref<LoginPicker> picker) {
  co_await mainMenuScenePreloader->FinishLoading();
  const Ref<AuthProvider> provider = picker->GetProvider(LoginBy::GKID);
  if (provider) co_await provider->LoadCredentials();
  if (!provider || provider->IsSignedIn()) co_return picker->OnlineOrMock();
  Completion<Ref<PlayerLoginUI>> made;
  engineFactory->InstantiateUIScreen<PlayerLoginUI>(
      Ptr(Config::GameConfig().UIConfig->Screens->PlayerLoginScreen()), engineFactory->GetLayer(ScreenLayer::Top),
      {this, [made](PlayerLoginUI* screen) mutable { made.Set(screen); }});
  const Ref<PlayerLoginUI> screen = co_await made;
  if (!screen) co_return picker->OnlineOrMock();
  screen->Setup(picker);
  screen->Enter({this, [this] { loadingScreenController->Hide(); }});
}

}  // namespace lumaro
