#pragma once
#include "core/storage/PrefsStorage.h"
#include "game/services/social/SocialPlayer.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.notifications.fwd.h"

namespace lumaro {

namespace logic {
class UserBasicInfo;
}

// The friends in a game without a server. The device keeps whom the player has added, accepted or removed. The feed
// shows each change, as it does with a server.
class InventedFriends final : public Object {
 public:
  Ptr<commands::Friends_Resp> Load() const;
  void Set(const std::string& clide, SocialPlayerConnection connection);
  Task<> AnnounceRequests();  // adds the unanswered ones to the feed

 private:
  std::string PrefKey() const;
  DateTime RequestTime();
  void Announce(const std::string& clide, vantor::notifications::UpdateFriendStatusType status, DateTime time);

  Inject<IClock> clock;
  Inject<DiInjector> injector;
  Inject<IPrefsStorage> prefs;
  Inject<logic::UserBasicInfo> profile;
};

}  // namespace lumaro
