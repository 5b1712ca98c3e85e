#include "game/services/support/PlayerSupportRoosters.h"

#include "game/services/roosters/UserRoostersClient.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserRoosters.h"

namespace lumaro {

using logic::RoosterQuery;
using logic::UserRoosters;

static constexpr std::size_t kMostIds = 10, kLongestId = 40;

void PlayerSupportRoosters::AddRoosters(const std::vector<std::string>& ids) {
  coroutineRunner->StartCoroutine(Add({ids.begin(), ids.begin() + std::min(ids.size(), kMostIds)}));
}

Task<> PlayerSupportRoosters::Add(std::vector<std::string> ids) {
  co_await vexorClient->Answered();
  for (const std::string& id : ids) {
    if (id.size() > kLongestId) continue;
    for (const char* prefix : {UserRoosters::Support_Prefix, UserRoosters::Support_SubMenu_Prefix})
      if (const RoosterQuery key{prefix + id}; !userRoostersClient->Contains(key)) userRoostersClient->Add(key);
  }
  playerSupportMessageUpdateEvent->Dispatch({});
}

int PlayerSupportRoosters::GetMainMenuCount() const {
  return userRoostersClient->SearchCount({UserRoosters::Support_Prefix, /*OpenEnded=*/true});
}
int PlayerSupportRoosters::GetSubMenuCount() const {
  return userRoostersClient->SearchCount({UserRoosters::Support_SubMenu_Prefix, /*OpenEnded=*/true});
}

void PlayerSupportRoosters::SetMainMenuSeen() {
  coroutineRunner->StartCoroutine(RoosterSeen(UserRoosters::Support_Prefix));
}
void PlayerSupportRoosters::SetSubMenuSeen() {
  coroutineRunner->StartCoroutine(RoosterSeen(UserRoosters::Support_SubMenu_Prefix));
}

Task<> PlayerSupportRoosters::RoosterSeen(std::string prefix) {
  co_await vexorClient->Answered();
  for (const RoosterQuery& key : userRoosters->Search({prefix, /*OpenEnded=*/true})) userRoostersClient->SetSeen(key);
  playerSupportMessageUpdateEvent->Dispatch({});
}

}  // namespace lumaro
