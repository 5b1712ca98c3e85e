#include "game/startup/requirements/RequireThirdPartyLoginHandle.h"

#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "logic/profile/UserRoosters.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

bool RequireThirdPartyLoginHandle::IsMet(const config::RequireThirdPartyLogin& item) {
  using Type = ThirdPartyLoginProviderType;
  const auto required = static_cast<Type>(item.requiresProvider);
  // If the provider is not available, its dialog would be empty.
  if (required != Type::None && registrar->GetProviderAvailability(required) != ThirdPartyLoginAvailability::Available)
    return false;
  const bool isLoggedIn =
      registrar->IsLoggedIn(required == Type::None ? registrar->GetLoggedInProviderType() : required);
  if (isLoggedIn ? item.requiresNotLoggedIn : item.requiresLoggedIn) return false;
  const TimeSpan sincePrompt =
      time->Timestamp() - userRoosters->GetSeenDate(logic::DatedRoosterType::ThirdPartyLoginPrompt);
  return item.minTimeSinceLastLoginPrompt() <= TimeSpan() || sincePrompt >= item.minTimeSinceLastLoginPrompt();
}

}  // namespace lumaro
