#pragma once

namespace lumaro {

class SocialPicture;

// The player's data at an external sign-in service.
class NoxSocialUser final : public Object {
 public:
  std::string id, displayName;
  Ref<SocialPicture> picture;
  std::string clide;    // the game account that is linked to this user, if it is known
  std::string idToken;  // proves the sign-in to the user service; never stored on the device
  // In UTC. Without an expiry date, the token does not expire.
  DateTime idTokenExpiry = DateTime::FromTicks(std::numeric_limits<std::int64_t>::max());

  bool IsExpiredOrAboutToExpire() const;  // also true if it expires within a minute
  std::string ToString() const;           // for logs; contains the first characters of the id, and no token
};

}  // namespace lumaro
