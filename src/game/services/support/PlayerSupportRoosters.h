#pragma once
#include "core/tasks/TaskRunner.h"

namespace lumaro::logic {
class UserRoosters;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

struct PlayerSupportMessageUpdateEvent {};  // the badges of the help centre have changed

// The badges for answers from customer support: on the button of the options, and inside the options on the way to
// support. Each level is seen on its own.
class PlayerSupportRoosters final : public Object {
 public:
  // The ids come from the help centre. They share the player's list of badges, so only the newest are taken.
  void AddRoosters(const std::vector<std::string>& ids);
  int GetMainMenuCount() const;
  int GetSubMenuCount() const;
  void SetMainMenuSeen();
  void SetSubMenuSeen();

 private:
  Task<> Add(std::vector<std::string> ids);
  Task<> RoosterSeen(std::string prefix);
  Task<> UntilCommandsAreTaken() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<UserRoostersClient> userRoostersClient;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdateEvent;
};

}  // namespace lumaro
