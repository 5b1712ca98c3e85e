#pragma once

namespace lumaro {

class SocialPicture;

// The player as an outside sign-in service knows them.
class NoxSocialUser final : public Object {
 public:
  std::string id, displayName;
  Ref<SocialPicture> picture;
  std::string clide;    // of the game account that this user is linked to, when it is known
  std::string idToken;  // proves the sign-in to the user service; never written to the device
  // UTC. A token whose expiry was never set does not expire.
  DateTime idTokenExpiry = DateTime::FromTicks(std::numeric_limits<std::int64_t>::max());

  bool IsExpiredOrAboutToExpire() const;  // within a minute
  std::string ToString() const;           // for logs: shows the beginning of the id, and no token
};

}  // namespace lumaro
