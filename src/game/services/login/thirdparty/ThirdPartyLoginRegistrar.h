#pragma once
#include "core/injection/DiInjector.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"

namespace lumaro {

// The outside identities that this session offers. They are made before the login, which needs their credentials, and
// get their services later, with the registrar.
class ThirdPartyLoginRegistrar final : public Object {
 public:
  using Type = ThirdPartyLoginProviderType;
  using Create = std::function<Ref<ThirdPartyLoginProvider>()>;  // may make none

  void Register(Type providerType, Create createFunc);  // each type once
  void CreateProviders(std::vector<Ref<AuthProvider>>& authProviders);
  void OnInjected() override;

  ThirdPartyLoginProvider* GetProvider(Type type) const;
  ThirdPartyLoginAvailability GetProviderAvailability(Type type) const;
  bool IsLoggedIn(Type type) const;
  Type GetLoggedInProviderType() const;  // the first that was registered
  void LogoutProviders();
  void StopAutomaticLogins();  // nobody signs in before the player asks for it
  Task<> UserRequestedLogout(Type type);

 private:
  struct LoginProviderEntry {
    Type type;
    Create createFunc;
    Ref<ThirdPartyLoginProvider> provider{};
  };

  Inject<DiInjector> injector;
  std::vector<LoginProviderEntry> providers;
};

}  // namespace lumaro
