/*
 * Plays the part of a sign-in service with one stored number and short delays, without contacting
 * a server.
 */
#include "game/services/login/thirdparty/MockThirdPartyLoginProvider.h"

#include "core/tasks/Cancellation.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

static const TimeSpan kPretendedWork = TimeSpan::FromSeconds(1);

std::optional<std::string> MockThirdPartyLoginProvider::LoggedInUser() const {
  if (prefs->GetInt(prefsKey, 0) != 1) return std::nullopt;
  return "mock_login_id";
}

// Does not sign in by itself: it succeeds only if the preference is already 1, and hands back the
// current account's id.
Task<ThirdPartyLoginResult> MockThirdPartyLoginProvider::UserRequestedLogin() {
  const std::string clide = basicInfo->Clide();
  co_await Delay(kPretendedWork);
  co_return ThirdPartyLoginResult{.Success = IsLoggedIn(), .NewClide = clide};
}

Task<> MockThirdPartyLoginProvider::UserRequestedLogout() {
  SystemRequestedLogout();
  // The sign-out comes first, so the login manager hears of the change when this user is already
  // gone.
  if (VorlaProvider::TryRevertToFirstVorla()) loginManager->OnIdentityChanged();
  co_await Delay(kPretendedWork);
}

}  // namespace lumaro
