/*
 * Holds the list of external sign-in providers and answers questions about them by type. The order
 * of calls matters: Register stores a factory, CreateProviders runs the factories and collects the
 * credentials for the login, and OnInjected then supplies the created objects with their
 * dependencies. An entry whose factory returned null stays in the list, so the other methods have
 * to allow for a missing provider.
 */
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"

#include "core/collections/ListQueries.h"
#include "data/Model.h"
#include "game/services/login/providers/AuthProvider.h"

namespace lumaro {

void ThirdPartyLoginRegistrar::Register(Type providerType, Create createFunc) {
  Logger::LogCh("Social", "Registering NoxSocial module:", EnumName(providerType));
  // GetProvider returns the first match, so a second entry of the same type could never be
  // reached.
  if (std::ranges::count(providers, providerType, &LoginProviderEntry::type) > 0)
    throw Error(Concat(EnumName(providerType), " is already registered"));
  providers.push_back({providerType, std::move(createFunc)});
}

void ThirdPartyLoginRegistrar::CreateProviders(std::vector<Ref<AuthProvider>>& authProviders) {
  for (LoginProviderEntry& entry : providers) {
    Logger::LogCh("Social", "Creating NoxSocial module:", EnumName(entry.type));
    entry.provider = entry.createFunc();
    if (!entry.provider) Logger::WarnCh("Social", "Failed to create NoxSocial module:", EnumName(entry.type));
    else if (Ref<AuthProvider> credentials = entry.provider->GetAuthProvider()) authProviders.push_back(credentials);
  }
}

void ThirdPartyLoginRegistrar::OnInjected() {
  Logger::LogCh("Social", "ThirdPartyLoginRegistrar injected");
  for (const LoginProviderEntry& entry : providers)
    if (entry.provider) injector->Inject(*entry.provider);
}

// Null both for a type that was not registered and for one whose creation failed;
// GetProviderAvailability therefore reports both as NotRegistered.
IThirdPartyLoginProvider* ThirdPartyLoginRegistrar::GetProvider(Type type) const {
  const auto found = std::ranges::find(providers, type, &LoginProviderEntry::type);
  return found == providers.end() ? nullptr : found->provider.get();
}

ThirdPartyLoginAvailability ThirdPartyLoginRegistrar::GetProviderAvailability(Type type) const {
  const IThirdPartyLoginProvider* provider = GetProvider(type);
  return provider ? provider->Availability() : ThirdPartyLoginAvailability::NotRegistered;
}

bool ThirdPartyLoginRegistrar::IsLoggedIn(Type type) const {
  const IThirdPartyLoginProvider* provider = GetProvider(type);
  return provider && provider->IsLoggedIn();
}

// If several are signed in, the one registered first wins.
ThirdPartyLoginProviderType ThirdPartyLoginRegistrar::GetLoggedInProviderType() const {
  for (const LoginProviderEntry& entry : providers)
    if (IsLoggedIn(entry.type)) return entry.type;
  return Type::None;
}

// Uses the immediate sign-out, which does not go back to the device's first token as
// UserRequestedLogout of a provider may do.
void ThirdPartyLoginRegistrar::LogoutProviders() {
  for (const LoginProviderEntry& entry : providers) {
    if (!IsLoggedIn(entry.type)) continue;
    Logger::LogCh("Social", "Logging out", EnumName(entry.type));
    // IsLoggedIn is false for a missing provider, so the pointer is not null here.
    entry.provider->SystemRequestedLogout();
  }
}

// Also reaches providers that are signed out now but would sign in at the next start. Nobody is
// signed out by this.
void ThirdPartyLoginRegistrar::StopAutomaticLogins() {
  for (const LoginProviderEntry& entry : providers)
    if (entry.provider) entry.provider->SetAutomaticLoginEnabled(false);
}

Task<> ThirdPartyLoginRegistrar::UserRequestedLogout(Type type) {
  // Does nothing if that provider is missing or signed out, so the token is not reverted either.
  if (IsLoggedIn(type)) co_await GetProvider(type)->UserRequestedLogout();
}

}  // namespace lumaro
