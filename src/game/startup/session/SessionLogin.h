#pragma once
#include "game/services/login/userservice/LoginRecords.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class AppContextFeatureFlags;
class AuthProvider;
class CMSManager;
class CommsBootstrap;
class DiEngineContainer;
class EngineFactory;
class LoadingScreenController;
class LoginDeletionHandler;
class LoginManager;
class LoginPicker;
class LumaroLoginMigrationHandler;
class MainMenuScenePreloader;
class SessionStartupCoroutineRunner;
class ThirdPartyLoginRegistrar;
class VantorPaymentAnalytics;
enum class LoadingScreenVisibleState;
namespace net {
class RpcServices;
struct Login;
}  // namespace net

// The first step of a session start: creates the server's services and the login context, and logs in.
class SessionLogin final : public Object {
 public:
  void CreateLoginContext();
  Task<bool> Connect();  // false: the login has failed, and an error is already shown
  net::RpcServices& Services() const;
  const Ref<CMSManager>& Content() const { return cmsManager; }
  const Ref<ThirdPartyLoginRegistrar>& ThirdPartyLogins() const { return thirdPartyLoginRegistrar; }

 private:
  void RegisterServices();
  void TryAddSignInWithGoogle();
  void InstallTo(DiEngineContainer& container);
  void HandleLoginSucceeded(const net::Login& login);

  void ShowPlayerLogin(LoginPicker* picker);
  Task<> ShowPlayerLoginUI(Ref<LoginPicker> picker);
  Task<> TellThatItConnects();
  void ShowOnLoadingScreen(LoadingScreenVisibleState state);

  Inject<DiContainer> appContainer;
  Inject<AppContextFeatureFlags> featureFlags;
  Inject<IGameClock> gameClock;
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<LoginDeletionHandler> loginDeletionHandler;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<VantorPaymentAnalytics> paymentAnalytics;
  Ref<CommsBootstrap> commsBootstrap;
  Ref<CMSManager> cmsManager;
  Ref<LoginManager> loginManager;
  Ref<LumaroLoginMigrationHandler> migrationHandler;
  Ref<ThirdPartyLoginRegistrar> thirdPartyLoginRegistrar;
  std::vector<Ref<AuthProvider>> providers;
};

}  // namespace lumaro
