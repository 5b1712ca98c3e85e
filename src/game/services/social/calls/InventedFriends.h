#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/services/social/SocialPlayer.h"
#include "model/vantor.commands/friends.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}

// The friends in a game without a server. The device keeps whom the player has added, accepted or removed.
class InventedFriends final : public Object {
 public:
  Ptr<commands::Friends_Resp> Load() const;
  void Set(const std::string& clide, SocialPlayerConnection connection);

 private:
  std::string PrefKey() const;

  Inject<IPrefsStorage> prefs;
  Inject<logic::UserBasicInfo> profile;
};

}  // namespace lumaro
