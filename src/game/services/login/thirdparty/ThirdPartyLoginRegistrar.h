#pragma once
#include "core/injection/DiInjector.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"

namespace lumaro {

// The external identities that this session offers. They are created before the login, because it needs their
// credentials. Their services are injected later, together with this registrar.
class ThirdPartyLoginRegistrar final : public Object {
 public:
  using Type = ThirdPartyLoginProviderType;
  using Create = std::function<Ref<IThirdPartyLoginProvider>()>;  // may return null

  void Register(Type providerType, Create createFunc);  // only once for each type
  void CreateProviders(std::vector<Ref<AuthProvider>>& authProviders);
  void OnInjected() override;

  IThirdPartyLoginProvider* GetProvider(Type type) const;
  ThirdPartyLoginAvailability GetProviderAvailability(Type type) const;
  bool IsLoggedIn(Type type) const;
  Type GetLoggedInProviderType() const;  // the first registered one
  void LogoutProviders();
  void StopAutomaticLogins();  // from then on, only the player can start a sign-in
  Task<> UserRequestedLogout(Type type);

 private:
  struct LoginProviderEntry {
    Type type;
    Create createFunc;
    Ref<IThirdPartyLoginProvider> provider{};
  };

  Inject<DiInjector> injector;
  std::vector<LoginProviderEntry> providers;
};

}  // namespace lumaro
