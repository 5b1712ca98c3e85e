/*
 * Checks how long the identity token stays valid, and describes the user for logs.
 */
#include "game/services/login/social/NoxSocialUser.h"

#include "core/time/Clock.h"
#include "game/services/login/userservice/LoginRecords.h"

namespace lumaro {

bool NoxSocialUser::IsExpiredOrAboutToExpire() const {
  // With exactly 60 seconds left the result is still false; with 59 it is true.
  return SystemClock::Read() + TimeSpan::FromMinutes(1) > idTokenExpiry;
}

std::string NoxSocialUser::ToString() const {
  return Concat("{NoxSocialUser id=", BeginningOf(id, 4), " name=", displayName,
                idToken.empty() ? " no token" : " has token", "}");
}

}  // namespace lumaro
