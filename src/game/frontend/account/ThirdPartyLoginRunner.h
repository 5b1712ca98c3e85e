#pragma once
#include "game/app/lifecycle/RestartEvent.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class LoadingScreenController;
class ScreenManager;
class ThirdPartyLoginRegistrar;

struct ThirdPartyLoginChangedEvent {
  ThirdPartyLoginProviderType providerType;
  bool loggedIn;
};

// Links the account to an outside identity, or unlinks it, behind a loading screen. When the identity belongs to
// another account, the player chooses one of the two, and the session restarts with it. Until that choice the device
// keeps its own account.
class ThirdPartyLoginRunner final : public Object {
 public:
  using Type = ThirdPartyLoginProviderType;
  enum class ConflictResolution { KeepCurrentAccount, UseNewAccount };

  void OnSignInBtnClicked(Type providerType);  // signs in, or asks whether to sign out
  config::ThirdPartyLoginUiConfig* GetProviderUiConfig(Type providerType) const;  // may be none
  void RestartAppIfAccountChanged();

 private:
  Task<> SignInCoroutine(Type providerType, Callback<bool> onSignInComplete);
  Task<> SignIn(Ref<ThirdPartyLoginProvider> provider);
  Task<> SignOutCoroutine(Type providerType);
  Task<> ShowSignInResult(Type providerType, bool wasSuccess);
  Task<> ShowSignOutConfirmation(Type providerType);
  Task<std::optional<ConflictResolution>> ResolveAccountConflict(std::string newClide);  // none: neither account
  void TellChanged(Type providerType);
  bool HasPlayerFinishedTutorial() const;

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<ScreenManager> screenManager;
  Inject<ThirdPartyLoginRegistrar> thirdPartyLoginRegistrar;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<ThirdPartyLoginChangedEvent>> thirdPartyLoginChangedSignal;
  Inject<Signal<RestartForThirdPartyLoginChange_Event>> restartForAccountChange;
  bool needsToRestartForAccountChange = false;
  bool sequenceRunning = false;  // one sign-in at a time
};

}  // namespace lumaro
