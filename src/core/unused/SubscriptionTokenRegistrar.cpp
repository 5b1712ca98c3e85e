#include "core/unused/SubscriptionTokenRegistrar.h"

#include <algorithm>

#include "core/logging/Logger.h"

namespace core {

static constexpr auto CH = "SubscriptionToken";

void SubscriptionTokenRegistrar::Register(const SubscriptionToken& token) {
  if (std::find(tokens.begin(), tokens.end(), token) == tokens.end()) tokens.push_back(token);
  else Logger::WarnCh(CH, "Attempted to register subscription token that is already registered!");
}

void SubscriptionTokenRegistrar::UnregisterToken(const SubscriptionToken& token) {
  auto found = std::find(tokens.begin(), tokens.end(), token);
  if (found == tokens.end()) return Logger::WarnCh(CH, "Attempted to remove subscription token that isn't registered!");
  tokens.erase(found);
  token.Unsubscribe();
}

void SubscriptionTokenRegistrar::Unregister() {
  for (const SubscriptionToken& token : std::exchange(tokens, {})) token.Unsubscribe();
}

}  // namespace core
