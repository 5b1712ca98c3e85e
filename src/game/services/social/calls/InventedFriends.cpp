#include "game/services/social/calls/InventedFriends.h"

#include "core/text/Base64.h"
#include "core/text/ParseNumber.h"
#include "core/time/Clock.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/services/social/feed/FriendNotificationHandles.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

using vantor::notifications::UpdateFriendStatusType;

std::string InventedFriends::PrefKey() const { return "InventedFriends." + profile->Clide(); }

Ptr<commands::Friends_Resp> InventedFriends::Load() const {
  try {
    if (prefs->HasKey(PrefKey())) return FromBytes<commands::Friends_Resp>(FromBase64(prefs->GetString(PrefKey(), "")));
  } catch (const Error& damaged) {
    Logger::WarnCh("Social", "The invented friends start again, because their list is damaged:", damaged.what());
  }
  auto lists = New<commands::Friends_Resp>();
  lists->friends = {"friend1", "friend2", "friend3", "friend4", "friend5"};
  lists->incomingFriends = {"incomming1"};
  return lists;
}

void InventedFriends::Set(const std::string& clide, SocialPlayerConnection connection) {
  const Ptr<commands::Friends_Resp> lists = Load();
  for (auto* list : {&lists->friends, &lists->incomingFriends, &lists->desiredFriends}) std::erase(*list, clide);
  auto status = UpdateFriendStatusType::Removed;
  if (connection == SocialPlayerConnection::Linked) {
    lists->friends.push_back(clide);
    status = UpdateFriendStatusType::Accepted;
  } else if (connection == SocialPlayerConnection::UserRequested) {
    lists->desiredFriends.push_back(clide);
    status = UpdateFriendStatusType::RequestSent;
  }
  prefs->SetString(PrefKey(), ToBase64(ToBytes(*lists)));
  prefs->Save();
  Announce(clide, status, clock->Now());
}

Task<> InventedFriends::AnnounceRequests() {
  co_await NextFrame();  // the session's other services have started then
  const Ptr<commands::Friends_Resp> lists = Load();
  for (const std::string& clide : lists->incomingFriends)
    Announce(clide, UpdateFriendStatusType::RequestReceived, RequestTime());
}

// Returns the same time in each session. So a request that the player has seen is not new again.
DateTime InventedFriends::RequestTime() {
  const std::string key = PrefKey() + ".RequestTime";
  if (!prefs->HasKey(key)) {
    prefs->SetString(key, Concat(clock->Now().UnixMilliseconds()));
    prefs->Save();
  }
  return DateTime::FromUnixMilliseconds(ParseNumber<std::int64_t>(prefs->GetString(key, "")).value_or(0));
}

void InventedFriends::Announce(const std::string& clide, UpdateFriendStatusType status, DateTime time) {
  auto update = New<vantor::notifications::UpdateFriendState_Notification>();
  update->friendClide = clide;
  update->statusType = status;
  update->set_timestamp(time);
  const Ref<INotificationHandle> handle = injector->CreateInstance<UpdateFriendState_NotificationHandle>();
  handle->OnAdded(update, /*isLive=*/true);
}

}  // namespace lumaro
