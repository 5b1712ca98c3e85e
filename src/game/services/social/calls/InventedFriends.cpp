#include "game/services/social/calls/InventedFriends.h"

#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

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
  if (connection == SocialPlayerConnection::Linked) lists->friends.push_back(clide);
  if (connection == SocialPlayerConnection::UserRequested) lists->desiredFriends.push_back(clide);
  prefs->SetString(PrefKey(), ToBase64(ToBytes(*lists)));
  prefs->Save();
}

}  // namespace lumaro
