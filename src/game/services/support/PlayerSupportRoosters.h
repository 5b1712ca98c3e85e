#pragma once
#include "core/tasks/TaskRunner.h"

namespace lumaro::logic {
class UserRoosters;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

struct PlayerSupportMessageUpdateEvent {};  // the badges of the help centre have changed

// The badges for answers of the support: on the options button, and on the support button in the options. Each of the
// two can be marked as seen.
class PlayerSupportRoosters final : public Object {
 public:
  // The ids come from the help centre. Only the newest ones are added, because the profile's list of badges has a
  // limit.
  void AddRoosters(const std::vector<std::string>& ids);
  int GetMainMenuCount() const;
  int GetSubMenuCount() const;
  void SetMainMenuSeen();
  void SetSubMenuSeen();

 private:
  Task<> Add(std::vector<std::string> ids);
  Task<> RoosterSeen(std::string prefix);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<UserRoostersClient> userRoostersClient;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdateEvent;
};

}  // namespace lumaro
