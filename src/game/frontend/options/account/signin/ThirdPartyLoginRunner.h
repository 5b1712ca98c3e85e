#pragma once
#include "game/app/lifecycle/RestartEvent.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "model/config/game.fwd.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

namespace logic {
class Profile;
}  // namespace logic
namespace payments {
class PaymentSystem;
}
class ConnectionNotice;
class LoadingScreenController;
class ScreenManager;
class ThirdPartyLoginRegistrar;

struct ThirdPartyLoginChangedEvent {
  ThirdPartyLoginProviderType providerType;
  bool loggedIn;
};

// Links the account to a sign-in such as Google, or unlinks it, while a loading screen is shown. If the sign-in belongs
// to another account, the player chooses one of the two, and the session restarts with it. Until then the device keeps
// its own account.
class ThirdPartyLoginRunner final : public Object {
 public:
  using Type = ThirdPartyLoginProviderType;
  enum class ConflictResolution { KeepCurrentAccount, UseNewAccount };

  void OnSignInBtnClicked(Type providerType);  // signs in; if already signed in, asks whether to sign out
  config::ThirdPartyLoginUiConfig* GetProviderUiConfig(Type providerType) const;  // can return null

  // For a screen that shows the result itself. `onSignInComplete` is told whether the player is signed in; the screen
  // then calls RestartAppIfAccountChanged(). It is not called if another sign-in is running.
  Task<> SignInCoroutine(Type providerType, Callback<bool> onSignInComplete);
  Task<> SignOutCoroutine(Type providerType);
  void RestartAppIfAccountChanged();

 private:
  Task<> SignIn(Ref<IThirdPartyLoginProvider> provider);
  Task<> ShowSignInResult(Type providerType, bool wasSuccess);
  Task<> ShowSignOutConfirmation(Type providerType);
  // nullopt: the player chose neither account.
  Task<std::optional<ConflictResolution>> ResolveAccountConflict(std::string newClide);
  void TellChanged(Type providerType);
  bool IsAccountAsNew() const;  // nothing has been played, bought or won with it

  Inject<config::GameConfig> gameConfig;
  Inject<ConnectionNotice> connection;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<ScreenManager> screenManager;
  Inject<ThirdPartyLoginRegistrar> thirdPartyLoginRegistrar;
  Inject<logic::Profile> profile;
  Inject<payments::PaymentSystem> paymentSystem;
  Inject<Signal<ThirdPartyLoginChangedEvent>> thirdPartyLoginChangedSignal;
  Inject<Signal<RestartForThirdPartyLoginChange_Event>> restartForAccountChange;
  bool needsToRestartForAccountChange = false;
  std::string openedClide;       // the account that opens after the restart, if the player has not chosen it
  bool sequenceRunning = false;  // only one sign-in runs at a time
};

}  // namespace lumaro
