/*
 * Checks how the registrar turns registered factories into the sign-ins on offer, with a scripted
 * provider whose user and credentials a test sets by hand. Both tests register first and then call
 * CreateProviders, because the factories have to run before there are providers to ask or to log
 * out.
 */
#include "game/services/login/providers/AuthProvider.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "gtest/gtest.h"

namespace lumaro {

namespace {

using enum ThirdPartyLoginProviderType;

struct ScriptedProvider final : IThirdPartyLoginProvider {
  ThirdPartyLoginAvailability Availability() const override { return ThirdPartyLoginAvailability::Available; }
  std::optional<std::string> LoggedInUser() const override { return user; }
  bool AutomaticLoginEnabled() const override { return false; }
  void SetAutomaticLoginEnabled(bool) override {}
  // Null unless a test sets it, which stands for a provider that has nothing to add to the login.
  Ref<AuthProvider> GetAuthProvider() override { return credentials; }
  Task<ThirdPartyLoginResult> UserRequestedLogin() override { co_return {}; }
  // Both kinds of logout end in the same code, so the counter goes up whichever one is called.
  Task<> UserRequestedLogout() override { co_return SystemRequestedLogout(); }
  void SystemRequestedLogout() override {
    user.reset();
    ++logouts;
  }

  std::optional<std::string> user;
  Ref<AuthProvider> credentials;
  int logouts = 0;
};

TEST(ThirdPartyLoginRegistrar, AProviderThatCouldNotBeMadeIsNotOffered) {
  auto registrar = New<ThirdPartyLoginRegistrar>();
  registrar->Register(SignInWithGoogle, [] { return nullptr; });
  EXPECT_THROW(registrar->Register(SignInWithGoogle, {}), Error);
  std::vector<Ref<AuthProvider>> credentials;
  registrar->CreateProviders(credentials);
  EXPECT_EQ(registrar->GetProviderAvailability(SignInWithGoogle), ThirdPartyLoginAvailability::NotRegistered);
  EXPECT_EQ(registrar->GetLoggedInProviderType(), None);
}

TEST(ThirdPartyLoginRegistrar, TheFirstRegisteredCountsAndOnlyWhoIsLoggedInIsLoggedOut) {
  auto registrar = New<ThirdPartyLoginRegistrar>();
  auto google = New<ScriptedProvider>(), apple = New<ScriptedProvider>();
  apple->credentials = New<TemporaryVorlaProvider>();
  // The factories capture the locals by reference, so CreateProviders must run while these are in
  // scope.
  registrar->Register(SignInWithGoogle, [&] { return google; });
  registrar->Register(SignInWithApple, [&] { return apple; });
  std::vector<Ref<AuthProvider>> credentials;
  registrar->CreateProviders(credentials);
  // The google provider has null credentials, and no null entry may appear in the list for it.
  EXPECT_EQ(credentials, std::vector{apple->credentials});

  // With both logged in, the order of registration alone decides the next answer.
  google->user = apple->user = "somebody";
  EXPECT_EQ(registrar->GetLoggedInProviderType(), SignInWithGoogle);
  google->user.reset();
  registrar->LogoutProviders();
  // LogoutProviders must skip a provider without a user, so this count stays 0 while the other
  // becomes 1.
  EXPECT_EQ(google->logouts, 0);
  EXPECT_EQ(apple->logouts, 1);
}

}  // namespace

}  // namespace lumaro
